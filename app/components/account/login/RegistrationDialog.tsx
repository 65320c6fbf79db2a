import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { keepFocus } from '../../../shared/forms/FormButtons';
import { Button } from '../../../shared/kit/Button';
import { DialogHeader } from '../../../shared/kit/Dialog';
import { Tabs } from '../../../shared/kit/Tabs';
import { Heading, Text } from '../../../shared/kit/Text';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { TlExpressSignin } from '../../membership/placements/TlExpressSignin';
import { ForgotPasswordForm } from '../forms/ForgotPasswordForm';
import { LoginForm } from '../forms/LoginForm';
import type { RegisterFormProps } from '../forms/signUp/registrationAccount';
import { SignUpForm } from '../forms/signUp/SignUpForm';
import type { LoginOptions } from './registrationService';
import './login.css';
import { SocialSignOnService } from './socialSignOnService';
import { texts } from './texts';

type RegistrationDialogProps = LoginOptions & DialogProps;

/** The storefront's own dialog for login and registration, used without an identity provider. */
export const RegistrationDialog = observer(function RegistrationDialog(props: RegistrationDialogProps) {
  const { disableClose, singleView, socialSignOnData, close, dismiss } = props;
  const { analytics, express, mobileService, registrationService } = useServices();
  const { createNewAccount, login, loginOrRegister, register } = texts;
  const { view } = registrationService;
  const [firstView] = useState(view);
  const draft: RegisterFormProps['draft'] = useRef(undefined);
  const isNewAccount = socialSignOnData?.action === 'registration';
  const tabs = [
    { key: 'login', label: login },
    { key: 'register', label: register },
  ] as const;
  const shown = tabs.filter(({ key }) => !singleView || singleView === key);

  function handleClose() {
    analytics.logEvent('login close button', 'click');
    dismiss();
  }

  const placement = express.isPlacementConfigEnabled('signin') && <TlExpressSignin />;
  const content = (
    <>
      {mobileService.isMobile && placement}
      {view === 'login' && shown.some(({ key }) => key === 'login') && (
        <>
          <Heading level={2}>{login}</Heading>
          <LoginForm
            errorMessage={props.error}
            context={props.loginContext}
            displayResetPasswordLink
            passwordResetFn={() => registrationService.setView('forgot')}
            closeModal={close}
          />
        </>
      )}
      {view === 'forgot' && <ForgotPassword />}
      {view === 'register' && shown.some(({ key }) => key === 'register') && (
        <Register {...props} draft={draft} isOpenedByTab={view !== firstView} />
      )}
      {!mobileService.isMobile && placement}
    </>
  );

  if (isNewAccount)
    return (
      <div className="sign-in-window" {...keepFocus}>
        <DialogHeader onClose={handleClose}>{createNewAccount}</DialogHeader>
        {content}
      </div>
    );
  return (
    <div className="sign-in-window" {...keepFocus}>
      <Tabs
        label={loginOrRegister}
        tabs={shown}
        value={view === 'register' ? 'register' : 'login'}
        onChange={(tab) => registrationService.setView(tab)}
      >
        {content}
      </Tabs>
      {!disableClose && (
        <Button
          className="sign-in-close"
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={texts.aria.modalClose}
          onClick={handleClose}
        />
      )}
    </div>
  );
});

const ForgotPassword = observer(function ForgotPassword() {
  const { registrationService } = useServices();
  const { emailPasswordReset, forgotPassword } = texts;
  return (
    <>
      <Heading level={2}>{forgotPassword}</Heading>
      {emailPasswordReset && <Text>{emailPasswordReset}</Text>}
      <ForgotPasswordForm context="mainForgotPassword" setView={(view) => registrationService.setView(view)} />
    </>
  );
});

const Register = observer(function Register({
  close,
  draft,
  isOpenedByTab,
  socialSignOnData,
  subscriptionCode,
}: RegistrationDialogProps & Pick<RegisterFormProps, 'draft' | 'isOpenedByTab'>) {
  const { config, get, registrationService } = useServices();
  const socialSignOnService = get(SocialSignOnService);
  const { register, requiredFieldsMessage } = texts;
  const { descriptionText, linkCTA, linkText } = config.socialSignOn.registration;

  function handleRegister() {
    close();
    // After an external login `SocialSignOnService` continues.
    if (!socialSignOnData) void registrationService.continueAfterRegistration();
  }

  async function linkAccount(login: ExternalLogin) {
    const result = await socialSignOnService.goToSocialLinkFlow(login).catch(() => undefined);
    if (result?.linked) close();
  }

  return (
    <>
      {socialSignOnData?.action === 'registration' && linkCTA && (
        <Text>
          {descriptionText} {linkText}{' '}
          <Button variant="link" onClick={() => linkAccount(socialSignOnData)}>
            {linkCTA}
          </Button>
        </Text>
      )}
      {config.enableImprovedRegistration ? (
        <h2 className="visually-hidden">{register}</h2>
      ) : (
        <>
          <Heading level={2}>{register}</Heading>
          <Text variant="caption" color="textSecondary">
            {requiredFieldsMessage}
          </Text>
        </>
      )}
      <SignUpForm
        context="mainRegister"
        {...{ draft, isOpenedByTab, socialSignOnData, subscriptionCode }}
        onRegister={handleRegister}
      />
    </>
  );
});
