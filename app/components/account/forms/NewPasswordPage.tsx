/*
 * Exchanges the token for a new password and then confirms the change. A submit runs `change`,
 * which passes both inputs to `resetPassword` and ends in either `successMessage` or `error`. A
 * success message replaces the form and is not set back, while an error leaves the form in place
 * for another try. Shoppers who were guests when the page was mounted also get a button that opens
 * the login and then leads home.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { getFormError } from '../../../shared/forms/errorText';
import { FormButtons } from '../../../shared/forms/FormButtons';
import { focusOnMount } from '../../../shared/hooks/focus';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../login/loginContexts';
import { Notice } from '../Notice';
import './forms.css';
import { NewPasswordField, newPasswordRule } from './NewPasswordField';
import { type NewPassword, resetPassword } from './passwordsApi';
import { texts } from './texts';
import { useAccountForm } from './useAccountForm';

/** Opened by the link in the password email. */
export const NewPasswordPage = observer(function NewPasswordPage({ token }: { token: string }) {
  const services = useServices();
  const { analytics, auth, config, registrationService, router } = services;
  // Read once on mount, so a later change of `auth.user` neither adds nor removes the login
  // button.
  const [isGuest] = useState(() => auth.user?.status === 'trial');
  const { field, formState, getFormProps } = useAccountForm<NewPassword>({
    new_password: '',
    confirm_new_password: '',
  });
  const [successMessage, setSuccessMessage] = useState('');
  const [error, setError] = useState('');
  const { enterNewPassword, login, passwordChange, passwordConfirmNew, passwordInputHelpText, passwordNew } = texts;

  async function change(passwords: NewPassword) {
    setError('');
    try {
      const { message } = await resetPassword(services, token, passwords);
      // The server's message is also the flag for being done, so a non-empty text is what replaces
      // the form.
      setSuccessMessage(message);
    } catch (reason) {
      setError(getFormError(services, reason));
    }
  }

  // A rejected login is ignored: the page stays as it is, and the button can be pressed again.
  function logIn() {
    registrationService
      .open('login', { loginContext: LOGIN_CONTEXTS.PASSWORD_CHANGE, returnTarget: { state: 'main.home' } })
      .then(
        // The link is valid only once, so Back must not lead to it.
        () => router.stateService.go('main.home', {}, { location: 'replace' }),
        () => {},
      );
  }

  // The hooks run above this return, so their order stays the same when the message replaces the
  // form.
  if (successMessage)
    return (
      <div className="account-form-page account-form">
        <h1 ref={focusOnMount} tabIndex={-1}>
          {successMessage}
        </h1>
        {isGuest && (
          <Button fullWidth onClick={logIn}>
            {login}
          </Button>
        )}
      </div>
    );
  // Both fields share this rule, which sees one value at a time. Two different but well-formed
  // passwords therefore still enable the button.
  const rule = newPasswordRule(config);
  return (
    <div className="account-form-page account-form">
      <h1>{enterNewPassword}</h1>
      {passwordInputHelpText && <p>{passwordInputHelpText}</p>}
      <form {...getFormProps(change, () => analytics.logEvent('change password', 'submit'))}>
        <NewPasswordField label={passwordNew} placeholder={`${passwordNew} *`} {...field('new_password', rule)} />
        <NewPasswordField
          label={passwordConfirmNew}
          placeholder={`${passwordConfirmNew} *`}
          {...field('confirm_new_password', rule)}
        />
        <FormButtons>
          <Button type="submit" fullWidth disabled={!formState.isValid} loading={formState.isSubmitting}>
            {passwordChange}
          </Button>
        </FormButtons>
        <Notice type="error">{error}</Notice>
      </form>
    </div>
  );
});
