import {
  type FocusEvent,
  type MouseEvent,
  type PointerEvent,
  type RefObject,
  useEffect,
  useRef,
  useState,
} from 'react';
import { type Services, useServices } from '../../../shell/services';

type PanelRef = RefObject<HTMLElement | null>;

/** True while the flag is set and for some time after, so that what closes can be seen going. */
export function useDelayedFalse(isSet: boolean, milliseconds: number) {
  const [stays, setStays] = useState(isSet);
  if (isSet && !stays) setStays(true);
  useEffect(() => {
    if (isSet || !stays) return;
    const timer = setTimeout(() => setStays(false), milliseconds);
    return () => clearTimeout(timer);
  }, [isSet, stays, milliseconds]);
  return isSet || stays;
}

export function usePageClass(name: string, isSet: boolean, element = document.body) {
  useEffect(() => {
    element.classList.toggle(name, isSet);
    return () => element.classList.remove(name);
  }, [name, isSet, element]);
}

/** True for a moment after each product that is added. */
export function useBump(milliseconds: number) {
  const { rootScope } = useServices();
  const [isBumped, setBumped] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    const stop = rootScope.on('cartService', (...[event]) => {
      if (event !== 'add') return;
      setBumped(true);
      clearTimeout(timer.current);
      timer.current = setTimeout(() => setBumped(false), milliseconds);
    });
    return () => {
      stop();
      clearTimeout(timer.current);
    };
  }, [rootScope, milliseconds]);
  return isBumped;
}

/**
 * A panel that always shows a little of itself comes out under the mouse, at a touch, and when the keyboard leads into it.
 * Its title opens and closes it by itself.
 */
export function getOpenHandlers({ modals, sideCartService }: Services, panel: PanelRef) {
  function close() {
    if (modals.dialogs.length) return;
    panel.current?.querySelector('.side-cart-content')?.scrollTo(0, 0);
    sideCartService.closeSideCart();
  }
  return {
    onPointerEnter: ({ pointerType }: PointerEvent) => pointerType === 'mouse' && sideCartService.openSideCart(),
    onPointerLeave: ({ pointerType }: PointerEvent) =>
      pointerType === 'mouse' && !panel.current?.querySelector('select:focus') && close(),
    onFocus: ({ target }: FocusEvent) => target.matches(':focus-visible') && sideCartService.openSideCart(),
    onClick: ({ target }: MouseEvent) => (target as Element).closest('.title') || sideCartService.openSideCart(),
    onBlur: ({ relatedTarget }: FocusEvent) => {
      if (relatedTarget && !panel.current?.contains(relatedTarget as Node)) close();
    },
  };
}
