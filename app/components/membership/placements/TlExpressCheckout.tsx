/*
 * Renders the membership box of the checkout in one of three forms. A member sees a heading and a
 * note, a shopper who has not opted in sees a heading, the terms and a button, and one who has
 * opted in sees a checkbox and a note. The choice is kept on the `express` service rather than in
 * the component, so it outlives this box.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import { Terms } from '../layout/Terms';
import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';
import { getMissingAmount } from './getMissingAmount';

/** Offers the membership in the checkout. The choice takes effect when the order is placed. */
export const TlExpressCheckout = observer(function TlExpressCheckout({ cartTotal }: { cartTotal?: Decimal }) {
  const { express, get, lang } = useServices();
  const { minimumOrderAmount, name: plan, placements, trialDays: days } = get(Membership).settings;
  const { checkout } = placements;
  // An existing subscription id is what counts as membership; a loaded record without one still
  // gets the offer.
  const isMember = Boolean(express.userCurrentSubscription?.subscription?.id);
  const isOptedIn = express.isTlExpressOptedIn;
  const amount = getMissingAmount(minimumOrderAmount, cartTotal);
  const isTrialEligible = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  // Membership is tested first, so a member never sees a trial heading.
  const heading = isMember
    ? checkout.subscriptionTitle
    : isTrialEligible
      ? checkout.trialEligibleTitle
      : checkout.title;
  // Shared by the button and the checkbox. The checkbox is rendered only while opted in, so
  // unticking it passes false and brings the button back.
  const optIn = (isSelected: boolean) => {
    express.isTlExpressOptedIn = isSelected;
  };

  // The membership status is unknown.
  if (!express.hasLoaded) return null;
  return (
    <OfferBox>
      {(isMember || !isOptedIn) && <h3>{lang.templateAsString(heading, { plan, days })}</h3>}
      {!isMember && !isOptedIn && (
        <>
          <Terms />
          <Button onClick={() => optIn(true)}>{checkout.buttonLabel}</Button>
        </>
      )}
      {!isMember && isOptedIn && (
        <Checkbox
          checked
          labelText={lang.templateAsString(checkout.checkboxLabel, { plan })}
          onChange={({ currentTarget }) => optIn(currentTarget.checked)}
        />
      )}
      {(isMember || isOptedIn) && (
        <p>
          {amount
            ? lang.templateAsString(checkout.addAmountForFreeDelivery, { amount })
            : isMember
              ? checkout.memberText
              : checkout.savingsText}
        </p>
      )}
      <TlExpressPoweredBy poweredByText={checkout.logoText} small />
    </OfferBox>
  );
});
