/*
 * Renders the introduction to the program and the registration step of the onboarding dialog. The
 * introduction leads to the registration or the login, and a finished registration leads to the
 * thank-you step, through `setLoyaltyOnboardingStep`. Someone who arrives with data from a social
 * sign-on can be offered to link an account instead, which closes the dialog on success.
 */
import { observer } from 'mobx-react-lite';
import type { ExternalLogin } from '../../../platform/session/authApi';
import { Button } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { SignUpForm } from '../../account/forms/signUp/SignUpForm';
import { SocialSignOnService } from '../../account/login/socialSignOnService';
import type { OnboardingStepProps } from './OnboardingDialog';
import { OnboardingImage } from './OnboardingImage';
import { texts } from './texts';

const LoginLink = observer(({ onboarding }: Pick<OnboardingStepProps, 'onboarding'>) => (
  <p>
    {texts.alreadyHaveAnAccount}{' '}
    <Button variant="link" onClick={() => onboarding.setLoyaltyOnboardingStep('login')}>
      {texts.signIn}
    </Button>
  </p>
));

/** Describes the loyalty program. */
export const Intro = observer(function Intro({ onboarding }: OnboardingStepProps) {
  // Without this setting the step still renders: its texts are empty and the button falls back to
  // `texts.signUp`.
  const { intro = {} } = useServices().config.loyaltyOnboarding;
  return (
    <>
      <h2>{intro.headerText}</h2>
      <OnboardingImage wide={intro.heroImageUrl} phone={intro.mobileHeroImageUrl} alt="" />
      <div className="onboarding-text">
        <Markup html={intro.descriptionText} />
      </div>
      <Button fullWidth onClick={() => onboarding.setLoyaltyOnboardingStep('register')}>
        {intro.callToActionText || texts.signUp}
      </Button>
      <LoginLink onboarding={onboarding} />
    </>
  );
});

export const Register = observer(function Register({ onboarding, onEnd }: OnboardingStepProps) {
  const { config, get } = useServices();
  const { form } = config.loyaltyOnboarding;
  // Decides between three cases: without this data, a heading and the login link are shown; with
  // the action 'registration', the configured texts and the offer to link; with another action,
  // just the image and the form.
  const { socialSignOnData: login } = onboarding.options;
  const { descriptionText, headerText, linkCTA, linkText } = config.socialSignOn.registration;

  async function linkAccount(known: ExternalLogin) {
    // A rejected flow becomes `undefined`, so the shopper stays on the form, and the click
    // handler, which drops the promise, causes no unhandled rejection.
    const result = await get(SocialSignOnService)
      .goToSocialLinkFlow(known)
      .catch(() => undefined);
    // A flow that ends without `linked` keeps the dialog open too, so the shopper can still
    // register.
    if (result?.linked) onEnd();
  }

  return (
    <>
      <OnboardingImage wide={form.bannerImageUrl} alt={texts.aria.loyaltyOnboardingBannerAlt} />
      {!login && (
        <>
          <h2>{form.headerText || texts.register}</h2>
          <LoginLink onboarding={onboarding} />
          <Markup html={texts.createYourSecureAccount} />
        </>
      )}
      {login?.action === 'registration' && (
        <>
          <h2>{headerText || texts.register}</h2>
          <p>
            {descriptionText}
            <br />
            {linkText}{' '}
            {linkCTA && (
              <>
                <Button variant="link" onClick={() => void linkAccount(login)}>
                  {linkCTA}
                </Button>
                .
              </>
            )}
          </p>
        </>
      )}
      <SignUpForm
        context="loyaltyRegister"
        trigger={onboarding.isWelcome ? 'loyaltyOnboarding' : undefined}
        socialSignOnData={login}
        subscriptionCode={onboarding.options.subscriptionCode}
        onRegister={() => onboarding.setLoyaltyOnboardingStep('thankyou')}
      />
    </>
  );
});
