/*
 * Renders the steps of the onboarding dialog for shoppers who have an account: logging in, and
 * asking for a new password. They switch by setting the step on the shared `onboarding` object,
 * from which the dialog picks the component to render. The login form also gets `onEnd`, with
 * which it can close the dialog.
 */
import { observer } from 'mobx-react-lite';
import { ForgotPasswordButton } from '../../../shared/display/ForgotPasswordButton';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { ForgotPasswordForm } from '../../account/forms/ForgotPasswordForm';
import { LoginForm } from '../../account/forms/LoginForm';
import { TlExpressSignin } from '../../membership/placements/TlExpressSignin';
import type { OnboardingStepProps } from './OnboardingDialog';
import { OnboardingImage } from './OnboardingImage';
import { texts } from './texts';

/**
 * With `singleView` set to 'login', the link to the registration is left out, so the shopper can't
 * switch to it from here.
 */
export const Login = observer(function Login({ onboarding, onEnd }: OnboardingStepProps) {
  const { config, express, mobileService } = useServices();
  const { isMobile } = mobileService;
  const { login } = config.loyaltyOnboarding;
  const { error, loginContext, singleView } = onboarding.options;
  // Mobile uses the reset link inside the form and other devices the button below it, so one of
  // the two is shown.
  const askForPassword = () => onboarding.setLoyaltyOnboardingStep('forgot');
  // Either falsy, in which case nothing is shown, or the element, placed above the heading on
  // mobile and below the form elsewhere.
  const placement = express.isPlacementConfigEnabled('signin') && <TlExpressSignin />;
  return (
    <>
      <OnboardingImage wide={login?.bannerImageUrl} alt={login?.alt || texts.logIn} />
      {isMobile && placement}
      <h2>{texts.logIn}</h2>
      {singleView !== 'login' && (
        <p>
          {texts.dontHaveAnAccount}{' '}
          <Button variant="link" onClick={() => onboarding.setLoyaltyOnboardingStep('register')}>
            {texts.signUp}
          </Button>
        </p>
      )}
      <LoginForm
        errorMessage={error}
        context={loginContext}
        displayResetPasswordLink={isMobile}
        passwordResetFn={askForPassword}
        closeModal={onEnd}
      />
      {!isMobile && <ForgotPasswordButton setViewFn={askForPassword} />}
      {!isMobile && placement}
    </>
  );
});

export const Forgot = observer(function Forgot({ onboarding }: OnboardingStepProps) {
  const { forgotPassword } = useServices().config.loyaltyOnboarding;
  // Serves as the form's `setView` too; it ignores any argument and goes to the login step.
  const backToLogin = () => onboarding.setLoyaltyOnboardingStep('login');
  return (
    <>
      <OnboardingImage wide={forgotPassword?.bannerImageUrl} alt={texts.forgotPassword} />
      <h2>{texts.forgotPassword}</h2>
      <p>{texts.emailPasswordReset}</p>
      <ForgotPasswordForm context="loyaltyForgotPassword" setView={backToLogin} />
      <Button variant="link" onClick={backToLogin}>
        {texts.backToLogin}
      </Button>
    </>
  );
});
