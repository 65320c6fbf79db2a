/*
 * Renders the email and password login and sends it one of two ways. With single sign-on the
 * browser posts the form to the identity provider; otherwise `loginSubmit` checks the bot token,
 * calls `auth.login`, and then closes the modal and redirects. Failures of the password login and
 * of the social sign-on appear in the same notice and move the focus to the email field. The email
 * is shared with the other account forms through `registrationService`.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ForgotPasswordButton } from '../../../shared/display/ForgotPasswordButton';
import { FormButtons } from '../../../shared/forms/FormButtons';
import { isEmail } from '../../../shared/forms/patterns';
import { Button } from '../../../shared/kit/Button';
import { TextField } from '../../../shared/kit/TextField';
import { useServices } from '../../../shell/services';
import type { LoginContext } from '../login/loginContexts';
import { Notice } from '../Notice';
import './forms.css';
import { SocialSignOn } from './SocialSignOn';
import { texts } from './texts';
import { useAccountForm } from './useAccountForm';
import { useBotCheck } from './useBotCheck';

interface LoginFormProps {
  /** Shown until the next attempt. */
  errorMessage?: string;
  displayResetPasswordLink?: boolean;
  /**
   * Serves both the reset link and the action beside the text about disabled social sign-on.
   */
  passwordResetFn?: () => void;
  /** Called after a successful login. */
  closeModal?: () => void;
  context?: LoginContext;
}

/** The storefront's own login form with email and password. */
export const LoginForm = observer(function LoginForm(props: LoginFormProps) {
  const { closeModal, context, displayResetPasswordLink, passwordResetFn } = props;
  const services = useServices();
  const { analytics, auth, config, mobileService, redirectService, router, userAnalytics } = services;
  const { registrationService } = services;
  const { enableImprovedRegistration, singleSignOn, socialSignOn } = config;
  const isSingleSignOn = singleSignOn?.enabled;
  const { field, formState, getFormProps, setFocus } = useAccountForm({
    username: registrationService.email,
    password: '',
  });
  // The check is switched off for single sign-on, where `loginSubmit`, which needs the token,
  // doesn't run.
  const botCheck = useBotCheck('LOGIN', !isSingleSignOn);
  // The prop is only the initial value; a later change of it doesn't show.
  const [errorMessage, setErrorMessage] = useState(props.errorMessage ?? '');
  const { aria, email, password, recaptchaError, requiredFieldsMessage, requiredForm, signIn } = texts;

  async function loginSubmit(credentials: { username: string; password: string }) {
    // Stops before the login request, so this case isn't logged as an attempt.
    if (botCheck.isTokenMissing()) return setErrorMessage(recaptchaError);
    setErrorMessage('');
    // Read before the login, because the route may change while it is pending. The check for
    // `main.home` below reads the route again and so sees the state after the login.
    const { current, params } = router.globals;
    const { redirect } = params;
    const logAttempt = (success: boolean) =>
      userAnalytics.logUserLoginAttempt({
        success,
        improved_registration: enableImprovedRegistration,
        ...(context === 'loyaltyOnboarding' && { loyalty_onboarding: true }),
      });
    // Covers only the login itself: an error in a later redirect must not be logged as a failed
    // attempt.
    try {
      await auth.login(credentials.username, credentials.password, undefined, context, botCheck.recaptcha);
    } catch (text) {
      logAttempt(false);
      setErrorMessage(String(text));
      setFocus('username');
      // A reCAPTCHA token can be verified only once, so the next attempt needs a new one.
      botCheck.reset();
      return;
    }
    logAttempt(true);
    closeModal?.();
    if (current.name === 'main.socialSignOn')
      await redirectService.goToRedirectUrl({ href: redirect }, { state: 'main.home' });
    else if (router.globals.current.name === 'main.home') await redirectService.loadRedirectUrl();
  }

  // `element.submit()` sends the form natively without firing another submit event, so the handler
  // doesn't call itself. The browser then leaves the page, and neither `closeModal` nor the
  // redirects of `loginSubmit` apply.
  const form = isSingleSignOn
    ? { ...getFormProps((_, element) => element.submit()), action: singleSignOn.sloEndpoint, method: 'post' }
    : getFormProps(loginSubmit, () => analytics.logEvent('login', 'submit'));
  return (
    <div className="account-form">
      <p>{requiredFieldsMessage}</p>
      <form {...form}>
        <TextField
          id="login-email"
          type="email"
          autoComplete="username"
          label={email}
          aria-label={aria.email}
          placeholder={email}
          required
          // On iOS the keyboard would cover the form.
          autoFocus={!mobileService.isIOS()}
          {...field('username', (value) => isEmail(value) || requiredForm.email)}
          onInput={({ currentTarget }) => {
            // Keeps the email for `ForgotPasswordForm`, which starts with it.
            registrationService.email = currentTarget.value;
          }}
        />
        <TextField
          id="login-password"
          type="password"
          autoComplete="current-password"
          label={password}
          placeholder={password}
          required
          {...field('password', (value) => Boolean(value) || requiredForm.password)}
        />
        {isSingleSignOn && <input type="hidden" name="redirectTo" value={buildReturnUrl(singleSignOn)} />}
        {botCheck.checkbox}
        <FormButtons>
          <Button id="login-submit" type="submit" fullWidth loading={formState.isSubmitting}>
            {signIn}
          </Button>
        </FormButtons>
        {socialSignOn.showDisabledText && (
          <p>
            {socialSignOn.disabledText}{' '}
            {socialSignOn.showDisabledAction && (
              <Button variant="link" onClick={passwordResetFn}>
                {socialSignOn.disabledActionText}
              </Button>
            )}
          </p>
        )}
        <Notice type="error">{errorMessage}</Notice>
      </form>
      {displayResetPasswordLink && <ForgotPasswordButton setViewFn={() => passwordResetFn?.()} />}
      {socialSignOn.enabled && (
        <SocialSignOn
          context={context}
          onStart={() => setErrorMessage('')}
          onFailure={(text) => {
            // Replaces the error that `onStart` has cleared, so the notice shows only the latest
            // attempt.
            setErrorMessage(text);
            setFocus('username');
          }}
        />
      )}
    </div>
  );
});

/** Returns the URL through which the identity provider redirects back to this page. */
function buildReturnUrl({ idpSsoEndpoint, relayPartnerId }: { idpSsoEndpoint: string; relayPartnerId: string }) {
  // Query and hash are left out: from `/login?a=1` the `relayState` ends in `/login`.
  const { origin, pathname } = window.location;
  return `${idpSsoEndpoint}?rp=${relayPartnerId}&relayState=${origin}${pathname}`;
}
