import { useEffect, useState } from 'react';
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { useServices } from '../../../../shell/services';
import type { LineSelection } from './orderItems';

export type ButtonPosition = 'top' | 'bottom';

/** Adds the selected lines to the cart. `added` is the position of the clicked button. */
export function useReorder(selection: LineSelection) {
  const { cartService, get } = useServices();
  const [added, setAdded] = useState<ButtonPosition>();
  // Registered as unsaved work, because a reload after a connection loss would select all lines again.
  useEffect(() => get(UnsavedWork).register(() => selection.isPartial), [get, selection]);

  async function loadList(position: ButtonPosition) {
    setAdded(undefined);
    await cartService.loadListToCart(selection.items);
    setAdded(position);
    selection.selectAll(false);
  }

  return { added, loadList: (position: ButtonPosition) => void loadList(position).catch(() => {}) };
}
