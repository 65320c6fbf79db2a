/*
 * Draws one product row of the in-store list and turns its controls into cart changes. Quantity
 * changes go straight to `cartService`, while removals, comment edits and the product dialog go
 * through the `review` object passed in. Three conditions decide what the row offers: checked, out
 * of stock and offline. A local flag swaps the quantity controls for a confirmation, so a removal
 * by way of the quantity runs only after the shopper agrees.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';
import { ItemButton } from '../../cart/controls/ItemButton';
import { ModifyQuantity } from '../../cart/controls/ModifyQuantity';
import { OutOfStock } from '../../cart/controls/OutOfStock';
import { ProductComments } from '../../cart/controls/ProductComments';
import { RemoveConfirmation } from '../../cart/controls/RemoveConfirmation';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import type { CartReview } from '../../cart/core/cartReview';
import { ProductPoints } from '../../loyalty/LoyaltyWidgets';
import { ChosenOptions } from '../../product/options/ChosenOptions';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { getProductLabel } from '../../product/record/products';
import { ItemCheckbox } from './ItemCheckbox';
import { texts } from './texts';

interface ReviewLineProps {
  item: CartItem;
  /**
   * Adds the coupon icon next to the price; the row doesn't work out offers itself.
   */
  hasOffer: boolean;
  review: CartReview;
  /**
   * Hides the checkbox and the points, turns off the product button and passes it the default
   * image from the list cache.
   */
  isOffline: boolean;
}

/** A product of the in-store list. Read-only once it is checked. */
export const ReviewLine = observer(function ReviewLine({ item, hasOffer, review, isOffline }: ReviewLineProps) {
  // The hooks have to stay above the early return for items without a product, because React needs
  // the same hooks in the same order on every render.
  const { cartService, config, mobileService, shoppingListCache } = useServices();
  const { click } = useAnalyticsProps();
  const [isConfirming, setConfirming] = useState(false);
  const row = useFocusOnRemoval<HTMLLIElement>();
  const { product_config, quantity, store_product: product, subtotal, unit_price } = item;
  if (!product) return null;

  const { isMobile } = mobileService;
  const isOutOfStock = review.isItemCurrentlyOutOfStock(item);
  // Counts on mobile only: an item with `checked` set stays editable on desktop, where the row has
  // no checkbox either.
  const isChecked = isMobile && item.checked === true;
  const options = product_config?.options;
  const confirmRemoval = () => setConfirming(true);
  const remove = () => review.removeItem(item);
  const name = getProductLabel(product);

  // Quantity 3 calls `decrementItem` with 1, but 1 or less opens the confirmation instead of
  // dropping to zero. `product` is tested again because TypeScript doesn't carry the narrowing of
  // the early return into a hoisted function.
  function decrement() {
    if (quantity <= 1) confirmRemoval();
    else if (product) void cartService.decrementItem(product, 1, product_config);
  }

  // The `|| undefined` makes React leave the data attributes out; a plain `false` would be written
  // as "false" and still match a CSS selector for the attribute's presence. In `onUpdate`, 4 is
  // stored as the new quantity and 0 asks for confirmation. The delete button removes at once on
  // mobile, but asks first on desktop.
  return (
    <li
      ref={row}
      className="review-line"
      data-checked={isChecked || undefined}
      data-unavailable={isOutOfStock || undefined}
    >
      {isMobile && !isOffline && <ItemCheckbox item={item} name={name} disabled={isOutOfStock} />}
      <ItemButton
        item={item}
        fallback={isOffline ? shoppingListCache.defaultProductImage : undefined}
        className="review-product"
        title={texts.aria.goToProductDetail}
        disabled={isChecked || isOffline}
        {...click('list product link', 'click')}
        onClick={() => review.goToProductDetailsModal(item, config.analyticsSourceKeys.inStoreListReview)}
      />
      <div className="review-facts">
        {product_config && <ChosenOptions item={item} />}
        {!isOffline && <ProductPoints product={product} />}
        {!isOutOfStock && (
          <ProductComments
            item={item}
            disableInput={isChecked}
            productCommentCallback={(changed) => void review.updateItemComment(changed)}
          />
        )}
      </div>
      <div className="review-price">
        <ProductPrices product={product} unitPrice={unit_price} />
        {hasOffer && <FontIcon className="item-offer icon-coupon" label={texts.offers} />}
      </div>
      {isConfirming ? (
        <RemoveConfirmation analyticsName="list product" onCancel={() => setConfirming(false)} onRemove={remove} />
      ) : (
        <div className="item-controls">
          {isOutOfStock ? (
            <OutOfStock />
          ) : (
            <ModifyQuantity
              item={item}
              includeZero
              analyticsName="list product"
              disableInput={isChecked}
              incrementFn={() => void cartService.incrementItem(product, 1, product_config)}
              decrementFn={decrement}
              onZeroFn={confirmRemoval}
              onUpdate={(newQuantity) =>
                newQuantity ? void cartService.updateItemQuantity(product, newQuantity, options) : confirmRemoval()
              }
            />
          )}
        </div>
      )}
      {!isMobile && !isOutOfStock && (
        <strong className="review-subtotal">{subtotal && formatCurrency(subtotal)}</strong>
      )}
      <Button
        className="review-remove"
        variant="plain"
        size="small"
        round
        iconBefore="icon-delete"
        aria-label={`${texts.aria.deleteListItem} ${name}`}
        {...click('list product delete button', 'click')}
        onClick={isMobile ? remove : confirmRemoval}
      />
    </li>
  );
});
