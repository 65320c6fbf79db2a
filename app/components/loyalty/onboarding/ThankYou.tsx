/*
 * Shows the last onboarding step, with up to two configured buttons and links to the app stores. A
 * click is logged first and then leads on: a configured button closes the dialog or navigates to
 * its state, a store button leaves the site. The store section is hidden in the mobile app and
 * when no store link is configured.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { texts as productTexts } from '../../product/texts';
import type { OnboardingStepProps } from './OnboardingDialog';
import { OnboardingImage } from './OnboardingImage';
import type { OnboardingSettings } from './settings';
import { texts } from './texts';

/**
 * Includes `undefined`, hence `NonNullable` in the handler; the second button is passed to it with
 * the same type.
 */
type CallToAction = NonNullable<OnboardingSettings['thankYou']>['callToActionOne'];

/** Confirms the registration and suggests next steps. */
export const ThankYou = observer(function ThankYou({ onEnd }: OnboardingStepProps) {
  const { auth, config, mobileService, router, userAnalytics } = useServices();
  const { android, ios } = config.appStoreLinks;
  const { thankYou = {} } = config.loyaltyOnboarding;
  const { callToActionOne, callToActionTwo } = thankYou;
  const logClick = (action_type: string) => userAnalytics.logUserLoyaltyOnboardingThankyouCTAClick({ action_type });

  // The order matters: the mode is settled before the navigation, so that the target page finds it
  // set. If setting it fails, the error is ignored and the shopper still gets to the page.
  async function runCallToAction({ text, uiState }: NonNullable<CallToAction>) {
    logClick(text);
    // Sets a default mode, which avoids the mode selector.
    if (!auth.getContext().intent) await auth.setContext({ intent: config.defaultShoppingContext }).catch(() => {});
    // Closes the dialog if its target is already open. Otherwise `onEnd` isn't called: the dialog
    // is left by navigating, which its opener gets as a rejection, not as a success.
    if (router.globals.current.name === uiState) onEnd();
    else await router.stateService.go(uiState, {}, { reload: true });
  }

  function goToStore(url: string, platform: string) {
    logClick(`${platform} download`);
    // Leaves the page, so the click has to be logged before it; for iOS the logged text is 'ios
    // download'.
    window.location.assign(url);
  }

  return (
    <>
      <OnboardingImage
        wide={thankYou.cardImageUrl}
        phone={thankYou.mobileCardImageUrl}
        alt={productTexts.loyaltyPricing.descriptionNoDate}
      />
      <h2>{thankYou.headerText || productTexts.loyaltyPricing.descriptionNoDate}</h2>
      <div className="onboarding-text">
        <Markup html={thankYou.description} />
      </div>
      {callToActionOne && (
        <Button fullWidth onClick={() => void runCallToAction(callToActionOne)}>
          {callToActionOne.text}
        </Button>
      )}
      {callToActionTwo && (
        <Button fullWidth variant="outline" onClick={() => void runCallToAction(callToActionTwo)}>
          {callToActionTwo.text}
        </Button>
      )}
      {!mobileService.isMobileApp() && (ios || android) && (
        <>
          <p>{thankYou.appDownloadText}</p>
          <div className="onboarding-stores">
            {ios && (
              <Button variant="outline" iconBefore="icon-download" onClick={() => goToStore(ios, 'ios')}>
                {texts.aria.appStore}
              </Button>
            )}
            {android && (
              <Button variant="outline" iconBefore="icon-download" onClick={() => goToStore(android, 'android')}>
                {texts.aria.playStore}
              </Button>
            )}
          </div>
        </>
      )}
    </>
  );
});
