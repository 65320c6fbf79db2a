/*
 * Shows the extras below the items of the side cart: tiles for offers in progress, tiles for
 * rewards, and a membership banner. Each component checks its own condition and renders nothing if
 * it isn't met, so the parent can place them freely.
 */
import { observer } from 'mobx-react-lite';
import { formatCurrency } from '../../../shared/kit/currency';
import { lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { CartRewardsTile } from '../../loyalty/LoyaltyWidgets';
import { OfferTile } from '../../offers/tile/OfferTile';
import type { CartReview } from '../core/cartReview';
import { texts } from './texts';

/** Offers to which items of the cart contribute. */
export const SideCartOffers = observer(function SideCartOffers({ isList }: { isList: boolean }) {
  const { cartService, lang } = useServices();
  // A cart that hasn't loaded or has no offer progress counts as an empty list, which hides the
  // heading as well.
  const offers = cartService.cart?.offer_progress ?? [];
  const { list, offersApplicableTo, order } = texts;
  return (
    offers.length > 0 && (
      <section className="side-cart-offers">
        <h3>{lang.templateAsString(offersApplicableTo, { option: isList ? list : order })}</h3>
        {offers.map((progress) => (
          <OfferTile key={progress.id} offerData={progress} location="Side Cart" />
        ))}
      </section>
    )
  );
});

export const SideCartRewards = observer(function SideCartRewards({ review }: { review: CartReview }) {
  const { auth } = useServices();
  if (!auth.user?.tl_linked) return null;
  // The defaults keep the word "undefined" out of the joined text when a reward lacks one of its
  // two parts.
  return review.rewards.map(({ id, label, amount, primaryInfo = '', secondaryInfo = '' }) => (
    <CartRewardsTile key={id} titleText={label} value={formatCurrency(amount)} content={primaryInfo + secondaryInfo} />
  ));
});

/**
 * The dynamic import lets the banner's code load separately from the side cart.
 */
const SideCartOffer = lazyComponent(() =>
  import('../../membership/placements/SideCartOffer').then((code) => code.SideCartOffer),
);

export const MembershipBanner = observer(function MembershipBanner({ review }: { review: CartReview }) {
  const { express } = useServices();
  const isShown = express.shouldShowDynamicPlacement('sidecart');
  return isShown && <SideCartOffer onClicked={() => review.handleExpressPlacementClick()} />;
});
