/*
 * Shows one cart line with its picture, name, options, prices and controls. `SideCartItem` owns
 * the decision about removal: its controls are replaced by a confirmation, or the item goes at
 * once with the hosted checkout. `Controls` handles quantity and notes, and sends each path that
 * ends in removal through `onRemove`. Changes are reported to analytics with the item's index and
 * then go to the cart service or the shared review object.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { CartAnalytics } from '../../../analytics/service/cartAnalytics';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { FontIcon } from '../../../shared/kit/Icon';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { Markup } from '../../../shared/markup/Markup';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { ItemCheckbox } from '../../lists/review/ItemCheckbox';
import { ChosenOptions } from '../../product/options/ChosenOptions';
import { getItemLabel } from '../../product/options/configurationText';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { isRxProduct } from '../../product/record/products';
import { ModifyQuantity } from '../controls/ModifyQuantity';
import { OutOfStock } from '../controls/OutOfStock';
import { ProductComments } from '../controls/ProductComments';
import { ProductCommentsV2 } from '../controls/ProductCommentsV2';
import { RemoveConfirmation } from '../controls/RemoveConfirmation';
import { useFocusOnRemoval } from '../controls/useFocusOnRemoval';
import type { CartReview } from '../core/cartReview';
import './SideCartItem.css';
import { texts } from './texts';

interface SideCartItemProps {
  item: CartItem;
  /** Index within its group. */
  index: number;
  /**
   * Adds the coupon icon next to the price.
   */
  hasOffer: boolean;
  review: CartReview;
}

interface ControlsProps extends SideCartItemProps {
  product: StoreProduct;
  /** Asks for confirmation unless the hosted checkout is enabled. */
  onRemove: () => void;
}

/**
 * Sent with each add and remove event of this line, so that they can be told apart from those of
 * other places.
 */
const LOCATION = 'Side Cart';

/** One line of the cart. */
export const SideCartItem = observer(function SideCartItem(props: SideCartItemProps) {
  const { item, index, hasOffer, review } = props;
  const services = useServices();
  const { auth, cartService, config, ebtCardService, imageURLService, mobileService } = services;
  // While true, the confirmation takes the place of `Controls`. This unmounts them, so their note
  // state starts afresh after a cancellation.
  const [isConfirming, setConfirming] = useState(false);
  const row = useFocusOnRemoval<HTMLLIElement>();
  const { product_config, quantity, store_product: product, subtotal } = item;
  // An item without a store product renders nothing. The hooks above have to run before this
  // return.
  if (!product) return null;

  // The label needs an eligible product, a customer with an EBT card and a store in a state that
  // accepts it.
  const isEbt = product.usa_snap_eligible && ebtCardService.userHasEbtCard && auth.user?.store?.ebt_enabled_in_state;
  const isInStoreList = auth.getContext().intent === 'instore';
  const openDetails = () => review.goToProductDetailsModal(item);

  function remove() {
    // Needed for the type checker: the check above doesn't narrow `product` inside a hoisted
    // function declaration.
    if (!product) return;
    // Reports the whole quantity, as the entire line disappears. Removing a line of 3 reports 3,
    // whereas one step of `decrement` reports 1.
    services.get(CartAnalytics).removeItem(product, quantity, index, LOCATION, {});
    review.removeItem(item);
  }

  return (
    <li ref={row} className="side-cart-item">
      <div className="item-start">
        {isInStoreList && mobileService.isMobile && <ItemCheckbox item={item} name={getItemLabel(item)} />}
        <button type="button" className="item-picture" tabIndex={-1} aria-hidden="true" onClick={openDetails}>
          <Image src={imageURLService.getProductImageURL(item, 'small')} alt="" />
        </button>
      </div>
      <div className="item-facts">
        <button type="button" className="item-name" title={texts.aria.viewProductDetails} onClick={openDetails}>
          <span>
            <Markup html={cartService.getItemDescription(item)} />
          </span>
        </button>
        {product_config && <ChosenOptions item={item} />}
        <div className="item-prices">
          <ProductPrices product={product} unitPrice={item.unit_price} showEbtLabel={Boolean(isEbt)} inline />
          {hasOffer && <FontIcon className="item-offer icon-coupon" label={texts.offers} />}
        </div>
      </div>
      <strong className="item-total">{subtotal !== undefined && formatCurrency(subtotal)}</strong>
      {isConfirming ? (
        <RemoveConfirmation analyticsName="side cart product" onCancel={() => setConfirming(false)} onRemove={remove} />
      ) : (
        <Controls {...props} product={product} onRemove={config.oneCart.enabled ? remove : () => setConfirming(true)} />
      )}
    </li>
  );
});

const Controls = observer(function Controls(props: ControlsProps) {
  const { item, index, onRemove, product, review } = props;
  const { cartService, config, get, mobileService } = useServices();
  const cartAnalytics = get(CartAnalytics);
  const [isNoteOpen, setNoteOpen] = useState(false);
  // The note button is unmounted while the editor is open, so focus can't simply stay on it. This
  // flag gives the new button `autoFocus` when the editor closes. It starts as false so that
  // showing the cart doesn't pull the focus to a line.
  const [focusesNoteButton, setFocusesNoteButton] = useState(false);
  const hasOneCart = config.oneCart.enabled;
  const { product_config, quantity } = item;
  const saveNote = (changed: CartItem) => void review.updateItemComment(changed);

  // The editor decides whether focus returns. Both states are set together, so the button already
  // has the right `autoFocus` when it mounts again.
  function closeNote(returnsFocus: boolean) {
    setNoteOpen(false);
    setFocusesNoteButton(returnsFocus);
  }

  // The editor replaces all controls, so quantity and removal aren't available while a note is
  // being written.
  if (isNoteOpen)
    return (
      <div className="item-controls">
        <ProductCommentsV2 item={item} productCommentCallback={saveNote} onClose={closeNote} />
      </div>
    );

  function increment() {
    cartAnalytics.addItem(product, 1, index, LOCATION, {});
    // The configuration goes along with the product, because the same product can be in the cart
    // with different options.
    void cartService.incrementItem(product, 1, product_config);
  }

  function decrement() {
    // Going from 2 to 1 is a normal step, but from 1 the whole line would go, so this takes the
    // removal path with its possible confirmation. Returning before the analytics call matters:
    // `remove` reports the removal itself, and a cancelled one must not be counted.
    if (quantity <= 1) return onRemove();
    cartAnalytics.removeItem(product, 1, index, LOCATION, {});
    void cartService.decrementItem(product, 1, product_config);
  }

  // Prescription products get neither quantity controls nor notes, but can still be removed.
  const isChangeable = !isRxProduct(item);
  // Out-of-stock items show a notice in place of the quantity. With the hosted checkout a note can
  // still be edited; without it the comment field is hidden too.
  const isInStock = !review.isItemCurrentlyOutOfStock(item);
  return (
    <div className="item-controls">
      {isInStock && isChangeable && (
        <ModifyQuantity
          item={item}
          includeZero
          analyticsName="side cart product"
          incrementFn={increment}
          decrementFn={decrement}
          onZeroFn={onRemove}
          onUpdate={(newQuantity, _, onZero) => review.updateItemQuantity(item, newQuantity, onZero)}
        />
      )}
      {!isInStock && <OutOfStock />}
      {hasOneCart && isChangeable && (
        <NoteButton item={item} autoFocus={focusesNoteButton} onOpen={() => setNoteOpen(true)} />
      )}
      {(hasOneCart || !mobileService.isMobile) && <RemoveButton item={item} onRemove={onRemove} />}
      {!hasOneCart && isInStock && isChangeable && <ProductComments item={item} productCommentCallback={saveNote} />}
      {hasOneCart && isChangeable && item.comment && <NoteText text={item.comment} />}
    </div>
  );
});

/**
 * The note is rendered as plain text, so markup typed by the customer isn't interpreted. The
 * hidden prefix tells screen reader users what the text is.
 */
const NoteText = observer(function NoteText({ text }: { text: string }) {
  return (
    <p className="product-note">
      <VisuallyHidden>{texts.aria.itemNotes} </VisuallyHidden>
      {text}
    </p>
  );
});

const NoteButton = observer(function NoteButton(props: { item: CartItem; autoFocus: boolean; onOpen: () => void }) {
  const { item, autoFocus, onOpen } = props;
  // The accessible name adds the item's label to this text, since otherwise each line would have a
  // button with the same name.
  const label = item.comment ? texts.editNote : texts.addNote;
  return (
    <Button
      className="item-note"
      variant="plain"
      size="small"
      autoFocus={autoFocus}
      aria-label={`${label} ${getItemLabel(item)}`}
      onClick={onOpen}
    >
      {label}
    </Button>
  );
});

/**
 * Doesn't remove anything itself: `onRemove` either opens the confirmation or removes the item, as
 * `SideCartItem` has chosen.
 */
const RemoveButton = observer(function RemoveButton({ item, onRemove }: Pick<ControlsProps, 'item' | 'onRemove'>) {
  const { lang } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <Button
      className="item-remove"
      variant="plain"
      size="small"
      aria-label={lang.templateAsString(texts.aria.removeItemFromCart, { item: getItemLabel(item) })}
      {...click('side cart product remove button', 'click')}
      onClick={onRemove}
    >
      {texts.remove}
    </Button>
  );
});
