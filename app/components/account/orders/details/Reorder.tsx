import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { Notice } from '../../Notice';
import { texts } from '../texts';
import type { ChosenLines } from './orderLines';

interface ReorderProps {
  chosen: ChosenLines;
  isForStore: boolean;
  onPress: () => void;
}

/** Puts the chosen lines into the cart again. */
export const ReorderButton = observer(function ReorderButton({ chosen, isForStore, onPress }: ReorderProps) {
  const { rootScope } = useServices();
  const { click } = useAnalyticsProps();
  const [isTold] = useState(!rootScope.modifyingOrder);
  const { addSelectedItems, toShoppingCart, toShoppingList } = texts;
  return (
    <Button
      disabled={!chosen.items.length}
      {...(isTold && click('account order add to cart button', 'click'))}
      onClick={onPress}
    >
      {addSelectedItems} {isForStore ? toShoppingList : toShoppingCart}
    </Button>
  );
});

export const ReorderNotice = observer(function ReorderNotice({ isForStore }: { isForStore: boolean }) {
  const { selectedItemsAdded, toShoppingCartLC, toShoppingListLC } = texts;
  return (
    <Notice type="success">
      {selectedItemsAdded} {isForStore ? toShoppingListLC : toShoppingCartLC}
    </Notice>
  );
});
