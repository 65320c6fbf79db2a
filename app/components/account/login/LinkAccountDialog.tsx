import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { ForgotPasswordButton } from '../../../shared/display/ForgotPasswordButton';
import { isEmail } from '../../../shared/forms/patterns';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogFooter, DialogHeader } from '../../../shared/kit/Dialog';
import { Heading, Text } from '../../../shared/kit/Text';
import { TextField } from '../../../shared/kit/TextField';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { useAccountForm } from '../forms/useAccountForm';
import { useBotCheck } from '../forms/useBotCheck';
import { Notice } from '../Notice';
import { LOGIN_CONTEXTS } from './loginContexts';
import './login.css';
import { texts } from './texts';

interface LinkAccountDialogProps extends DialogProps<{ linked: boolean }> {
  /** Response to the login at the external provider. */
  login: ExternalLogin;
}

/** Links an external account to an existing account of the shop after a login with its password. */
export const LinkAccountDialog = observer(function LinkAccountDialog({
  login,
  close,
  dismiss,
}: LinkAccountDialogProps) {
  const { analytics, auth, config, mobileService, registrationService, userAnalytics } = useServices();
  const { enableLoyaltyOnboarding, loyaltyOnboarding, socialSignOn } = config;
  const { descriptionText, headerText } = socialSignOn.link;
  const { emailAddress, linkSocialAccount, password, recaptchaError, requiredForm } = texts;
  const { field, formState, getFormProps } = useAccountForm({ email: login.social_email ?? '', password: '' });
  const botCheck = useBotCheck('LOGIN');
  const [error, setError] = useState('');

  async function link(credentials: { email: string; password: string }) {
    if (botCheck.isTokenMissing()) return setError(recaptchaError);
    setError('');
    const account = login.user?.social_accounts?.find(({ provider }) => provider === login.identifier_polytype);
    try {
      const context = LOGIN_CONTEXTS.SOCIAL_SIGN_ON_LINK_MODAL;
      await auth.login(
        credentials.email,
        credentials.password,
        account && { ...account, status: true },
        context,
        botCheck.recaptcha,
      );
      userAnalytics.logUserLoginAttempt({ success: true });
      close({ linked: true });
    } catch (text) {
      userAnalytics.logUserLoginAttempt({ success: false });
      setError(String(text));
      botCheck.reset();
    }
  }

  return (
    <>
      <DialogHeader onClose={() => dismiss()}>
        {enableLoyaltyOnboarding ? (
          <img src={getImageUrl('images/header-logo.svg')} alt={texts.aria.brandLogo} />
        ) : (
          headerText
        )}
      </DialogHeader>
      <DialogBody className="link-account">
        {enableLoyaltyOnboarding && !mobileService.isMobile && loyaltyOnboarding.form.bannerImageUrl && (
          <img src={getImageUrl(loyaltyOnboarding.form.bannerImageUrl)} alt="" />
        )}
        {enableLoyaltyOnboarding && <Heading level={2}>{headerText}</Heading>}
        <Text>{descriptionText}</Text>
        <form {...getFormProps(link, () => analytics.logEvent('link social account', 'submit'))}>
          <TextField
            type="email"
            autoComplete="username"
            label={emailAddress}
            placeholder={emailAddress}
            required
            {...field('email', (value) => isEmail(value) || requiredForm.email)}
          />
          <TextField
            type="password"
            autoComplete="current-password"
            label={password}
            placeholder={password}
            required
            {...field('password', (value) => Boolean(value) || requiredForm.password)}
          />
          {botCheck.checkbox}
          <Button type="submit" fullWidth disabled={!formState.isValid} loading={formState.isSubmitting}>
            {linkSocialAccount}
          </Button>
        </form>
        <Notice type="error">{error}</Notice>
      </DialogBody>
      <DialogFooter>
        <ForgotPasswordButton setViewFn={() => void registrationService.open('forgot').catch(() => {})} />
      </DialogFooter>
    </>
  );
});
