/*
 * Shows the money side of the in-store list: contributing offers, the offer discount, gained
 * points and the total. The components read `cartService` while they render, and `observer`
 * redraws them when observable values they used change. `OfferDiscount` and `ItemsTotal` return
 * bare `dt` and `dd` rows, so whoever uses them has to supply the surrounding `dl`, as
 * `ReviewTotals` does.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { useServices } from '../../../shell/services';
import { createTotalsLines, isZero } from '../../checkout/money/orderTotalsLine';
import { OfferTile } from '../../offers/tile/OfferTile';
import { OrderOnlineButton } from './ReviewTools';
import { texts } from './texts';

/** Offers to which items of the list contribute. */
export const ReviewOffers = observer(function ReviewOffers({ isOffline }: { isOffline: boolean }) {
  // `fields` and `offer_progress` can both be absent; that counts as no offers, and the section
  // disappears along with its heading.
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

/**
 * The points row depends on `undefined`, not on zero: 0 points still show as "+ 0". A missing
 * total is displayed as zero.
 */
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

/** Row of the totals: the discount by offers. */
export const OfferDiscount = observer(function OfferDiscount({ label = texts.totalOfferDiscount }: { label?: string }) {
  // Missing cart fields are replaced by an empty object, so that the lines can be computed before
  // there is a cart. A zero discount is hidden unless `showZeroDiscount` is set.
  const { cartService, config } = useServices();
  const { offers } = createTotalsLines(cartService.fields ?? {});
  if (isZero(offers) && !config.showZeroDiscount) return null;
  return (
    <>
      <dt>{label}</dt>
      <dd>{formatCurrency(offers.value)}</dd>
    </>
  );
});

/** Last rows of the totals: gained points and the price of the items. */
export const ItemsTotal = observer(function ItemsTotal({ label = texts.subtotal }: { label?: string }) {
  const { cartService } = useServices();
  // `undefined` means there is no points row, whereas 0 is printed.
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

/**
 * Two checks decide about the discount row. With only `showTotalOffersDiscount` set, the row is
 * rendered but hides itself at zero; with `showZeroDiscount` set, it stays even at zero; with
 * neither, it is left out whatever the discount.
 */
export const ReviewTotals = observer(function ReviewTotals() {
  const { inStoreList, showZeroDiscount } = useServices().config;
  return (
    <footer className="review-totals">
      <dl>
        {(inStoreList.showTotalOffersDiscount || showZeroDiscount) && (
          <OfferDiscount label={`${texts.totalOfferDiscount}:`} />
        )}
        <ItemsTotal />
      </dl>
      <OrderOnlineButton analyticsName="list bottom continue button " />
    </footer>
  );
});
