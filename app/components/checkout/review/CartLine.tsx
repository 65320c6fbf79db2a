/*
 * Renders one cart item as a list row and passes its changes to the shared `CartReview`. Removal
 * takes two steps: the remove button or a quantity that reaches zero opens a confirmation in the
 * row, and confirming it removes the item. While the confirmation is open, it takes the place of
 * the quantity controls and the other controls of the row are disabled. `CartLine` works out the
 * state of the row once and hands it to its parts, so that they agree.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Checkbox, Switch } from '../../../shared/kit/Checkbox';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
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
import { getItemLabel } from '../../product/options/configurationText';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { texts } from './texts';

interface CartLineProps {
  item: CartItem;
  review: CartReview;
  /**
   * Shows the coupon icon beside the price. The caller decides it, so the row doesn't look up
   * offers itself.
   */
  hasOffer: boolean;
  /** Element id, unique on the page. */
  id: string;
}

/**
 * What `CartLine` computes for its parts, in addition to its own props.
 */
interface PartProps extends CartLineProps {
  /**
   * The `store_product` of the item, without `undefined`, because rows lacking a product end
   * before the parts are rendered.
   */
  product: StoreProduct;
  name: string;
  isOutOfStock: boolean;
  isConfirmingDelete: boolean;
  /**
   * Opens the confirmation. It doesn't remove anything by itself.
   */
  confirmDelete: () => void;
}

export const CartLine = observer(function CartLine(props: CartLineProps) {
  const { item, review, hasOffer, id } = props;
  const { config, lang, mobileService, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  // Belongs to this row alone, so several rows can wait for a confirmation at the same time.
  // Cancelling resets it.
  const [isConfirmingDelete, setConfirmingDelete] = useState(false);
  const row = useFocusOnRemoval<HTMLLIElement>();
  const { product_config, store_product: product, subtotal, unit_price } = item;
  // An item without a store product gets no row. The check comes after the hooks, which React
  // needs in the same order on each render, and lets the code below rely on `product`.
  if (!product) return null;

  const { isMobile } = mobileService;
  const { showNotesSubs } = review;
  // An unavailable item loses its comment field, quantity controls and subtotal, and its
  // substitution control is disabled. It can still be removed.
  const isOutOfStock = review.isItemCurrentlyOutOfStock(item);
  // Also handed to `review.decrementItem` and `review.updateItemQuantity`, so that they can ask
  // for the confirmation instead of removing the item at once.
  const confirmDelete = () => setConfirmingDelete(true);
  const name = getItemLabel(item);
  // Includes the original props, so the parts get `item`, `review` and `id` from the same object.
  const part = { ...props, product, name, isOutOfStock, isConfirmingDelete, confirmDelete };
  return (
    <li ref={row} id={id} className="review-line" data-unavailable={isOutOfStock || undefined}>
      <ItemButton
        item={item}
        className="review-product"
        aria-label={`${texts.aria.openModal} ${name}`}
        disabled={isConfirmingDelete}
        {...click('cart product link', 'click')}
        onClick={() => review.goToProductDetailsModal(item)}
      />
      <div className="review-facts">
        {product_config && <ChosenOptions item={item} />}
        <ProductPoints product={product} />
        {!isOutOfStock && (!isMobile || showNotesSubs) && (
          <ProductComments
            item={item}
            disableInput={isConfirmingDelete}
            productCommentCallback={(changed) => void review.updateItemComment(changed)}
            finishedEditingNotes={() => review.finishedEditingNotes()}
          />
        )}
      </div>
      {(!isMobile || showNotesSubs) && !review.inEComLightMode && <Substitution {...part} />}
      <div className="review-price">
        <ProductPrices product={product} unitPrice={unit_price} />
        {hasOffer && <FontIcon className="item-offer icon-coupon" label={texts.offers} />}
      </div>
      {isConfirmingDelete ? (
        <RemoveConfirmation
          analyticsName="cart product"
          label={lang.templateAsString(texts.aria.removeItemFromCartConfirmation, { item: part.name })}
          skipsAnalytics={Boolean(rootScope.modifyingOrder)}
          onCancel={() => setConfirmingDelete(false)}
          onRemove={() => review.removeItem(item)}
        />
      ) : (
        !showNotesSubs && (
          <div className="item-controls">
            {isOutOfStock ? (
              <OutOfStock />
            ) : (
              <ModifyQuantity
                item={item}
                includeZero
                analyticsName="cart product"
                incrementFn={() => review.incrementItem(item)}
                decrementFn={() => review.decrementItem(item, confirmDelete)}
                onZeroFn={confirmDelete}
                onUpdate={(quantity) => review.updateItemQuantity(item, quantity, confirmDelete)}
              />
            )}
          </div>
        )
      )}
      {!isMobile && !isOutOfStock && (
        <strong className="review-subtotal">{subtotal && formatCurrency(subtotal)}</strong>
      )}
      <RemoveButton {...part} icon={isMobile ? (config.cartReview.mobile.deleteIcon as IconClass) : 'icon-delete'} />
    </li>
  );
});

/** Switch for allowing substitutions. */
const Substitution = observer(function Substitution({
  isConfirmingDelete,
  isOutOfStock,
  item,
  name,
  review,
}: PartProps) {
  const { lang, mobileService } = useServices();
  const { click } = useAnalyticsProps();
  const { isMobile } = mobileService;
  // One reason is enough: the item is out of stock, its removal is being confirmed, or the review
  // forbids the change for this item.
  const isDisabled = isOutOfStock || isConfirmingDelete || review.isAllowSubstitutionsDisabled(item);
  // Fills the placeholder of the accessible name. The visible label is the same on phones and
  // desktops.
  const substitute = isMobile ? texts.substitute : texts.substitutionForAnItem;
  // Both take the same props. Only an `allow_substitutions` of exactly `true` counts as checked,
  // so a missing value shows as off.
  const Control = isMobile ? Switch : Checkbox;
  return (
    <div className="review-substitution">
      <Control
        labelText={texts.allow}
        // Starts with the visible text, for voice control.
        aria-label={`${texts.allow} ${lang.templateAsString(texts.aria.substituteFor, { substitute, product: name })}`}
        checked={item.allow_substitutions === true}
        disabled={isDisabled}
        onChange={(event) => void review.toggleAllowSubstitutions(item, event.target.checked)}
        {...(!isMobile && click('cart product substitution checkbox', 'click'))}
      />
    </div>
  );
});

/**
 * Stays visible during the confirmation, but disabled, so the question can't be opened twice.
 */
const RemoveButton = observer(function RemoveButton({
  icon,
  id,
  isConfirmingDelete,
  confirmDelete,
  name,
}: PartProps & { icon: IconClass }) {
  // Supplies the template function that puts the item name into the label. The button shows just
  // an icon, so this label is its only text.
  const { lang } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <Button
      id={`${id}-remove`}
      className="review-remove"
      variant="plain"
      size="small"
      round
      iconBefore={icon}
      aria-label={lang.templateAsString(texts.aria.removeItemFromCart, { item: name })}
      disabled={isConfirmingDelete}
      {...click('cart product delete button', 'click')}
      onClick={confirmDelete}
    />
  );
});
