import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { Heading, Text } from '../../../shared/kit/Text';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { LoginForm } from '../forms/LoginForm';
import './login.css';
import { texts } from './texts';

/** The login form as a page, for links on the retailer's web site. */
export const SocialSignOnPage = observer(function SocialSignOnPage({ redirect }: { redirect?: string }) {
  const { config, router } = useServices();
  const { dontHaveAnAccount, forgotYourPassword, logIn, signUp } = texts;
  const { externalForgotPasswordHref } = config;
  const analytics = useAnalyticsProps();

  function openForgotPassword() {
    if (externalForgotPasswordHref) window.location.assign(externalForgotPasswordHref);
    else void router.stateService.go('main.forgotPassword');
  }

  return (
    <div className="sign-in-page">
      <Heading level={1}>{logIn}</Heading>
      <Text>
        {dontHaveAnAccount}{' '}
        <StateLink to="main.register" params={{ redirect }}>
          {signUp}
        </StateLink>
      </Text>
      <LoginForm passwordResetFn={openForgotPassword} />
      <footer>
        <ButtonLink
          variant="link"
          {...(externalForgotPasswordHref ? { href: externalForgotPasswordHref } : { to: 'main.forgotPassword' })}
          {...analytics.click('login forgot password button', 'click')}
        >
          {forgotYourPassword}
        </ButtonLink>
      </footer>
    </div>
  );
});
