/*
 * Connects the `AddItem` controls to the cart for one product. `useCartButton` supplies the
 * quantity and the cart actions, and `useConfiguredItems` tells whether the shopper has to choose
 * options first. From these the component derives the text, the limits and the icon, and it sends
 * each click to the action for counted or weighed products.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useServices } from '../../../shell/services';
import { texts } from '../../cart/controls/texts';
import { useCartButton } from '../../cart/controls/useCartButton';
import type { ProductCellProps } from '../cell/ProductCell';
import { useConfiguredItems } from '../cell/useConfiguredItems';
import { AddItem } from './AddItem';

/** The cart button of a tile. A separate component, so that a cart change doesn't re-render the whole tile. */
export const TileCart = observer(function TileCart({ product, location, locationValue, index }: ProductCellProps) {
  const { analytics, lang, productDetailsModal, rootScope } = useServices();
  const [isInteracting, setInteracting] = useState(false);
  const configured = useConfiguredItems(product);
  const { existingConfigurationCartItems: cartItems = [], existingConfigSingular } = configured ?? {};
  const button = useCartButton({ product, location, locationValue, index, existingConfigSingular });
  const { hasReachedLimit, name, quantity, type, unit, weights } = button;
  // Has to stay below the hooks, which React needs to run in the same order on every render.
  if (!button.isAddable) return null;

  const isWeighed = product.order_by_weight;
  // Both searches rely on ascending weights. With 1, 1.5 and 2 and a quantity of 1.5, the next
  // weight is 2 and the previous one 1.
  const nextWeight = weights.find(({ value }) => value > quantity)?.value;
  const previousWeight = weights.findLast(({ value }) => value < quantity)?.value;
  // True if the next decrement takes the product out of the cart, which shows the trash icon.
  const isLast = quantity > 0 && (isWeighed ? !previousWeight : quantity === 1);
  const requiresChoice = type === 'custom' || configured?.showAllOptions || cartItems.length > 1;
  // With several configurations one quantity isn't enough, so the total of all of them is shown.
  const count = requiresChoice ? configured?.aggregateQuantityCount : quantity;
  // A weight of 1.5 with the unit "lb" gives "1.5 lb", a count of 2 gives "2", and 0 gives an
  // empty text, which `AddItem` replaces with a plus icon.
  const quantityText = count ? [count, isWeighed && unit].filter(Boolean).join(' ') : '';

  const logClick = (control: string) =>
    rootScope.modifyingOrder || analytics.logEvent(`add to cart ${control} button`, 'click');

  function increment() {
    logClick(quantity ? 'product increment cart quantity' : 'product add');
    // From a quantity of 0 this selects the smallest weight. At the largest one it selects the
    // current weight again.
    if (isWeighed) button.selectWeight(nextWeight ?? quantity);
    else if (quantity) button.increment();
    else button.add();
  }

  function decrement() {
    logClick('product decrement cart quantity');
    if (!isWeighed) button.decrement();
    else if (previousWeight) button.selectWeight(previousWeight);
    else button.removeAll();
  }

  /** Opening the controls also adds the first item. */
  function handleInteraction(isOpening: boolean) {
    // Returns before `setInteracting`, so the controls stay closed and nothing is added to the
    // cart from here.
    if (isOpening && requiresChoice) return productDetailsModal.open(product.id, { location });
    // Reopening the controls for a product that is in the cart leaves its quantity alone.
    if (isOpening && !quantity) increment();
    setInteracting(isOpening);
  }

  const addLabel = requiresChoice ? `${texts.customize} ${name}` : button.addButtonLabel;
  return (
    <div ref={button.root}>
      <AddItem
        isInteracting={isInteracting}
        setInteracting={handleInteraction}
        accessibleLabel={quantityText ? `${quantityText} ${texts.addtoCartButtonAdded}, ${name}` : addLabel}
        quantityText={quantityText}
        ariaValue={texts.quantity}
        allowIncrement={!hasReachedLimit && (!isWeighed || nextWeight !== undefined)}
        allowDecrement={quantity > 0}
        ariaIncrement={`${texts.aria.addItem} ${name}`}
        ariaDecrement={`${texts.aria.removeItem} ${name}`}
        decrementType={isLast ? 'trash' : 'subtract'}
        onIncrement={increment}
        onDecrement={decrement}
        disclaimer={
          hasReachedLimit ? lang.templateAsString(texts.limitPerOrder, { limit: button.maxInCart }) : undefined
        }
      />
    </div>
  );
});
