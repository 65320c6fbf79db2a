/*
 * Shows a form in which the shopper signs in with email and password while an external login is
 * waiting to be linked. On submit, `link` looks up the matching social account in that login and
 * passes it to `auth.login` along with the credentials and the answer of the bot check. Success
 * closes the window with `linked: true`. A failure keeps it open with the message and a new bot
 * check.
 */
import { type FormEvent, useState } from 'react';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { ForgotPasswordButton } from '../../../shared/display/ForgotPasswordButton';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Heading, Text } from '../../../shared/kit/Text';
import { TextField } from '../../../shared/kit/TextField';
import { WindowBody, WindowFooter, WindowHeader } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { useBotCheck } from '../forms/useBotCheck';
import { LOGIN_CONTEXTS } from './loginContexts';
import './signIn.css';
import { texts } from './texts';

interface LinkAccountWindowProps extends WindowProps<{ linked: boolean }> {
  /** The sign-in at the other provider. */
  login: ExternalLogin;
}

/** The shopper proves with its password that an account of the shop is theirs, and links the other one to it. */
export function LinkAccountWindow({ login, close, dismiss }: LinkAccountWindowProps) {
  const { analytics, auth, config, mobileService, registrationService } = useServices();
  const { userAnalytics, utilService } = useServices();
  const { enableLoyaltyOnboarding, loyaltyOnboarding, socialSignOn } = config;
  // The wording comes from the configuration. With loyalty onboarding on, the header shows a logo
  // instead and this title moves into the body.
  const { descriptionText, headerText } = socialSignOn.link;
  const { emailAddress, linkSocialAccount, password: passwordText, recaptchaError } = texts;
  // A suggestion from the provider that the shopper can change, as the shop account may use
  // another address.
  const [email, setEmail] = useState(login.social_email ?? '');
  const [password, setPassword] = useState('');
  // Starts as false even with a suggested email, because the password is still empty. Input events
  // bubble up to the form, so its one handler rechecks both fields after each entry.
  const [isValid, setValid] = useState(false);
  const botCheck = useBotCheck('LOGIN');
  const [isLinking, setLinking] = useState(false);
  const [error, setError] = useState('');

  async function link(event: FormEvent) {
    // Keeps the browser from submitting the form itself and reloading the page.
    event.preventDefault();
    analytics.logEvent('link social account', 'submit');
    // Ends before the loading state is set and before anything is sent, so the form stays usable.
    if (botCheck.isMissing()) return setError(recaptchaError);
    setError('');
    setLinking(true);
    // The provider must equal the type named in the login. Without a match this is undefined, and
    // so is the third argument of `auth.login`.
    const account = login.user?.social_accounts?.find(({ provider }) => provider === login.identifier_polytype);
    try {
      const context = LOGIN_CONTEXTS.SOCIAL_SIGN_ON_LINK_MODAL;
      // Passes a copy with `status` set, which leaves the `login` prop unchanged.
      await auth.login(email, password, account && { ...account, status: true }, context, botCheck.answer);
      userAnalytics.logUserLoginAttempt({ success: true });
      close({ linked: true });
    } catch (text) {
      userAnalytics.logUserLoginAttempt({ success: false });
      // Whatever was thrown is shown to the shopper as text.
      setError(String(text));
      // A reCAPTCHA token can be verified just once, so the next attempt needs a new answer.
      botCheck.startOver();
    } finally {
      // Runs after success and failure alike, so the button can't get stuck in its loading state.
      setLinking(false);
    }
  }

  // The button for a forgotten password ignores a rejection of `open`, which would otherwise
  // surface as an unhandled one.
  return (
    <>
      <WindowHeader onClose={() => dismiss()}>
        {enableLoyaltyOnboarding ? (
          <img src={utilService.loadAssetImage('images/header-logo.svg')} alt={texts.aria.brandLogo} />
        ) : (
          headerText
        )}
      </WindowHeader>
      <WindowBody className="link-account">
        {enableLoyaltyOnboarding && !mobileService.isMobile && loyaltyOnboarding.form.bannerImageUrl && (
          <img src={utilService.loadInternalExternalAssets(loyaltyOnboarding.form.bannerImageUrl)} alt="" />
        )}
        {enableLoyaltyOnboarding && <Heading level={2}>{headerText}</Heading>}
        <Text>{descriptionText}</Text>
        <form onSubmit={link} onInput={(event) => setValid(event.currentTarget.checkValidity())}>
          <TextField
            type="email"
            autoComplete="username"
            label={emailAddress}
            placeholder={emailAddress}
            required
            value={email}
            onChange={(event) => setEmail(event.target.value)}
          />
          <TextField
            type="password"
            autoComplete="current-password"
            label={passwordText}
            placeholder={passwordText}
            required
            value={password}
            onChange={(event) => setPassword(event.target.value)}
          />
          {botCheck.box}
          <Button type="submit" fullWidth disabled={!isValid} loading={isLinking}>
            {linkSocialAccount}
          </Button>
        </form>
        {error && (
          <Alert type="error" live>
            {error}
          </Alert>
        )}
      </WindowBody>
      <WindowFooter>
        <ForgotPasswordButton setViewFn={() => void registrationService.open('forgot').catch(() => {})} />
      </WindowFooter>
    </>
  );
}
