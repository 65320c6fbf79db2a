/*
 * Shows what a planned change would do to the cart: a notice, the flagged items with remarks and
 * new prices, and the affected offers. The comparison reply is the source of it all;
 * `getFlaggedItems` selects the items once, and `getItemFlags` is asked again per item for its
 * reasons and price. Offers come in the reply only as ids, so they are loaded after mounting and
 * appear later than the items.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { FontIcon } from '../../../shared/kit/Icon';
import type { CartItem } from '../../../shared/records/cart';
import type { Offer } from '../../../shared/records/offer';
import type { CustomCartCompareRule } from '../../../shell/config/builtin/types';
import { useServices } from '../../../shell/services';
import { OfferTile } from '../../offers/tile/OfferTile';
import { type CartCompareReply, getFlaggedItems, getItemFlags, isTransferable } from './comparison';
import { FlaggedItems, unitPrice } from './FlaggedItems';
import './CartCompare.css';
import { texts } from './texts';

/**
 * `reply` and `items` belong together: flags are looked up in the reply for each item passed here.
 */
interface CartCompareProps {
  reply: CartCompareReply;
  /** The compared items of the cart. */
  items: readonly CartItem[];
  customCartCompareConfig?: Partial<CustomCartCompareRule>;
}

/**
 * Words the notice by whether all items are lost or some merely change. With one item out of stock
 * and another only repriced, the notice speaks of changes. Expects at least one item, since
 * `every` is true for an empty list.
 */
function getProductNotice(reply: CartCompareReply, items: readonly CartItem[], hasOffers: boolean) {
  const { compareCartNoticeChanges, compareCartNoticeOffers } = texts;
  // Only stock and blackout count as a loss. A lead time or price flag is shown as a remark but
  // doesn't make the item lost here.
  const isLost = (item: CartItem) => {
    const { stock, blackout } = getItemFlags(reply, item);
    return stock || blackout;
  };
  if (!items.every(isLost))
    return hasOffers ? `${compareCartNoticeChanges} ${compareCartNoticeOffers}` : compareCartNoticeChanges;
  return hasOffers ? texts.compareCartNoticeProductsAndOffers : texts.compareCartNoticeProducts;
}

/** Lists the items and offers that a change of store, mode or timeslot would affect. */
export const CartCompare = observer(function CartCompare(props: CartCompareProps) {
  const { reply } = props;
  const { offersService } = useServices();
  // The initializer runs on mount only, so the list stays the same while the cart changes behind
  // it. To show another comparison, mount a new instance.
  const [items] = useState(() => getFlaggedItems(reply, props.items, props.customCartCompareConfig));
  const [offers, setOffers] = useState<Offer[]>([]);

  // `allSettled` keeps one failed offer from hiding the others: with three ids and one failure,
  // two tiles appear. Failed and empty results become `[]`, which `flatMap` removes. Nothing is
  // shown until all requests have ended.
  useEffect(() => {
    Promise.allSettled((reply.offers ?? []).map(({ id }) => offersService.getOffer(id))).then((results) =>
      setOffers(results.flatMap((result) => (result.status === 'fulfilled' && result.value) || [])),
    );
  }, [reply, offersService]);

  const notice = items.length
    ? getProductNotice(reply, items, offers.length > 0)
    : reply.offers?.length && texts.compareCartNoticeOffers;

  return (
    <div className="cart-compare">
      {notice && <Alert type="warning">{notice}</Alert>}
      <FlaggedItems
        items={items}
        isUnavailable={(item) => !isTransferable(reply, item)}
        renderRemarks={(item) => <Remarks item={item} reply={reply} />}
        renderTotal={(item) => {
          // Items without a price change get no total here. Both prices go through `unitPrice`, so
          // the old and new amounts are formatted alike.
          const { price } = getItemFlags(reply, item);
          return (
            price && (
              <>
                <strong>{unitPrice(price.new_price, item)}</strong>
                <span className="cart-compare-was">
                  {texts.was}: <s>{unitPrice(price.old_price, item)}</s>
                </span>
              </>
            )
          );
        }}
      />
      {offers.length > 0 && (
        <section>
          <h2>
            <FontIcon className="icon-offer" /> {texts.offers}
          </h2>
          {offers.map((offer) => (
            <OfferTile key={offer.id} offerData={offer} location="Compare Cart Offer" />
          ))}
        </section>
      )}
    </div>
  );
});

/**
 * Names each reason that applies to one item, in a fixed order: stock, blackout, lead time. Stock
 * is a plain flag with a fixed text, while the other two bring their own message. A price change
 * is listed separately, without the error icon, because the item itself remains available.
 */
const Remarks = observer(function Remarks({ item, reply }: { item: CartItem; reply: CartCompareReply }) {
  const { outOfStock, pricingChange } = texts;
  const { stock, blackout, leadTime, price } = getItemFlags(reply, item);
  const reasons = [stock && outOfStock, blackout?.message, leadTime?.message];
  return (
    <>
      {reasons.filter(Boolean).map((reason) => (
        <span key={reason} className="cart-compare-loss">
          <FontIcon className="icon-error" /> {reason}
        </span>
      ))}
      {price && <span className="cart-compare-price">{pricingChange}</span>}
    </>
  );
});
