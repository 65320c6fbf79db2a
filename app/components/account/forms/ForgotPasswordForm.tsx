/*
 * Shows a form that asks the server for a password reset email, and replaces it with the server's
 * message once the request succeeds. After a failure the form stays open with the error, and the
 * email field gets the focus. The typed email is kept in `registrationService`, which also fills
 * the login form, so it survives a switch between the two views.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { getFormError } from '../../../shared/forms/errorText';
import { FormButtons } from '../../../shared/forms/FormButtons';
import { isEmail } from '../../../shared/forms/patterns';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { Notice } from '../Notice';
import './forms.css';
import { requestPasswordReset } from './passwordsApi';
import { texts } from './texts';
import { useAccountForm } from './useAccountForm';

interface ForgotPasswordFormProps {
  /** `mainForgotPassword` adds a button that returns to the login form. */
  context: 'mainForgotPassword' | 'loyaltyForgotPassword';
  setView: (view: 'login') => void;
}

/** Requests an email with a link for a new password. */
export const ForgotPasswordForm = observer(function ForgotPasswordForm({ context, setView }: ForgotPasswordFormProps) {
  const services = useServices();
  const { analytics, mobileService, registrationService, userAnalytics } = services;
  const { click } = useAnalyticsProps();
  // Only the initial value comes from the service; later input flows the other way, through
  // `onInput` below.
  const { getError, field, formState, getFormProps, setFocus } = useAccountForm({ email: registrationService.email });
  const [successMessage, setSuccessMessage] = useState('');
  const [error, setError] = useState('');
  const { aria, backToLogin, email, requiredFieldsMessage, requiredForm, resetPassword } = texts;

  async function requestLink(values: { email: string }) {
    // Removes the error of the previous attempt, which would otherwise stay visible while the new
    // request runs.
    setError('');
    userAnalytics.logUserChangePassword();
    try {
      const { message } = await requestPasswordReset(services, values.email);
      // A message that isn't empty hides the form, so the request can't be sent again from this
      // view.
      setSuccessMessage(message);
    } catch (reason) {
      setError(getFormError(services, reason));
      setFocus('email');
    }
  }

  return (
    <div className="account-form">
      <p>{requiredFieldsMessage}</p>
      {successMessage ? (
        <Notice type="success">{successMessage}</Notice>
      ) : (
        <form
          {...getFormProps(requestLink, () => analytics.logEvent('forgot password', 'submit'))}
          // On phones a tap focuses the invalid field.
          onTouchEnd={(event) => {
            // Taps behave normally on other devices and while the email has no error.
            if (!mobileService.isMobile || !getError('email')) return;
            // Suppresses the click that follows the touch, which could move the focus away from
            // the field again.
            event.preventDefault();
            setFocus('email');
          }}
        >
          <TextField
            id="password-reset-email"
            type="email"
            autoComplete="username"
            label={email}
            aria-label={`${aria.email} ${aria.required}`}
            placeholder={email}
            required
            // On iOS the keyboard would cover the form.
            autoFocus={!mobileService.isIOS()}
            {...field('email', (value) => isEmail(value) || requiredForm.email)}
            onInput={({ currentTarget }) => {
              // Runs on each input, so the service also holds incomplete emails that haven't
              // passed `isEmail`.
              registrationService.email = currentTarget.value;
            }}
          />
          <FormButtons>
            <Button type="submit" fullWidth loading={formState.isSubmitting}>
              {resetPassword}
            </Button>
          </FormButtons>
          <Notice type="error">{error}</Notice>
        </form>
      )}
      {context === 'mainForgotPassword' && (
        <Button
          variant="link"
          onClick={() => setView('login')}
          {...click('forgot password return to login button', 'click')}
        >
          {backToLogin}
        </Button>
      )}
    </div>
  );
});
