/*
 * Renders two optional parts of the profile form: the fields defined in the config and the
 * connected login accounts. Custom fields are registered under `ext_data` and saved together with
 * the rest of the form. Accounts aren't form fields: their button calls the page at once, without
 * a save.
 */
import { observer } from 'mobx-react-lite';
import { use } from 'react';
import { useFormContext } from 'react-hook-form';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { FormControl } from '../../../shared/kit/FormControl';
import type { SocialAccount } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { ProfileErrors, ProfileField, Section } from './fields';
import type { ProfileValues } from './profileValues';
import { texts } from './texts';

/** Custom fields of the retailer. */
export const OtherInformationSection = observer(function OtherInformationSection() {
  const { config } = useServices();
  const { register } = useFormContext<ProfileValues>();
  const errors = use(ProfileErrors);
  return (
    <Section title={texts.otherInformation}>
      {config.customProfileFields.map(({ key, label, required, type = 'text', maxLength, helpText }) => {
        // The key `NEWS` gives the name `ext_data.NEWS`, under which both the value and the error
        // are found. `as const` keeps the literal type that `register` needs.
        const name = `ext_data.${key}` as const;
        const field = { label, required, help: helpText, error: errors[name] };
        // A checkbox needs the wrapper for its label, help and error, which a `ProfileField`
        // handles by itself.
        return type === 'checkbox' ? (
          <FormControl key={key} {...field}>
            {(control) => <Checkbox {...control} {...register(name)} />}
          </FormControl>
        ) : (
          <ProfileField key={key} name={name} {...field} type={type} placeholder={label} maxLength={maxLength} />
        );
      })}
    </Section>
  );
});

/** External accounts with which the shopper can log in. */
export const ConnectedSocialAccountsSection = observer(function ConnectedSocialAccountsSection({
  disconnectSocial,
}: {
  /**
   * Gets the whole account, because the provider alone doesn't identify it.
   */
  disconnectSocial: (account: SocialAccount) => void;
}) {
  const { auth, config } = useServices();
  // A disconnected account can remain in the list with a false `status`, so it is left out here.
  const accounts = auth.user?.social_accounts?.filter(({ status }) => status) ?? [];
  // Undefined if the config doesn't list the provider; its id is shown then.
  const getProviderLabel = (provider: string) => config.socialSignOn.providers.find(({ id }) => id === provider)?.label;
  return (
    <Section title={texts.connectedSocialAccounts}>
      {!accounts.length && <p>{texts.connectedSocialAccountsNone}</p>}
      <ul className="social-accounts">
        {accounts.map((account) => (
          <li key={account.signature}>
            <strong>{getProviderLabel(account.provider) ?? account.provider}</strong>
            <span>{account.social_email}</span>
            <Button variant="outline" size="small" onClick={() => disconnectSocial(account)}>
              {texts.disconnect}
            </Button>
          </li>
        ))}
      </ul>
    </Section>
  );
});
