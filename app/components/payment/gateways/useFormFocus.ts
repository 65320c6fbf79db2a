import { type RefObject, useEffect, useRef } from 'react';
import { focusRegion } from '../../../shared/util/pageTools';

/**
 * Moves the focus to the new content after the focused button was removed: when the list and the form replace each
 * other, and when a card is deleted.
 */
export function useFormFocus(container: RefObject<HTMLElement | null>, isAdding: boolean, cardCount: number) {
  const previous = useRef({ isAdding, cardCount });
  useEffect(() => {
    const isCardDeleted = cardCount < previous.current.cardCount;
    const hasChanged = isAdding !== previous.current.isAdding || isCardDeleted;
    previous.current = { isAdding, cardCount };
    if (!hasChanged || document.activeElement !== document.body) return;
    const list = isCardDeleted ? '.credit-card input' : '.gateway-buttons button';
    focusRegion(container.current?.querySelector<HTMLElement>(isAdding ? 'h3' : list));
  }, [container, isAdding, cardCount]);
}
