import { type KeyboardEvent, type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useServices } from '../../shell/services';
import { trapFocusOn } from '../util/focusTrap';
import { focusContent } from '../util/pageTools';

/** Callback ref that focuses an element on mount. */
export const focusOnMount = (element: HTMLElement | null) => element?.focus();

/** Focuses the element on mount if `isWanted` is set. Not on iOS, where the keyboard would open. */
export function useAutoFocus(element: RefObject<HTMLElement | null>, isWanted: boolean) {
  const { mobileService } = useServices();
  const focus = useEffectEvent(() => isWanted && !mobileService.isIOS() && element.current?.focus());
  useEffect(() => void focus(), []);
}

/** Focuses the page heading when the page changes its mode, because the clicked button is removed. */
export function useHeadingFocus(mode: unknown) {
  const previous = useRef(mode);
  useEffect(() => {
    if (previous.current === mode) return;
    previous.current = mode;
    focusContent({ preventScroll: true });
  }, [mode]);
}

/**
 * Traps the focus while `isOn` is set and restores it afterwards. Starts with the element that `first` selects, or with
 * the first control. Dialogs of `modals` do this themselves.
 */
export function useTrapFocus(element: RefObject<HTMLElement | null>, isOn = true, first?: string) {
  useEffect(() => {
    const container = element.current;
    if (!isOn || !container) return;
    const opener = document.activeElement;
    const start = first ? container.querySelector<HTMLElement>(first) : null;
    const release = trapFocusOn(container, !start);
    start?.focus();
    return () => {
      release();
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
    };
  }, [element, isOn, first]);
}

/** Props with a handler for the Enter key. Ignores Enter during IME composition. */
export const onEnterKey = (run: (event: KeyboardEvent<HTMLElement>) => void) => ({
  onKeyDown: (event: KeyboardEvent<HTMLElement>) => {
    if (event.key === 'Enter' && !event.nativeEvent.isComposing) run(event);
  },
});

/** Props of a field that loses the focus on Enter. */
export const blurOnEnter = onEnterKey(({ currentTarget }) => currentTarget.blur());
