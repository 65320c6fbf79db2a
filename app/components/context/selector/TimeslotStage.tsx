/*
 * Shows the timeslots, either for selection or as a preview, and leads on from there. A successful
 * selection closes the selector, and "select later" closes it or opens the confirmation. Failures
 * go to `handleTimeslotError`, which may link an account or prompt for a login. Its result decides
 * whether the list is remounted to load again.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { requiresLogin } from '../../../platform/session/sessionEnd';
import { Button } from '../../../shared/kit/Button';
import { type Services, useServices } from '../../../shell/services';
import { TimeslotSelectors } from '../timeslots/TimeslotSelectors';
import type { SelectorFrame, StageProps } from './selectorFrame';
import './TimeslotStage.css';
import { texts } from './texts';

/** Stage for the timeslot. Only lists timeslots if they can't be reserved before the checkout. */
export const TimeslotStage = observer(function TimeslotStage({ frame }: StageProps) {
  const services = useServices();
  const { auth, config, mobileService, modalOptions, router, timeslotService } = services;
  const { selectLater, selectTimePreviewTitle, selectTimeSlotNoDate } = texts;
  /** Incremented to remount the list, which re-fetches the timeslots. */
  const [attempt, setAttempt] = useState(0);
  // Evaluated once per mount, so the link doesn't appear or vanish while the stage is open.
  const [isSelectLaterLinkVisible] = useState(() => modalOptions.isTimeslotSelectLaterLinkVisible());
  // If timeslots are selectable at the checkout only, this is true just on the reservation
  // confirmation page. Elsewhere the heading then announces a preview and the link for selecting
  // later is hidden.
  const isSelectable =
    !timeslotService.areTimeslotsSelectableAtCheckoutOnly() ||
    router.globals.current.name === 'main.checkout.reservation.confirmation';
  const { delivery, pickup } = config.shoppingSelector;
  // Any intent other than delivery gets the pickup text.
  const subTitle = auth.getContext().intent === 'delivery' ? delivery.content : pickup.content;
  return (
    <section className="timeslot-stage timeslot timeslotV2">
      <h2>{isSelectable ? selectTimeSlotNoDate : selectTimePreviewTitle}</h2>
      {subTitle && <p>{subTitle}</p>}
      <TimeslotSelectors
        key={attempt}
        timeslotsAreSelectable={isSelectable}
        isCondensed={mobileService.isMobile}
        // The shopper may have gone back to another stage while the request was pending.
        navigateToNextStep={() => frame.shoppingSelectorStage === 'timeslot' && frame.dismiss()}
        onError={(failure) =>
          void handleTimeslotError(services, frame, failure).then(
            (isResolved) => isResolved && setAttempt(attempt + 1),
            () => {},
          )
        }
      />
      {isSelectLaterLinkVisible && isSelectable && (
        <Button
          id="reservation-set-shopping-selector-stage-confirmation"
          variant="link"
          onClick={() => (mobileService.isMobile ? frame.dismiss() : frame.setShoppingSelectorStage('confirmation'))}
        >
          {selectLater}
        </Button>
      )}
    </section>
  );
});

/**
 * Handles errors that linking an account or logging in can resolve. Resolves to true if the timeslots must be
 * re-fetched. The timeslot list shows all other errors.
 */
async function handleTimeslotError(services: Services, frame: SelectorFrame, failure: unknown) {
  // A rejection from here ends in the empty handler of the caller, so the list isn't remounted
  // then.
  const { config, errorModalService, registrationService, rootScope, router, shoppingSelectorService } = services;
  const apiError = readApiError(failure);
  // Captured before the first `await`, so the checkout test below refers to the page on which the
  // error occurred.
  const { $current } = router.globals;
  if (apiError.error === API_ERROR_CODES.EXTERNAL_AUTH_ERROR && config.trellisco.enableAccountLinking) {
    try {
      await services.trelliscoCustomerLinkModalService.link();
    } catch {
      // Linking was not completed, so the shopper leaves the checkout for the cart. The navigation
      // is awaited first; if it fails, the selector stays open.
      if ($current.includes['main.checkout']) await router.stateService.go('main.checkout.cart');
      frame.dismiss();
      return false;
    }
    return true;
  }
  // False means that nothing was resolved here and the list is kept as it is.
  if (!requiresLogin(apiError)) return false;
  const { expiredTokenErrorMessage, ok } = texts;
  // The login prompt waits until the message has been closed.
  await errorModalService.open(expiredTokenErrorMessage, ok);
  // The code relies on the 'auth' event to learn whether a login took place, as the end of the
  // prompt alone doesn't tell. `||=` keeps the flag set if other events follow.
  let isSignedIn = false;
  const stopListening = rootScope.on('auth', (...[event]) => {
    isSignedIn ||= event === 'userLoggedIn';
  });
  // `finally` removes the listener even if the prompt rejects. Otherwise it would stay registered
  // after this call.
  await registrationService.promptLoginHere().finally(stopListening);
  // After a login, the selector is opened anew at the timeslots. The result is therefore still
  // false, as remounting this list isn't needed.
  if (isSignedIn) void shoppingSelectorService.open('timeslot');
  return false;
}
