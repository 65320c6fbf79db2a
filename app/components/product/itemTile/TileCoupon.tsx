/*
 * Shows a clip button for the first coupon among the product's offers, or nothing if it has none.
 * Whether it is applied is read from `offersService` on each render, and a click fetches the full
 * offer before clipping it. If that fetch fails, the error is dropped and the button stays as it
 * was.
 */
import { observer } from 'mobx-react-lite';
import { useRequireRegisteredUser } from '../../../shared/hooks/useRequireRegisteredUser';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { plainText } from '../../../shared/markup/plainText';
import { useServices } from '../../../shell/services';
import { clipCoupon } from '../../offers/clip/clipCoupon';
import { texts as offerTexts } from '../../offers/clip/texts';
import type { ProductCellProps } from '../cell/ProductCell';
import { texts } from './texts';

/** Button that clips the product's coupon. */
export const TileCoupon = observer(function TileCoupon({ product, location = '' }: ProductCellProps) {
  const services = useServices();
  const { offersService } = services;
  const requireRegistered = useRequireRegisteredUser();
  const coupon = product.offers?.find(({ offer_type }) => offer_type === 'coupon');
  if (!coupon) return null;
  const { id, clipped = false } = coupon;
  // Prefers the cached offer to the product's own copy. Without one, a minimal record is built
  // from the product, with `clipped` defaulting to false.
  const isApplied = offersService.isClipped(offersService.getCached(id) ?? { id, clipped }) ?? false;

  /** Ignored if the state has changed while the offer was fetched, so that a double click doesn't clip twice. */
  const clip = () =>
    offersService.getOffer(id).then(
      (offer) => offersService.isClipped(offer) === isApplied && clipCoupon(services, offer, location),
      () => {},
    );

  // Once applied, the button has no `aria-label`, so its visible text becomes the accessible name.
  // `ariaDisabled` is spread last, so its props win over those above.
  return (
    <button
      type="button"
      className="item-coupon-button"
      aria-label={isApplied ? undefined : offerTexts.aria.clipCouponFor + plainText(coupon.name ?? product.name)}
      onClick={requireRegistered({ ifRegistered: () => void clip() })}
      {...ariaDisabled(isApplied)}
    >
      {isApplied ? texts.couponApplied : texts.clipCoupon}
    </button>
  );
});
