/*
 * Offers the membership once an order is placed, next to a countdown and an image. The
 * subscription record on the `express` service decides between a loading box, nothing and the
 * offer. Subscribing itself is left to the parent, which gets the click through `onClick` and
 * reports progress back through `isSubscribing`. On mobile the small countdown moves above the
 * title and another image is used.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { getMembershipImage } from '../layout/getMembershipImage';
import { OfferBox } from '../layout/OfferBox';
import { Terms } from '../layout/Terms';
import { TlExpressPoweredBy } from '../layout/TlExpressPoweredBy';
import { TlExpressCountDown } from './TlExpressCountDown';
import './TlExpressPostCheckout.css';

interface TlExpressPostCheckoutProps {
  /**
   * While true, the button shows its loading state and the box is marked for styling.
   */
  isSubscribing: boolean;
  /** Fee of the placed order. */
  deliveryFee?: Decimal;
  onClick: () => void;
}

/** Offers the membership after an order. */
export const TlExpressPostCheckout = observer(function TlExpressPostCheckout(props: TlExpressPostCheckoutProps) {
  const { deliveryFee, isSubscribing, onClick } = props;
  const { express, get, lang, mobileService } = useServices();
  const { isMobile } = mobileService;
  const { name, placements, trialDays: days } = get(Membership).settings;
  const { buttonLabels, image, imageAlt, imageMobile, list, subtitle, title } = placements.postCheckout;
  const current = express.userCurrentSubscription;

  // Has to come before the next check, which would otherwise render nothing while the record is
  // still loading.
  if (!current && !express.hasLoaded)
    return (
      <OfferBox>
        <LoadingDots />
        <TlExpressPoweredBy small />
      </OfferBox>
    );
  // Nothing is offered if loading ended without a record, or if the record already has a
  // subscription id. A record without an id leads to the offer.
  if (!current || current.subscription?.id) return null;
  const isTrialEligible = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  return (
    <OfferBox className="tl-express-post-checkout" data-subscribing={isSubscribing || undefined}>
      <div>
        {isMobile && <TlExpressCountDown small />}
        <h2>{lang.templateAsString(title, { deliveryFee: formatCurrency(deliveryFee ?? 0) })}</h2>
        <p>{lang.templateAsString(subtitle, { express: name })}</p>
        <TlExpressPoweredBy small />
        <ul>
          {list.map((point) => (
            <li key={point.title}>
              <strong>{point.title}</strong> {point.description}
            </li>
          ))}
        </ul>
        <Button loading={isSubscribing} onClick={onClick}>
          {lang.templateAsString(isTrialEligible ? buttonLabels.trialEligible : buttonLabels.trialIneligible, { days })}
        </Button>
        <Terms />
      </div>
      <div>
        {!isMobile && <TlExpressCountDown />}
        <img src={getMembershipImage(isMobile ? imageMobile : image)} alt={imageAlt} />
      </div>
    </OfferBox>
  );
});
