/*
 * Draws three alternative add-to-cart controls from the `CartButton` object that `useCartButton`
 * builds, so quantity, labels and notices arrive ready-made and the components hold no state of
 * their own. The tile trigger and the overlay controls change the cart through the methods of
 * `button`. The kit's variant sends adding and removing to `AddToCartService` instead and uses
 * `button` just for selecting a weight.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import { QuantityStepper, StepButton } from '../../../shared/kit/QuantityStepper';
import { Select } from '../../../shared/kit/Select';
import type { IntentIcons } from '../../../shell/config/builtin/catalog';
import { useServices } from '../../../shell/services';
import { AddToCartButton } from './AddToCartButton';
import { AddToCartService } from './addToCartService';
import { getSelectedWeight } from './orderWeightOptions';
import { texts } from './texts';
import type { CartButton } from './useCartButton';
import { WeightSelect } from './WeightSelect';

// Variants that the default configuration doesn't use.

/** Small button on a product tile. The first click adds one piece; further clicks only call `triggerCallback`. */
export const AddToCartTrigger = observer(function AddToCartTrigger(button: CartButton) {
  const {
    idSuffix,
    isAddable,
    isInCart,
    name,
    notices,
    openControlsId,
    product,
    quantity,
    triggerCallback,
    type,
    unit,
  } = button;
  // `type` is set when the product has options. Such products get no trigger, because one click
  // can't choose the options.
  if (!isAddable || type) return null;
  const isCounted = !product.order_by_weight;
  // The button stays round while its content is an icon or one digit: 9 pieces are round, 10
  // aren't, and a weight such as "1.5 lb" never is.
  const commonProps = {
    className: 'cart-trigger',
    size: 'small',
    round: !isInCart || (isCounted && quantity <= 9),
    'aria-expanded': Boolean(openControlsId),
    'aria-controls': openControlsId,
  } as const;

  // The cart change starts before the callback runs, so what the callback opens comes after the
  // first piece was requested.
  function addFirst() {
    button.add();
    triggerCallback?.();
  }

  // The live region stands outside the condition and stays mounted while the plus button is
  // replaced by the quantity. `add` fills it through `notices.added`.
  return (
    <>
      {isInCart ? (
        <Button {...commonProps} aria-label={`${texts.aria.addItem} ${name}`} onClick={triggerCallback}>
          {isCounted ? quantity : `${quantity} ${unit}`}
        </Button>
      ) : (
        <Button
          {...commonProps}
          id={`add-to-cart-button-cart-service-add-${isCounted ? 'item' : 'weight'}-${idSuffix}`}
          iconBefore="icon-plus"
          aria-label={button.addButtonLabel}
          {...(isCounted && button.getClickProps('product add'))}
          onClick={isCounted ? addFirst : triggerCallback}
        />
      )}
      <span id={`add-to-cart-ada-increment-${product.id}`} className="visually-hidden" aria-live="polite">
        {notices.added}
      </span>
    </>
  );
});

/** Quantity controls for the overlay of a tile. */
export const AddToCartModify = observer(function AddToCartModify(button: CartButton) {
  const { isInStoreList, name, product, quantity, removeCallback } = button;
  const isCounted = !product.order_by_weight;

  /** Removes one piece, or the entire weight. */
  function remove() {
    if (isCounted) button.decrement();
    else button.removeAll();
    // `quantity` is still the value from the last render, before the click: at 1 this was the last
    // piece and the callback runs, at 2 a piece remains and it doesn't.
    if (!isCounted || quantity <= 1) removeCallback?.();
  }

  // `onClick` follows the spread click props, so it wins if they contain a handler too.
  // `button.increment` can be passed directly because it uses neither `this` nor arguments.
  return (
    <QuantityStepper small={button.small}>
      <StepButton
        icon={isCounted && quantity > 1 ? 'icon-minus' : 'icon-delete'}
        id={`add-to-cart-modify-remove-button-${product.id}`}
        disabled={!isCounted && !quantity}
        aria-label={`${texts.aria.removeItem} ${name}`}
        {...button.getClickProps('product decrement cart quantity')}
        onClick={remove}
      />
      {isCounted ? (
        <>
          <span className="cart-quantity">{quantity}</span>
          <StepButton
            icon={isInStoreList ? 'icon-list' : 'icon-cart'}
            id={`add-to-cart-modify-add-button-${product.id}`}
            aria-label={`${texts.aria.addItem} ${name}`}
            {...button.getClickProps('product increment cart quantity')}
            onClick={button.increment}
          />
        </>
      ) : (
        <WeightSelect button={button}>
          <span className="cart-quantity" aria-hidden="true">
            {quantity} <FontIcon className="icon-caret-down" />
          </span>
        </WeightSelect>
      )}
    </QuantityStepper>
  );
});

/** The kit's button, with icons and variant from the configuration. */
export const KitAddToCart = observer(function KitAddToCart(button: CartButton) {
  // `position` takes the remaining fields of `button`, among them `configuration`, `location`,
  // `index` and `isModal`, and carries them into the service calls below.
  const { isInStoreList, isInCart, isMobile, name, product, quantity, root, weights, ...position } = button;
  const { auth, config, get } = useServices();
  const addToCartService = get(AddToCartService);
  const { addIcon, iconAfter, iconBefore, variant } = config.reactProps.addToCart;
  const { addToCartButtonLabel, addToListButtonLabel, selectWeight } = texts;
  const intent = auth.getContext().intent as keyof IntentIcons | null;
  const isWeighed = product.order_by_weight;
  const content = addToCartService.formatQuantity(product, quantity);
  // A function, because `root.current` is null during the first render and has to be read at the
  // time of the click.
  const step = () => ({ ...position, element: root.current, product, quantity });
  // On a phone the kit's button gets no `items`, and the separate select offers the weights
  // instead. A quantity that isn't an option selects the placeholder there.
  return (
    <>
      <AddToCartButton
        name={name}
        variant={variant as 'filled'}
        addIcon={isWeighed ? addIcon.order_by_weight : addIcon.order_by_each}
        labelButtonProps={{
          iconBefore: (intent && iconBefore[intent]) ?? 'icon-cart',
          iconAfter: (intent && iconAfter[intent]) ?? null,
        }}
        placeholder={isInStoreList ? addToListButtonLabel : addToCartButtonLabel}
        active={isInCart}
        showRemove={Boolean(isWeighed ? content : quantity)}
        items={isMobile ? [] : weights}
        styles={button.reactStyles}
        color={button.color}
        onAdd={() => addToCartService.onAdd(step())}
        onRemove={() => addToCartService.onRemove(step())}
        onDropDownSelect={(event) => button.selectWeight(Number(event.target.value))}
      >
        {content}
      </AddToCartButton>
      {isMobile && isWeighed && (
        <Select
          label={`${texts.aria.updateWeight} ${name}`}
          hideLabel
          options={weights}
          placeholder={selectWeight}
          value={getSelectedWeight(weights, quantity)}
          onChange={(event) => button.selectWeight(Number(event.target.value))}
        />
      )}
    </>
  );
});
