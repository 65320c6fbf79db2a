/*
 * Lets the shopper reserve a time for pickup or delivery. `TimeslotSelectors` does the loading and
 * reserving and reports back through callbacks, which keep the loading state, send analytics
 * events and pass a successful reservation on to `onSave`. Failures go to `handleTimeslotFailure`,
 * which also gets `step.edit`. Above the times, a membership offer or a note about the delivery
 * service may appear, depending on the account and the configuration.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { TimeslotSelectors } from '../../context/timeslots/TimeslotSelectors';
import { TlExpressTimeslot } from '../../membership/placements/TlExpressTimeslot';
import { TlFulfillmentBanner } from '../../membership/placements/TlFulfillmentBanner';
import { CheckoutService } from '../core/checkoutService';
import { reservationScheduleToString } from '../core/reservationLabel';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import { handleTimeslotFailure } from './handleTimeslotFailure';
import { texts } from './texts';

interface ScheduleFormProps extends StepProps {
  onSave: () => void;
}

/** Step for the timeslot. */
export const ScheduleForm = observer(function ScheduleForm({ onSave, ...step }: ScheduleFormProps) {
  const services = useServices();
  const { auth, get, mobileService, reservationService } = services;
  const checkout = get(CheckoutService);
  /** `undefined` while the timeslots are loading. */
  const [isLoaded, setLoaded] = useState<boolean>();
  const isPickup = auth.intent.pickup();
  // There are no times to offer in other shopping modes. The hooks stay above this return, so that
  // a change of mode doesn't alter their order.
  if (!isPickup && !auth.intent.delivery()) return null;

  const trackView = (success: boolean) =>
    trackCheckout(services, (analytics) => analytics.viewTimeslotOptions({ success }));

  function onLoaded(success: boolean) {
    setLoaded(success);
    trackView(success);
  }

  function onSaved(success: boolean) {
    if (success) onSave();
    // Read at this point and not during the render, so that the event has the reservation as it is
    // after the attempt.
    const { reservation } = reservationService;
    trackCheckout(services, (analytics) => analytics.editTimeslotOptions({ reservation, success }));
  }

  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.SCHEDULE}
      className="schedule-form"
      icon="icon-clock"
      title={isPickup ? texts.pickupTime : texts.deliveryTime}
      summary={reservationScheduleToString(services, reservationService.reservation)}
    >
      <VisuallyHidden>
        {isPickup ? texts.aria.pickupTimeReserveATimeslot : texts.aria.deliveryTimeReserveATimeslot}
      </VisuallyHidden>
      <Membership />
      <TimeslotSelectors
        address={checkout.deliveryAddress ?? undefined}
        timeslotsAreSelectable
        filterBlackouts
        isCondensed={mobileService.isMobile}
        onLoad={() => setLoaded(undefined)}
        onReady={() => onLoaded(true)}
        onError={(failure) => {
          if (!failure) return;
          // Only a failure during loading counts as a failed view. If the times were already
          // shown, `isLoaded` is `true` and the view has been tracked, so an error while reserving
          // must not track it again. After a first failure it is `false`, so a repeated error
          // isn't tracked either.
          if (isLoaded === undefined) onLoaded(false);
          void handleTimeslotFailure(services, failure, step.edit);
        }}
        navigateToNextStep={() => onSaved(true)}
        navigateToNextStepFailed={() => onSaved(false)}
        onAfterCartCompareConfirm={({ shouldRecalculateFees }) =>
          checkout.handleCartCompareChange(shouldRecalculateFees)
        }
      />
    </StepFrame>
  );
});

/** Offers the membership to shoppers with a linked account, and shows others who delivers the order. */
const Membership = observer(function Membership() {
  const { auth, cartService, config, express } = useServices();
  // The configuration names the field that holds the relevant total, hence the lookup by key.
  const totals = cartService.getCartTotals() as Record<string, unknown>;
  if (auth.user?.tl_linked && express.isPlacementConfigEnabled('timeslot'))
    return <TlExpressTimeslot cartTotal={totals[config.cartTotalKey] as Decimal} />;
  // Also reached by shoppers with a linked account if the `timeslot` placement is switched off.
  // Pickup orders never get the banner.
  if (!auth.intent.delivery() || !config.shoppingSelector.delivery.fulfilledByTrellisco) return null;
  return <TlFulfillmentBanner logoText={texts.deliveredBy} />;
});
