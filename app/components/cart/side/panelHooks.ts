/*
 * Provides the timing and the event handling around the side cart panel. The hooks tie timers, a
 * class name and a subscription to the life of a component and undo them on unmount.
 * `getOpenHandlers` keeps no state and turns DOM events into calls that open or close the cart.
 */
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

/** Returns the flag, but turns false only after a delay, so that the closing animation is visible. */
export function useDelayedFalse(isSet: boolean, milliseconds: number) {
  const [isDelayed, setDelayed] = useState(isSet);
  // Remembers that the flag was set, so that `isDelayed` is still true when `isSet` turns false
  // and the timer below can start. The condition keeps this update during rendering from looping.
  if (isSet && !isDelayed) setDelayed(true);
  useEffect(() => {
    if (isSet || !isDelayed) return;
    const timer = setTimeout(() => setDelayed(false), milliseconds);
    // If the flag is set again before the delay ends, this cancels the pending change to false.
    return () => clearTimeout(timer);
  }, [isSet, isDelayed, milliseconds]);
  return isSet || isDelayed;
}

export function usePageClass(name: string, isSet: boolean, element = document.body) {
  useEffect(() => {
    element.classList.toggle(name, isSet);
    return () => element.classList.remove(name);
  }, [name, isSet, element]);
}

/** True for the given time after each added product. */
export function useBump(milliseconds: number) {
  const { rootScope } = useServices();
  const [isBumped, setBumped] = useState(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => {
    const stop = rootScope.on('cartService', (...[event]) => {
      if (event !== 'add') return;
      setBumped(true);
      // A further product restarts the time: with 500 milliseconds, additions at 0 and 300 end the
      // bump at 800.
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
 * Event handlers of the permanent panel: opens it on hover, touch and keyboard focus. The title has its own click
 * handler.
 */
export function getOpenHandlers({ modals, sideCartService }: Services, panel: PanelRef) {
  function close() {
    // While a dialog is open the cart stays open, even if the pointer or the focus leaves the
    // panel.
    if (modals.dialogs.length) return;
    panel.current?.querySelector('.side-cart-content')?.scrollTo(0, 0);
    sideCartService.closeSideCart();
  }
  return {
    // Touch fires pointer events as well, including a leave when the finger is lifted, so only the
    // mouse counts here. Touch opens the panel through the click.
    onPointerEnter: ({ pointerType }: PointerEvent) => pointerType === 'mouse' && sideCartService.openSideCart(),
    // A focused `select` keeps the panel open, because its list of options can reach beyond the
    // panel's edge.
    onPointerLeave: ({ pointerType }: PointerEvent) =>
      pointerType === 'mouse' && !panel.current?.querySelector('select:focus') && close(),
    onFocus: ({ target }: FocusEvent) => target.matches(':focus-visible') && sideCartService.openSideCart(),
    onClick: ({ target }: MouseEvent) => (target as Element).closest('.title') || sideCartService.openSideCart(),
    onBlur: ({ relatedTarget }: FocusEvent) => {
      // `relatedTarget` is null when no element of the page takes the focus, for example when the
      // window loses it. The panel stays open then.
      if (relatedTarget && !panel.current?.contains(relatedTarget as Node)) close();
    },
  };
}
