import { type RefObject, useEffect, useRef } from 'react';
import { focusRegion } from '../../../shared/util/pageTools';

/** The clicked button is removed when the list and the form replace each other. Moves the focus to the new content. */
export function useFormFocus(container: RefObject<HTMLElement | null>, isAdding: boolean) {
  const before = useRef(isAdding);
  useEffect(() => {
    const hasChanged = before.current !== isAdding;
    before.current = isAdding;
    if (!hasChanged || document.activeElement !== document.body) return;
    focusRegion(container.current?.querySelector<HTMLElement>(isAdding ? 'h3' : '.gateway-buttons button'));
  }, [container, isAdding]);
}
