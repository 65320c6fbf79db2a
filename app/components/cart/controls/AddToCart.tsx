/*
 * Picks the control that a product gets and renders it from a single button state. `AddToCart`
 * calls `useCartButton` once and spreads the result into the chosen variant, so the controls below
 * share quantity, notices and handlers instead of computing their own. A named variant comes
 * first, then the kit's, then the default one, and last a button that can't be used. The default
 * variant decides by type, place and sale by weight whether to open the details, count pieces or
 * offer weights.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentType } from 'react';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { QuantityStepper, StepButton } from '../../../shared/kit/QuantityStepper';
import { LiveRegion } from '../../../shared/kit/VisuallyHidden';
import { useServices } from '../../../shell/services';
import { AddToCartModify, AddToCartTrigger, KitAddToCart } from './addToCartVariants';
import { ReasonTooltip } from './ReasonTooltip';
import { type AddToCartProps, type CartButton, useCartButton } from './useCartButton';
import { WeightSelect } from './WeightSelect';
import './controls.css';
import { texts } from './texts';

/** Adds a product to the cart or the in-store list and shows its quantity there. */
export const AddToCart = observer(function AddToCart(props: AddToCartProps) {
  const { config } = useServices();
  const button = useCartButton(props);
  const { buttonType, isAddable, isInCart, productOptionsValidated, root, small } = button;
  // An unknown or missing `buttonType` finds no entry and falls through to the kit check. If that
  // is false as well, `Variant` is false and the choice below is made without it.
  const Variant = VARIANTS[buttonType ?? ''] ?? (hasKitButton(props, config.react.enableAddToCart) && KitAddToCart);
  // Only an explicit false blocks the control; undefined means that there is nothing to validate.
  // Any `buttonType` skips both conditions.
  const isShown = buttonType || (isAddable && productOptionsValidated !== false);
  return (
    <div ref={root} className={`add-to-cart ${isInCart ? 'in-cart' : ''}`} data-size={small ? 'small' : undefined}>
      {Variant ? <Variant {...button} /> : isShown ? <DefaultVariant {...button} /> : <UnavailableButton {...button} />}
    </div>
  );
});

/**
 * Declared after the component that uses it, which works because it is read during rendering, when
 * the module has been evaluated. The undefined in the type makes callers handle a missing key.
 */
const VARIANTS: Record<string, ComponentType<CartButton> | undefined> = {
  trigger: AddToCartTrigger,
  modify: AddToCartModify,
};

const hasKitButton = ({ product, useReact }: AddToCartProps, isEnabled: boolean) =>
  Boolean(useReact && isEnabled && product.product_config?.options);

const DefaultVariant = observer(function DefaultVariant(button: CartButton) {
  const { isInStock, isMobile, isProductCell, isRelatedProduct, product, type } = button;
  const { addtoCartButtonAdded, customize } = texts;
  // In a product cell or among related products there is no direct adding for this type; the
  // button leads to the details.
  if (type === 'custom' && (isProductCell || isRelatedProduct)) return <DetailsButton {...button} text={customize} />;
  if (type === 'prep_style' && isRelatedProduct) {
    const { aggregateQuantity, label, unit } = button;
    // Falsy parts are dropped before joining. With 2 in the cart, sold by weight in lb, this gives
    // "2 lb" and then the added text, which is left out on mobile. At 0 the label is shown
    // instead.
    const count = [aggregateQuantity, product.order_by_weight && unit, !isMobile && addtoCartButtonAdded];
    return <DetailsButton {...button} text={aggregateQuantity ? count.filter(Boolean).join(' ') : label} />;
  }
  // A custom product is counted in pieces even if it is sold by weight.
  const Control = product.order_by_weight && type !== 'custom' ? WeightControl : CountControl;
  return isInStock ? (
    <Control {...button} />
  ) : (
    <ReasonTooltip text={texts.outOfStockDescription}>
      <div className="cart-control">
        <Control {...button} />
      </div>
    </ReasonTooltip>
  );
});

/** Shown if the product is out of stock or a mandatory option is missing. */
const UnavailableButton = observer(function UnavailableButton({ isAddable, label, ...button }: CartButton) {
  const { outOfStock, outOfStockDescription } = texts;
  // `AddToCart` sends an addable product here only if its options failed validation. The button
  // keeps its usual label and is really disabled.
  if (isAddable)
    return (
      <Button {...getAppearance(button)} disabled>
        {label}
      </Button>
    );
  // `aria-disabled` leaves the button focusable, so keyboard users can reach the reason in the
  // tooltip. It has no click handler, so pressing it does nothing.
  return (
    <ReasonTooltip text={outOfStockDescription}>
      <Button {...getAppearance(button)} aria-disabled>
        {outOfStock}
      </Button>
    </ReasonTooltip>
  );
});

/** Button props that depend on where the button is shown. */
const getAppearance = ({ isProductCell, isRelatedProduct, small }: Partial<CartButton>) => ({
  fullWidth: true,
  size: small ? ('small' as const) : undefined,
  className: [small && 'small', !isProductCell && !isRelatedProduct && 'product-details'].filter(Boolean).join(' '),
});

/** Opens the product details, where the options are selected. */
const DetailsButton = observer(function DetailsButton({ text, ...button }: CartButton & { text: string }) {
  const { productDetailsModal } = useServices();
  // The name goes into the accessible label because the visible text is the same for many
  // products. The outline marks a product that is already in the cart.
  const { aggregateQuantity, location, name, product } = button;
  return (
    <Button
      {...getAppearance(button)}
      variant={aggregateQuantity ? 'outline' : 'filled'}
      aria-label={`${text} ${name}`}
      onClick={() => productDetailsModal.open(product.id, { location })}
    >
      {text}
    </Button>
  );
});

function CountControl(button: CartButton) {
  const { add, addButtonLabel, idSuffix, isInCart, label, notices, product, getClickProps, type } = button;
  // Each preparation style has its own button with the same product id.
  const getNoticeId = (change: string) => (type ? undefined : `add-to-cart-ada-${change}-${product.id}`);
  // The two live regions stay outside the switch between button and stepper. If they were replaced
  // along with it, the change that triggers the switch might not be announced.
  return (
    <>
      {isInCart ? (
        <Stepper {...button} />
      ) : (
        <Button
          {...getAppearance(button)}
          id={`add-to-cart-button-cart-service-add-item-${idSuffix}`}
          aria-label={addButtonLabel}
          {...getClickProps('product add')}
          onClick={add}
        >
          {label}
        </Button>
      )}
      {type !== 'custom' && (
        <>
          <span id={getNoticeId('increment')} className="visually-hidden" aria-live="polite">
            {notices.added}
          </span>
          <span id={getNoticeId('decrement')} className="visually-hidden" aria-live="polite">
            {notices.removed}
          </span>
        </>
      )}
    </>
  );
}

const Stepper = observer(function Stepper(button: CartButton) {
  const { decrement, hasReachedLimit, idSuffix, increment, isDropdown, isMobile, maxInCart, name, quantity, type } =
    button;
  const { lang } = useServices();
  const { addtoCartButtonAdded, limitPerOrder, max } = texts;
  // In a dropdown the limit is not marked here, so the plus button stays active there.
  const isFull = hasReachedLimit && !isDropdown;
  // With 5 in the cart and the limit reached, the text is 5, the added text and the maximum in
  // parentheses. Mobile drops the added text, and a dropdown shows just the 5.
  const text = [quantity, !isMobile && !isDropdown && addtoCartButtonAdded, isFull && type !== 'custom' && `(${max})`];
  const alreadyAdded = type ? '' : lang.templateAsString(texts.itemsAlreadyAdded, { quantity });
  // The click props are spread before `onClick`, so the handlers written here win over any handler
  // of the same name in them. At the limit the plus button has no handler at all, since
  // `aria-disabled` alone doesn't stop a click.
  return (
    <QuantityStepper small={button.small}>
      <StepButton
        icon="icon-minus"
        id={`add-to-cart-button-cart-service-update-item-quantity-decrement-${idSuffix}`}
        aria-label={`${texts.aria.removeItem} ${name}`}
        {...button.getClickProps('product decrement cart quantity', true)}
        onClick={decrement}
      />
      <span className="cart-quantity">{text.filter(Boolean).join(' ')}</span>
      <ReasonTooltip text={isFull ? lang.templateAsString(limitPerOrder, { limit: maxInCart }) : ''}>
        <StepButton
          icon="icon-plus"
          id={`add-to-cart-button-cart-service-update-item-quantity-increment-${idSuffix}`}
          // Not `disabled`: it has to keep the focus so that the reason is announced.
          aria-disabled={isFull}
          aria-label={`${texts.aria.addItem} ${name} ${alreadyAdded}`.trim()}
          {...button.getClickProps('product increment cart quantity')}
          onClick={isFull ? undefined : increment}
        />
      </ReasonTooltip>
    </QuantityStepper>
  );
});

const WeightControl = observer(function WeightControl(button: CartButton) {
  const { idSuffix, isDropdown, isInCart, isMobile, label, name, notices, quantity, unit } = button;
  // Unlike the stepper's text, this one includes the unit, for example "0.5 lb" followed by the
  // added text on wide screens.
  const text = [quantity, unit, !isMobile && !isDropdown && texts.addtoCartButtonAdded];
  // What is shown inside `WeightSelect` is only its face: it is hidden from screen readers, and
  // the button is taken out of the tab order, so that the weight isn't offered twice. The weight
  // is changed by choosing another one, and the delete button removes the whole amount at once.
  // One live region serves both notices, with the added one first.
  return (
    <div className={isInCart ? 'kit-stepper' : 'cart-control'} data-size={button.small ? 'small' : undefined}>
      {isInCart && (
        <StepButton
          icon="icon-delete"
          id={`add-to-cart-button-cart-service-remove-item-${idSuffix}`}
          aria-label={`${texts.remove} ${name}`}
          {...button.getClickProps('weighted product remove from cart')}
          onClick={button.removeAll}
        />
      )}
      <WeightSelect button={button}>
        {isInCart ? (
          <span className="cart-quantity" aria-hidden="true">
            {text.filter(Boolean).join(' ')} <FontIcon className="icon-caret-down" />
          </span>
        ) : (
          <Button {...getAppearance(button)} iconAfter="icon-caret-down" tabIndex={-1} aria-hidden="true">
            {label}
          </Button>
        )}
      </WeightSelect>
      <LiveRegion>{notices.added || notices.removed}</LiveRegion>
    </div>
  );
});
