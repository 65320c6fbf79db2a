import { useEffect, useState } from 'react';
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { useServices } from '../../../../shell/services';
import type { ChosenLines } from './orderLines';

export type Place = 'top' | 'bottom';

/** Puts the chosen lines into the cart again, and knows at which button it happened. */
export function useReorder(chosen: ChosenLines) {
  const { get, list } = useServices();
  const [added, setAdded] = useState<Place>();
  // A page that comes back from a lost connection would choose those again that were left out.
  useEffect(() => get(UnsavedWork).register(() => chosen.isPartial), [get, chosen]);

  async function loadList(place: Place) {
    setAdded(undefined);
    await list.loadListToCart(chosen.items);
    setAdded(place);
    chosen.selectAll(false);
  }

  return { added, loadList: (place: Place) => void loadList(place).catch(() => {}) };
}
