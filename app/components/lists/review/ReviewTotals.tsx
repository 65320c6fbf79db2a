import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { toCents } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { OfferTile } from '../../offers/tile/OfferTile';
import { OrderOnlineButton } from './ReviewTools';
import { texts } from './texts';

/** The offers that the list has a part in. */
export const ReviewOffers = observer(function ReviewOffers({ isOffline }: { isOffline: boolean }) {
  const offers = useServices().cartService.fields?.offer_progress ?? [];
  if (!offers.length) return null;
  return (
    <section className="review-offers">
      {isOffline && <p>{texts.offersAndTotalUpdateOnline}</p>}
      <h2>
        <FontIcon className="icon-coupon" /> {texts.offersApplicableToOrder}
      </h2>
      {offers.map((progress) => (
        <OfferTile
          key={progress.id}
          offerData={progress}
          location="Cart Item Offer"
          disableCouponClipping={isOffline}
        />
      ))}
    </section>
  );
});

/** What the list comes to. */
function useTotals() {
  const { cartService, config } = useServices();
  const { offer_total = 0, points } = cartService.fields ?? {};
  return {
    total: formatCurrency(cartService.getCartTotalForCurrentType() ?? 0),
    offerTotal: offer_total,
    awarded: config.hasLoyaltyPoints && config.showPointsGained ? (points?.awarded ?? 0) : undefined,
  };
}

export const PhoneTotal = observer(function PhoneTotal() {
  const { awarded, total } = useTotals();
  return (
    <dl>
      <dt>{texts.estimatedTotal}</dt>
      <dd>{total}</dd>
      {awarded !== undefined && (
        <>
          <dt>{texts.estPoints}</dt>
          <dd>+ {awarded}</dd>
        </>
      )}
    </dl>
  );
});

export const ReviewTotals = observer(function ReviewTotals() {
  const { config } = useServices();
  const { awarded, offerTotal, total } = useTotals();
  const { inStoreList, showZeroDiscount } = config;
  const hasDiscount = (inStoreList.showTotalOffersDiscount && toCents(offerTotal) > 0) || showZeroDiscount;
  return (
    <footer className="review-totals">
      <dl>
        {hasDiscount && (
          <>
            <dt>{texts.totalOfferDiscount}:</dt>
            <dd>{formatCurrency(offerTotal)}</dd>
          </>
        )}
        {awarded !== undefined && (
          <>
            <dt>{texts.pointsGained}</dt>
            <dd>{awarded}</dd>
          </>
        )}
        <dt>
          {texts.subtotal} <small>{texts.excludesTaxesAndFees}</small>
        </dt>
        <dd>{total}</dd>
      </dl>
      <OrderOnlineButton analyticsName="list bottom continue button " />
    </footer>
  );
});
