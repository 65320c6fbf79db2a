import { type FocusEvent, type KeyboardEvent, type RefObject, useEffect, useRef } from 'react';
import { useServices } from '../../shell/services';
import { CONTENT_VIEW_SELECTOR } from '../util/pageTools';

/** Given as `ref`: the button has the focus as soon as it is there. */
export const focusOnMount = (button: HTMLButtonElement | null) => button?.focus();

/**
 * Focuses the element when it shows and, with `keepObserving`, whenever `isWanted` turns true again. On iOS nothing is
 * focused: the keyboard would come up.
 */
export function useAutoFocus(element: RefObject<HTMLElement | null>, isWanted = true, keepObserving = false) {
  const { mobileService } = useServices();
  const isFirst = useRef(true);
  useEffect(() => {
    if (isWanted && (isFirst.current || keepObserving) && !mobileService.isIOS()) element.current?.focus();
    isFirst.current = false;
  }, [element, isWanted, keepObserving, mobileService]);
}

export function useFocusFirstInput(element: RefObject<HTMLElement | null>) {
  useEffect(() => element.current?.querySelector('input')?.focus(), [element]);
}

/**
 * Keeps the focus inside the element while it is on, and gives it back afterwards. It begins with the element's first
 * control, or with the one that the selector finds. Windows do all this by themselves.
 */
export function useTrapFocus(element: RefObject<HTMLElement | null>, isOn = true, first?: string) {
  const { utilService } = useServices();
  useEffect(() => {
    const region = element.current;
    if (!isOn || !region) return;
    const opener = document.activeElement;
    const start = first ? region.querySelector<HTMLElement>(first) : null;
    const release = utilService.trapFocusOn(region, !start);
    start?.focus();
    return () => {
      release();
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [element, isOn, first, utilService]);
}

/** Scrolls to the element when it shows. */
export function useScrollIntoView(element: RefObject<HTMLElement | null>, container = CONTENT_VIEW_SELECTOR) {
  const { utilService } = useServices();
  useEffect(() => utilService.scrollIntoView(element.current, container), [element, container, utilService]);
}

/** Props of a field or region that does something on Enter. */
export const onEnterKey = (run: (event: KeyboardEvent<HTMLElement>) => void) => ({
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Enter' && !event.nativeEvent.isComposing) run(event);
  },
});

/** Props of a field that is done with Enter. */
export const blurOnEnter = onEnterKey(({ currentTarget }) => currentTarget.blur());

/** Props of a region that tell when the Tab key leads into it, and out of it again. */
export function useTabFocus(enter: () => void, leave: () => void) {
  const isInside = useRef(false);
  return {
    onKeyUp({ key }: KeyboardEvent) {
      if (key !== 'Tab' || isInside.current) return;
      isInside.current = true;
      enter();
    },
    onBlur({ currentTarget, relatedTarget }: FocusEvent) {
      if (!isInside.current || currentTarget.contains(relatedTarget)) return;
      isInside.current = false;
      leave();
    },
  };
}
