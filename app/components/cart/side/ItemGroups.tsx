/*
 * Turns named lists of cart lines into sections of side cart rows. Callers build the groups with
 * the helper here, which filters the lines, and `ItemGroups` then renders what it gets without
 * filtering again. Group names serve as React keys, so they must be unique within one call.
 */
import { observer } from 'mobx-react-lite';
import { useIncrementalGroups } from '../../../shared/hooks/useIncrementalGroups';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { isSubscription } from '../../product/record/products';
import type { CartReview } from '../core/cartReview';
import { SideCartItem } from './SideCartItem';
import { texts } from './texts';

interface ItemGroup {
  name: string;
  items: CartItem[];
}

/** Omits removed lines and subscriptions. */
export const createItemGroup = (name: string, items: readonly CartItem[] = []): ItemGroup => ({
  name,
  items: items.filter(({ quantity, store_product }) => quantity > 0 && !isSubscription(store_product)),
});

interface ItemGroupsProps {
  groups: readonly ItemGroup[];
  review: CartReview;
  heading?: 'h3' | 'h4';
}

/** Cart lines by group. */
export const ItemGroups = observer(function ItemGroups({ groups, review, heading: Heading = 'h3' }: ItemGroupsProps) {
  const { cartService } = useServices();
  // Built once per render, so that the rows don't search the offers again. A `Set` compares
  // strictly: the id 42 would not match `'42'`, hence the `String()` at the lookup.
  const withOffer = new Set(cartService.getCartItemIdsFromOffers(cartService.cart?.offer_progress ?? undefined));
  return useIncrementalGroups(groups).map(({ name, items }) => (
    <section key={name} className="side-cart-group">
      <Heading>
        {name}
        <span>{texts.total}</span>
      </Heading>
      <ul>
        {items.map((item, index) => (
          <SideCartItem
            key={review.generateUniqueItemId(item)}
            item={item}
            index={index}
            hasOffer={withOffer.has(String(item.id))}
            review={review}
          />
        ))}
      </ul>
    </section>
  ));
});
