import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { toCents } from '../../../shared/records/money';
import { useServices } from '../../../shell/services';
import { toDiscount } from '../../checkout/money/orderTotalsLine';
import { OfferTile } from '../../offers/tile/OfferTile';
import { OrderOnlineButton } from './ReviewTools';
import { texts } from './texts';

/** Offers to which items of the list contribute. */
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

export const PhoneTotal = observer(function PhoneTotal() {
  const { cartService } = useServices();
  const points = cartService.getPointsGained();
  return (
    <dl>
      <dt>{texts.estimatedTotal}</dt>
      <dd>{formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)}</dd>
      {points !== undefined && (
        <>
          <dt>{texts.estPoints}</dt>
          <dd>+ {points}</dd>
        </>
      )}
    </dl>
  );
});

/** Last rows of the totals: gained points and the price of the items. */
export const ItemsTotal = observer(function ItemsTotal({ label = texts.subtotal }: { label?: string }) {
  const { cartService } = useServices();
  const points = cartService.getPointsGained();
  return (
    <>
      {points !== undefined && (
        <>
          <dt>{texts.pointsGained}</dt>
          <dd>{points}</dd>
        </>
      )}
      <dt>
        {label} <small>{texts.excludesTaxesAndFees}</small>
      </dt>
      <dd>{formatCurrency(cartService.getCartTotalForCurrentType() ?? 0)}</dd>
    </>
  );
});

export const ReviewTotals = observer(function ReviewTotals() {
  const { cartService, config } = useServices();
  const { offer_total = 0 } = cartService.fields ?? {};
  const { inStoreList, showZeroDiscount } = config;
  const hasDiscount = (inStoreList.showTotalOffersDiscount && toCents(offer_total) > 0) || showZeroDiscount;
  return (
    <footer className="review-totals">
      <dl>
        {hasDiscount && (
          <>
            <dt>{texts.totalOfferDiscount}:</dt>
            <dd>{formatCurrency(toDiscount(offer_total))}</dd>
          </>
        )}
        <ItemsTotal />
      </dl>
      <OrderOnlineButton analyticsName="list bottom continue button " />
    </footer>
  );
});
