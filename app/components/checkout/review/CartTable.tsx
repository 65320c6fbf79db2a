/*
 * Shows the cart lines in the category order of the `CartReview`, between the column heads and the
 * offers. Items are filtered first, then handed to `useIncrementalGroups`, and the groups it
 * returns are rendered. Each row gets an id that is unique within one render, and `cartService`
 * tells whether an offer applies to it. The plan line and the offers are left out while notes are
 * edited.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useIncrementalGroups } from '../../../shared/hooks/useIncrementalGroups';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { HelpTip } from '../../../shared/kit/HelpTip';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { PlanLine } from '../../cart/side/PlanLine';
import { LoyaltyOptInPlacement } from '../../loyalty/LoyaltyWidgets';
import { OfferTile } from '../../offers/tile/OfferTile';
import { isSubscription } from '../../product/record/products';
import { CartLine } from './CartLine';
import { texts } from './texts';

/**
 * Drops lines with quantity 0 and subscriptions from the categories. A quantity of 1 is enough for
 * other products.
 */
const isShown = ({ quantity, store_product }: CartItem) => quantity > 0 && !isSubscription(store_product);

/** Cart items by category, and the offers that apply to them. */
export const CartTable = observer(function CartTable({ review }: { review: CartReview }) {
  const { cartService } = useServices();
  // A category name without an entry in `categorizedProducts` yields an empty list instead of an
  // error.
  const groups = useIncrementalGroups(
    review.orderedCategories.map((name) => ({
      name,
      items: (review.categorizedProducts[name] ?? []).filter(isShown),
    })),
  );
  // Has to be new for each render. A set that was kept would already contain all ids on the second
  // render, and the first line of a product would lose its plain id.
  const rows = new Set<string>();
  /** A product can be in the cart several times with different options. */
  function getRowId(item: CartItem) {
    // For product 801, the first line gets checkout-cart-item-801. A second line with other
    // options finds that id taken and uses its unique item id instead.
    const id = `checkout-cart-item-${item.store_product?.id}`;
    const uniqueId = rows.has(id) ? `checkout-cart-item-${review.generateUniqueItemId(item)}` : id;
    // Adds the plain id even if it was taken, so a third line of the product also gets its own
    // unique id.
    rows.add(id);
    return uniqueId;
  }

  return (
    <>
      <ColumnHeads review={review} />
      {groups.map(({ name, items }) => (
        <section key={name}>
          <h2>{name}</h2>
          <ul>
            {items.map((item) => (
              <CartLine
                key={review.generateUniqueItemId(item)}
                id={getRowId(item)}
                item={item}
                review={review}
                hasOffer={cartService.itemHasOffer(item)}
              />
            ))}
          </ul>
        </section>
      ))}
      {!review.showNotesSubs && (
        <>
          <PlanLine review={review} />
          <CartOffers />
        </>
      )}
    </>
  );
});

const ColumnHeads = observer(function ColumnHeads({ review }: { review: CartReview }) {
  const { mobileService } = useServices();
  const { click } = useAnalyticsProps();
  // Phones have no column heads, and so no checkbox for allowing all substitutions at once here.
  if (mobileService.isMobile) return null;
  const { price, product, quantity, substitution, substitutionForAllItems, substitutionHelp, total } = texts;
  return (
    <div className="review-heads">
      <span>{product}</span>
      <span>
        {!review.inEComLightMode && (
          <>
            <Checkbox
              size="small"
              labelText={substitution}
              aria-label={substitutionForAllItems}
              checked={review.allowAllSubstitutions}
              onChange={() => void review.toggleAllowAllSubstitutions()}
              {...click('cart allow all substitutions checkbox', 'click')}
            />
            <HelpTip label={substitution}>{substitutionHelp}</HelpTip>
          </>
        )}
      </span>
      <span>{price}</span>
      <span>{quantity}</span>
      <span>{total}</span>
    </div>
  );
});

const CartOffers = observer(function CartOffers() {
  const { cartService, config } = useServices();
  // Both the fields and the offers can be absent, for example before the cart is loaded. An empty
  // list then hides the whole section, including its heading and the loyalty box.
  const offers = cartService.fields?.offer_progress ?? [];
  if (!offers.length) return null;
  return (
    <section id="cart-offers" className="review-offers">
      <h2>{texts.offersApplicableToOrder}</h2>
      {config.loyalty.enableLoyaltyOptInPlacements && <LoyaltyOptInPlacement isInfoBox />}
      {offers.map((progress) => (
        <OfferTile key={progress.id} offerData={progress} location="Cart Item Offer" />
      ))}
    </section>
  );
});
