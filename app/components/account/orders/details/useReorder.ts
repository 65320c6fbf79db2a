import { useState } from 'react';
import { useServices } from '../../../../shell/services';
import type { ChosenLines } from './orderLines';

export type Place = 'top' | 'bottom';

/** Puts the chosen lines into the cart again, and knows at which button it happened. */
export function useReorder(chosen: ChosenLines) {
  const { list } = useServices();
  const [added, setAdded] = useState<Place>();

  async function loadList(place: Place) {
    setAdded(undefined);
    await list.loadListToCart(chosen.items);
    setAdded(place);
    chosen.selectAll(false);
  }

  return { added, loadList: (place: Place) => void loadList(place).catch(() => {}) };
}
