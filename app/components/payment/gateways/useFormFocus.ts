import { type RefObject, useEffect, useRef } from 'react';
import { focusRegion } from '../../../shared/util/pageTools';

/** The button that was pressed goes with the list or the form: the shopper goes on in what takes its place. */
export function useFormFocus(container: RefObject<HTMLElement | null>, isAdding: boolean) {
  const before = useRef(isAdding);
  useEffect(() => {
    const hasChanged = before.current !== isAdding;
    before.current = isAdding;
    if (!hasChanged || document.activeElement !== document.body) return;
    focusRegion(container.current?.querySelector<HTMLElement>(isAdding ? 'h3' : '.gateway-buttons button'));
  }, [container, isAdding]);
}
