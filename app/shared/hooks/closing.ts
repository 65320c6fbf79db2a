import { type RefObject, useEffect, useEffectEvent } from 'react';
import { HistoryEntries } from '../../shell/historyEntries';
import { useServices } from '../../shell/services';

type SetOpen = (open: boolean) => void;

/** Back closes what lies over the page. A `setOpen` that keeps it open answers false. */
export function useCloseOnBack(isOpen: boolean, setOpen: (open: boolean) => unknown) {
  const { get } = useServices();
  const close = useEffectEvent(() => setOpen(false));
  useEffect(() => (isOpen ? get(HistoryEntries).addLayer(() => close()) : undefined), [isOpen, get]);
}

/** Escape closes what is open. */
export function useCloseOnEscape(isOpen: boolean, setOpen: SetOpen) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'keydown', (event) => event.key === 'Escape' && setOpen(false));
  }, [isOpen, setOpen]);
}

/** A click on an element of the container that matches the selector closes it, such as one on a link of a menu. */
export function useCloseOnInnerClick(
  isOpen: boolean,
  setOpen: SetOpen,
  container: RefObject<Element | null>,
  selector: string,
) {
  useEffect(() => {
    if (!isOpen) return;
    // Heard last: a link that has gone by then would be followed by the browser, which loads the shop anew.
    return listen(document, 'click', (event) => {
      const path = event.composedPath();
      const inside = path.slice(0, Math.max(0, path.indexOf(container.current as Element)));
      if (inside.some((one) => one instanceof Element && one.matches(selector))) setOpen(false);
    });
  }, [isOpen, setOpen, container, selector]);
}

/** A click anywhere else closes what is open. */
export function useCloseOnOutsideClick(isOpen: boolean, setOpen: SetOpen, inside: RefObject<Element | null>) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'click', (event) => {
      // What was pressed may be gone from the page by now; its path still holds all that it stood in.
      if (inside.current && !event.composedPath().includes(inside.current)) setOpen(false);
    });
  }, [isOpen, setOpen, inside]);
}

/** What is open closes when the focus goes on to something beside it. */
export function useCloseOnFocusLeave(isOpen: boolean, setOpen: SetOpen, inside: RefObject<Element | null>) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'focusin', ({ target }) => {
      if (!inside.current?.contains(target as Node)) setOpen(false);
    });
  }, [isOpen, setOpen, inside]);
}

function listen<Name extends keyof HTMLElementEventMap>(
  target: Document | HTMLElement,
  name: Name,
  listener: (event: HTMLElementEventMap[Name]) => void,
) {
  target.addEventListener(name, listener as EventListener);
  return () => target.removeEventListener(name, listener as EventListener);
}
