/*
 * Renders what follows the main inputs of a registration form: notification choices, shop-defined
 * profile fields, terms, the bot check, the submit button and the error notice. Values go into the
 * form in `signUp`, except for the notification choices, which are kept in `signUp.choices`.
 * Settings and `frameViews` decide which optional parts appear, and the form around this component
 * handles the submit event.
 */
import { observer } from 'mobx-react-lite';
import { FormButtons } from '../../../../shared/forms/FormButtons';
import { matchesPattern } from '../../../../shared/forms/patterns';
import { Button } from '../../../../shared/kit/Button';
import { Checkbox } from '../../../../shared/kit/Checkbox';
import { TextField } from '../../../../shared/kit/TextField';
import { Markup } from '../../../../shared/markup/Markup';
import { useServices } from '../../../../shell/services';
import { Notice } from '../../Notice';
import { NotificationSettingsTable } from '../../notifications/NotificationSettingsTable';
import { texts } from '../texts';
import type { SignUpFields } from './registrationAccount';
import type { SignUp } from './useSignUp';

/** Common end of both registration forms, including the submit button. */
export const SignUpFormEnd = observer(function SignUpFormEnd({
  signUp,
  children,
}: {
  signUp: SignUp;
  /**
   * Text of the submit button, which differs between the forms.
   */
  children: string;
}) {
  const { config, frameViews } = useServices();
  const { botCheck, choices, error, form, props } = signUp;
  // Both views are optional. They are renamed with a capital letter because JSX treats lowercase
  // tags as HTML elements.
  const { registerFormExtraContent: ExtraContent, smsOptInContent: SmsOptIn } = frameViews;
  const { subscriptionRegisterCode, termsAndConditionsAcceptance } = texts;

  // Lets the SMS view change several fields at once. Only the names contained in `changes` are
  // written; the other fields keep their values.
  function setValues(changes: Partial<SignUpFields>) {
    // `Object.entries` widens the names to plain strings, so the cast restores the type that
    // `setValue` expects.
    for (const [name, value] of Object.entries(changes)) form.setValue(name as keyof SignUpFields, value);
  }

  // `form.watch()` without a name follows the whole form, so the SMS view sees current values at
  // the price of a render per change. Profile fields are stored under `ext_data` and shown as text
  // unless their type is `password`. An empty one passes if optional, and without a pattern `.*`
  // applies. The terms rule is `Boolean` itself, so an unticked box blocks submission.
  return (
    <>
      {SmsOptIn && <SmsOptIn account={form.watch()} onChange={setValues} />}
      <NotificationSettingsTable choices={choices} />
      {config.customProfileFields
        .filter(({ showAtRegistration }) => showAtRegistration)
        .map(({ key, label, required, type, pattern = '.*', maxLength, helpText, icon }) => (
          <TextField
            key={key}
            type={type === 'password' ? type : 'text'}
            autoComplete="off"
            label={label}
            placeholder={label}
            required={required}
            iconBefore={icon}
            maxLength={maxLength}
            help={helpText}
            {...form.field(`ext_data.${key}`, (value) => (value ? matchesPattern(pattern, value) : !required))}
          />
        ))}
      {config.subscriptions.enabled && props.subscriptionCode && (
        <TextField
          label={subscriptionRegisterCode}
          placeholder={subscriptionRegisterCode}
          autoComplete="off"
          {...form.field('enterprise_subscription_code')}
        />
      )}
      {config.collectTermsAcceptanceDuringRegistration && (
        <Checkbox
          labelText={<Markup html={termsAndConditionsAcceptance} />}
          required
          aria-invalid={form.getError('accept_terms') ? true : undefined}
          {...form.register('accept_terms', { validate: Boolean })}
        />
      )}
      {ExtraContent && <ExtraContent />}
      {botCheck.checkbox}
      <FormButtons>
        <Button type="submit" fullWidth loading={form.formState.isSubmitting}>
          {children}
        </Button>
      </FormButtons>
      <Notice type="error">{error}</Notice>
      <Markup html={config.loyaltyOnboarding.form.termsAndConditions} />
    </>
  );
});
