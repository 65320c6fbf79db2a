/*
 * Renders a registration form with a single password input that can be made readable. Values and
 * rules go into the form created by `useSignUp`, which is shared with the field groups through
 * `signUp`. On submit the values are sent, and if `send` resolves to a rejection, its code and
 * message select the input that receives the focus.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ApiError } from '../../../../platform/http/apiFailure';
import { isEmail } from '../../../../shared/forms/patterns';
import { Button } from '../../../../shared/kit/Button';
import { TextField } from '../../../../shared/kit/TextField';
import { useServices } from '../../../../shell/services';
import '../forms.css';
import { NewPasswordField, newPasswordRule } from '../NewPasswordField';
import { texts } from '../texts';
import { ImprovedAddress } from './ImprovedAddress';
import { LoyaltyCardField } from './LoyaltyCardField';
import { NameFields } from './NameFields';
import { SinglePhoneField } from './PhoneFields';
import type { RegisterFormProps } from './registrationAccount';
import { SignUpFormEnd } from './SignUpFormEnd';
import { useSignUp } from './useSignUp';

/**
 * These texts are compared whole with the server's `dev_message`. A difference of a single
 * character, even the final period, would send the focus to the password instead of the email.
 */
const EMAIL_ERRORS = ['This is not a valid email address.', 'This email is already registered.'];

/** The improved registration form: validates the password, can show it and has address suggestions. */
export const RegisterFormImproved = observer(function RegisterFormImproved(props: RegisterFormProps) {
  const { config } = useServices();
  const signUp = useSignUp(props, false);
  const { field, getValues, setFocus } = signUp.form;
  // Switches only the input type and the look of the button. The password itself stays in the
  // form, so toggling doesn't lose it.
  const [isPasswordShown, setPasswordShown] = useState(false);
  const { email, password, passwordInputHelpText, requiredForm, view } = texts;
  const hasAddress = config.collectAddressDuringRegistration;

  /** Focuses the field that the server has rejected. */
  function focusRejectedField({ error, data }: ApiError) {
    // `data` has no guaranteed shape, so a missing body or message ends up as '', which matches
    // none of the email texts.
    const reason = (data as { dev_message?: string } | undefined)?.dev_message ?? '';
    // The value is itself the name of a phone field, which is why it can be passed to `setFocus`.
    const phone = getValues('primary_number_key');
    // Code 40002 covers both inputs: a listed text leads to the email and any other, including '',
    // to the password. Code 40301 moves the focus only if a preferred number is set. Other codes
    // leave it where it is.
    if (error === 40002) setFocus(EMAIL_ERRORS.includes(reason) ? 'email' : 'password');
    else if (error === 40301 && phone) setFocus(phone);
  }

  return (
    <form
      {...signUp.getFormProps(async (values) => {
        // `send` reports a rejection as its result, so a check of the value is needed here and not
        // a catch.
        const rejection = await signUp.send(values);
        if (rejection) focusRejectedField(rejection);
      })}
    >
      {config.collectNameDuringRegistration && !hasAddress && <NameFields signUp={signUp} />}
      <TextField
        type="email"
        autoComplete="email"
        iconBefore="icon-email"
        {...signUp.getLabelProps(email, true)}
        maxLength={config.maxEmailLength}
        {...field('email', (value) => {
          if (!isEmail(value)) return requiredForm.email;
          // The limit is inclusive: with a maximum of 50, an address of 50 characters passes and
          // one of 51 gets the length message. `maxLength` on the input restricts typing, while
          // this rule also covers values set by code.
          return value.length <= config.maxEmailLength || requiredForm.emailMaxLength;
        })}
      />
      <NewPasswordField
        {...signUp.getLabelProps(password, true)}
        type={isPasswordShown ? 'text' : 'password'}
        help={passwordInputHelpText}
        buttonAfter={
          <Button
            variant="plain"
            round
            iconBefore={isPasswordShown ? 'icon-eye-off' : 'icon-eye'}
            aria-label={`${view} ${password}`}
            aria-pressed={isPasswordShown}
            onClick={() => setPasswordShown(!isPasswordShown)}
          />
        }
        {...field('password', newPasswordRule(config))}
      />
      <LoyaltyCardField signUp={signUp} />
      {config.collectPhoneNumbersDuringRegistration && <SinglePhoneField signUp={signUp} />}
      {hasAddress && <NameFields signUp={signUp} />}
      <ImprovedAddress signUp={signUp} />
      <SignUpFormEnd signUp={signUp}>{texts.createNewAccount}</SignUpFormEnd>
    </form>
  );
});
