import { useEffect, useRef, useState } from 'react';
import { ApiFailure } from '../../../../platform/http/apiFailure';
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { useServices } from '../../../../shell/services';
import type { ChosenLines } from './orderLines';

export type Place = 'top' | 'bottom';

/** Puts the chosen lines into the cart again, and knows at which button it happened. */
export function useReorder(chosen: ChosenLines) {
  const { get, list } = useServices();
  const [added, setAdded] = useState<Place>();
  const isAdding = useRef(false);
  // Who comes back to this page from the one for a lost connection would add everything once more.
  useEffect(() => get(UnsavedWork).hold(() => isAdding.current), [get]);

  async function loadList(place: Place) {
    setAdded(undefined);
    isAdding.current = true;
    try {
      await list.loadListToCart(chosen.items);
    } catch (failure) {
      // What got lost on its way waits in the cart.
      if (!(failure instanceof ApiFailure) || failure.status) throw failure;
    } finally {
      isAdding.current = false;
    }
    setAdded(place);
    chosen.selectAll(false);
  }

  return { added, loadList: (place: Place) => void loadList(place).catch(() => {}) };
}
