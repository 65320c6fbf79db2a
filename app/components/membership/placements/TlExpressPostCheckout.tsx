import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Decimal } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { membershipImage } from '../look/membershipImage';
import { Offer } from '../look/Offer';
import { Terms } from '../look/Terms';
import { TlExpressPoweredBy } from '../look/TlExpressPoweredBy';
import { TlExpressCountDown } from './TlExpressCountDown';
import './TlExpressPostCheckout.css';

interface TlExpressPostCheckoutProps {
  isSubscribing: boolean;
  /** What the shopper would have saved. */
  deliveryFee?: Decimal;
  onClick: () => void;
}

/** Offers the membership to who has just ordered. */
export const TlExpressPostCheckout = observer(function TlExpressPostCheckout(props: TlExpressPostCheckoutProps) {
  const { deliveryFee, isSubscribing, onClick } = props;
  const services = useServices();
  const { express, get, lang, mobileService } = services;
  const { isMobile } = mobileService;
  const { name, placements, trialDays: days } = get(Membership).settings;
  const { buttonLabels, image, imageAlt, imageMobile, list, subtitle, title } = placements.postCheckout;
  const current = express.userCurrentSubscription;

  if (!current && !express.hasLoaded)
    return (
      <Offer>
        <LoadingDots />
        <TlExpressPoweredBy small />
      </Offer>
    );
  if (!current || current.subscription?.id) return null;
  const mayTry = express.getMembershipStatus() === 'TRIAL_ELIGIBLE';
  return (
    <Offer className="tl-express-post-checkout" data-subscribing={isSubscribing || undefined}>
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
          {lang.templateAsString(mayTry ? buttonLabels.trialEligible : buttonLabels.trialIneligible, { days })}
        </Button>
        <Terms />
      </div>
      <div>
        {!isMobile && <TlExpressCountDown />}
        <img src={membershipImage(services, isMobile ? imageMobile : image)} alt={imageAlt} />
      </div>
    </Offer>
  );
});
