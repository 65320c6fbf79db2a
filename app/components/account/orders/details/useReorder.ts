import { useEffect, useState } from 'react';
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { useServices } from '../../../../shell/services';
import type { LineSelection } from './orderLines';

export type ButtonPosition = 'top' | 'bottom';

/** Puts the selection lines into the cart again, and knows at which button it happened. */
export function useReorder(selection: LineSelection) {
  const { get, list } = useServices();
  const [added, setAdded] = useState<ButtonPosition>();
  // A page that comes back from a lost connection would choose those again that were left out.
  useEffect(() => get(UnsavedWork).register(() => selection.isPartial), [get, selection]);

  async function loadList(place: ButtonPosition) {
    setAdded(undefined);
    await list.loadListToCart(selection.items);
    setAdded(place);
    selection.selectAll(false);
  }

  return { added, loadList: (place: ButtonPosition) => void loadList(place).catch(() => {}) };
}
