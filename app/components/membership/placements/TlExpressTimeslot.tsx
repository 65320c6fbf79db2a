/*
 * Picks one of two bodies from the membership status: one ending in `_ELIGIBLE` gets the opt-in
 * checkbox, `TRIAL` or `MEMBERSHIP` gets a title with a thank-you or the missing amount. Any other
 * status leaves just the logo line. The checkbox keeps no state of its own but writes
 * `express.isTlExpressOptedIn`.
 */
import { observer } from 'mobx-react-lite';
import { Checkbox } from '../../../shared/kit/Checkbox';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { OfferBox } from '../layout/OfferBox';
import { Terms } from '../layout/Terms';
import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';
import { getMissingAmount } from './getMissingAmount';
import './TlExpressTimeslot.css';

/** Offers the membership next to the delivery times. Shares its state with `TlExpressCheckout`. */
export const TlExpressTimeslot = observer(function TlExpressTimeslot({ cartTotal }: { cartTotal?: Decimal }) {
  const { express, get, lang } = useServices();
  const { minimumOrderAmount, name, placements } = get(Membership).settings;
  const { timeslot } = placements;
  const status = express.getMembershipStatus();
  const isOptedIn = express.isTlExpressOptedIn;
  const kind = status === 'TRIAL_ELIGIBLE' ? 'trial' : 'membership';
  // Builds a key of the `timeslot` texts: `TRIAL_ELIGIBLE` without the opt-in gives
  // `trialEligibleLabel`. `as const` keeps the literal type, so TypeScript can check the key.
  const label = isOptedIn ? (`${kind}SelectedLabel` as const) : (`${kind}EligibleLabel` as const);
  const amount = getMissingAmount(minimumOrderAmount, cartTotal);
  // An empty `amount` makes this an empty string, which renders nothing and lets `missing ||`
  // below fall back to the member text.
  const missing = amount && <p>{lang.templateAsString(timeslot.freeDeliveryAmountText, { amount })}</p>;

  if (!express.hasLoaded) return null;
  return (
    <OfferBox className="tl-express-timeslot">
      {status.endsWith('_ELIGIBLE') && (
        <>
          <Checkbox
            checked={isOptedIn}
            labelText={lang.templateAsString(timeslot[label], { name, express: name })}
            onChange={({ currentTarget }) => {
              express.isTlExpressOptedIn = currentTarget.checked;
            }}
          />
          {isOptedIn ? missing : <Terms />}
        </>
      )}
      {(status === 'TRIAL' || status === 'MEMBERSHIP') && (
        <>
          <h3>{lang.templateAsString(timeslot.enrolledTitle, { name })}</h3>
          {missing || <p>{timeslot.memberText}</p>}
        </>
      )}
      <TlExpressPoweredBy poweredByText={timeslot.logoText} small />
    </OfferBox>
  );
});
