import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { ariaDisabled } from '../../../../shared/kit/ariaDisabled';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { Notice } from '../../Notice';
import { texts } from '../texts';
import type { LineSelection } from './orderItems';

interface ReorderProps {
  selection: LineSelection;
  isInStore: boolean;
  onClick: () => void;
}

/** Adds the selected lines to the cart. */
export const ReorderButton = observer(function ReorderButton({ selection, isInStore, onClick }: ReorderProps) {
  const { cartService, lang, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  // Depends on order edit mode when the page was opened, not on the mode when the button is clicked.
  const [isTracked] = useState(!rootScope.modifyingOrder);
  const { addSelectedItems, toOrder, toShoppingCart, toShoppingList } = texts;
  const orderId = cartService.getCartOrder()?.id;
  const toCart = orderId ? lang.templateAsString(toOrder, { orderId: String(orderId) }) : toShoppingCart;
  return (
    <Button
      {...ariaDisabled(!selection.items.length)}
      {...(isTracked && click('account order add to cart button', 'click'))}
      onClick={onClick}
    >
      {addSelectedItems} {isInStore ? toShoppingList : toCart}
    </Button>
  );
});

export const ReorderNotice = observer(function ReorderNotice({ isInStore }: { isInStore: boolean }) {
  const { selectedItemsAdded, toOrderLC, toShoppingCartLC, toShoppingListLC } = texts;
  const { cartService, lang } = useServices();
  // The notice stays true if order edit mode ends while it is visible.
  const [orderId] = useState(() => cartService.getCartOrder()?.id);
  const toCart = orderId ? lang.templateAsString(toOrderLC, { orderId: String(orderId) }) : toShoppingCartLC;
  return (
    <Notice type="success">
      {selectedItemsAdded} {isInStore ? toShoppingListLC : toCart}
    </Notice>
  );
});
