/*
 * Changes the password of the current user, who has to enter the old one as well. A submit runs
 * `change`, which first clears both messages, then sends the three values and ends in either
 * `isDone` or `error`. After a success the fields are emptied and the form stays usable, so the
 * password can be changed again on the same visit.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { getFormError } from '../../../shared/forms/errorText';
import { FormButtons } from '../../../shared/forms/FormButtons';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import { Notice } from '../Notice';
import './forms.css';
import { NewPasswordField, newPasswordRule } from './NewPasswordField';
import { texts } from './texts';
import { useAccountForm } from './useAccountForm';

/**
 * Starting values of the form and, through `typeof`, the type of the submitted ones. The keys go
 * to `updatePassword` as they are.
 */
const EMPTY = { old_password: '', new_password: '', confirm_new_password: '' };

/** Password form for registered shoppers. */
export const PasswordChangePage = observer(function PasswordChangePage() {
  const services = useServices();
  const { auth, config, userAnalytics, userApi } = services;
  const { click } = useAnalyticsProps();
  const { field, formState, reset, getFormProps } = useAccountForm(EMPTY);
  // Stays true until the next submit, so the success message remains while the emptied form is
  // filled in again.
  const [isDone, setDone] = useState(false);
  const [error, setError] = useState('');

  async function change(passwords: typeof EMPTY) {
    // The success of an earlier change must not be shown while a new one is pending or after it
    // has failed.
    setDone(false);
    setError('');
    try {
      await userApi.user.updatePassword(passwords);
      setDone(true);
      // Otherwise the emptied field would show an error on blur.
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      // Reached only after a successful update. A rejected attempt keeps what was typed, so the
      // shopper can correct one field and submit again.
      reset();
      userAnalytics.logUserChangePassword();
    } catch (reason) {
      setError(getFormError(services, reason));
    }
  }

  const { passwordChange, passwordConfirmNew, passwordCurrent, passwordNew, requiredForm } = texts;
  // Length and pattern are checked for the two new password fields. The current password only has
  // to be non-empty, so one that doesn't meet the present settings can still be entered.
  const rule = newPasswordRule(config);
  return (
    <form className="account-form" {...getFormProps(change)} {...click('account password change', 'submit')}>
      <p>{texts.requiredFieldsMessage}</p>
      {texts.passwordInputHelpText && <p>{texts.passwordInputHelpText}</p>}
      {/* Lets password managers find the account. */}
      <input type="text" autoComplete="username" value={auth.user?.email ?? ''} readOnly hidden />
      <TextField
        id="passwordChangeOldPassword"
        type="password"
        autoComplete="current-password"
        label={passwordCurrent}
        placeholder={`${passwordCurrent} *`}
        required
        {...field('old_password', (value) => Boolean(value) || requiredForm.password)}
      />
      <NewPasswordField
        id="passwordChangeNewPassword"
        label={passwordNew}
        placeholder={`${passwordNew} *`}
        {...field('new_password', rule)}
      />
      <NewPasswordField
        id="passwordChangeConfirmNewPassword"
        label={passwordConfirmNew}
        placeholder={`${passwordConfirmNew} *`}
        {...field('confirm_new_password', rule)}
      />
      <FormButtons>
        <Button id="passwordChangeSubmit" type="submit" disabled={!formState.isValid} loading={formState.isSubmitting}>
          {passwordChange}
        </Button>
      </FormButtons>
      <div id="passwordChangeSuccessMsg">{isDone && <Notice type="success">{texts.passwordChanged}</Notice>}</div>
      <div id="passwordChangeErrorMsg">
        <Notice type="error">{error}</Notice>
      </div>
    </form>
  );
});
