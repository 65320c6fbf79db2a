/*
 * Lets the shopper edit the whole profile in one form and saves it with one request. The saved
 * user, the loyalty card and the config become form values, which the sections reach through
 * `FormProvider`; error messages are computed on each render and handed down through
 * `ProfileErrors`. A save fetches the profile again, puts the shopper's edits on top, sends the
 * result and then resets the form from the updated user.
 */
import { dequal } from 'dequal';
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { FormProvider, useForm } from 'react-hook-form';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { FormButtons, scrollToFocusedField } from '../../../shared/forms/FormButtons';
import { Button } from '../../../shared/kit/Button';
import type { SocialAccount } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { Notice } from '../Notice';
import { BillingAddressSection, ContactAddressSection } from './addressSections';
import { ProfileErrors } from './fields';
import { ConnectedSocialAccountsSection, OtherInformationSection } from './otherSections';
import { ContactInformationSection, PersonalInformationSection } from './personSections';
import { buildProfileBody, createProfileValues, type ProfileValues, validateProfile } from './profileValues';
import { getSaveError } from './saveError';
import { texts } from './texts';

interface ProfileFormProps {
  /**
   * The form only passes the account on; the page asks for confirmation and sends the change.
   */
  disconnectSocial: (account: SocialAccount) => void;
}

export const ProfileForm = observer(function ProfileForm({ disconnectSocial }: ProfileFormProps) {
  const services = useServices();
  const { analytics, auth, config, userAnalytics, userService } = services;
  const form = useRef<HTMLFormElement>(null);
  // Undefined before the first save, while a save is running and after the notice is closed.
  const [result, setResult] = useState<{ type: 'success' | 'error'; text: string }>();
  /** Separate state, because `reset` clears `formState.isSubmitting`. */
  const [isSaving, setSaving] = useState(false);
  // Reads the user at the time of the call, so calls after an `await` return the updated values.
  const getSavedValues = () =>
    createProfileValues(auth.user ?? {}, userService.getPrimaryLoyaltyCard()?.card_number, config);
  // The user may be updated while the shopper edits the form.
  const methods = useForm<ProfileValues>({ values: getSavedValues(), resetOptions: { keepDirtyValues: true } });
  // `watch()` subscribes to all fields, so the errors are computed anew after each edit.
  const errors = validateProfile(methods.watch(), config);

  // `namedItem` may also return `null`, a group of radio buttons or another kind of element. Only
  // enabled inputs count, so an error in a disabled or hidden field can't block a save that the
  // shopper has no way to correct.
  const findField = (name: string) => {
    const field = form.current?.elements.namedItem(name);
    return field instanceof HTMLInputElement && !field.disabled ? field : undefined;
  };

  async function save() {
    const invalid = Object.keys(errors).find((name) => errors[name] && findField(name));
    if (invalid) {
      scrollToFocusedField();
      return findField(invalid)?.focus();
    }
    analytics.logEvent('account-profile', 'submit');
    setResult(undefined);
    setSaving(true);
    try {
      // The request contains all fields: re-fetches the profile to keep changes of other devices.
      await fetchOptional(() => auth.getProfile(true));
      // Edited fields keep their values and the others take the fetched ones. If only the first
      // name was edited, an address changed on another device goes into the request as fetched.
      methods.reset(getSavedValues(), { keepDirtyValues: true });
      // A copy, because the shopper can go on typing during the request. Comparing it with the
      // current values afterwards shows whether there are newer edits.
      const sent = structuredClone(methods.getValues());
      await auth.updateProfile(buildProfileBody(sent, config));
      // Keeps changes that were made while the request was pending.
      methods.reset(getSavedValues(), { keepDirtyValues: !dequal(methods.getValues(), sent) });
      userAnalytics.logUserUpdateProfile();
      setResult({ type: 'success', text: texts.profileUpdated });
    } catch (reason) {
      // If the error belongs to a field, such as a rejected postal code, that field gets the
      // focus.
      const { text, field } = getSaveError(services, reason);
      setResult({ type: 'error', text });
      if (field) findField(field)?.focus();
    } finally {
      setSaving(false);
    }
  }

  return (
    <FormProvider {...methods}>
      <ProfileErrors value={errors}>
        <form ref={form} className="profile-form" noValidate onSubmit={methods.handleSubmit(save)}>
          <ContactInformationSection />
          {config.profilePersonalDetails.shouldShow && <PersonalInformationSection />}
          <ContactAddressSection />
          {config.enableBillingInformation && <BillingAddressSection />}
          {config.customProfileFields.length > 0 && <OtherInformationSection />}
          {config.socialSignOn.enabled && <ConnectedSocialAccountsSection disconnectSocial={disconnectSocial} />}
          <FormButtons>
            <Button type="submit" loading={isSaving} disabled={config.profile.disableSave}>
              {texts.saveChanges}
            </Button>
          </FormButtons>
          <Notice type={result?.type ?? 'success'} onClose={() => setResult(undefined)}>
            {result?.text}
          </Notice>
        </form>
      </ProfileErrors>
    </FormProvider>
  );
});
