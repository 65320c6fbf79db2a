import { type RefObject, useEffect, useEffectEvent } from 'react';
import { HistoryEntries } from '../../shell/historyEntries';
import { useServices } from '../../shell/services';

type SetOpen = (open: boolean) => void;

/** Closes a layer with the browser's Back. `setOpen` returns false if the layer stays open. */
export function useCloseOnBack(isOpen: boolean, setOpen: (open: boolean) => unknown) {
  const { get } = useServices();
  const close = useEffectEvent(() => setOpen(false));
  useEffect(() => (isOpen ? get(HistoryEntries).addLayer(() => close()) : undefined), [isOpen, get]);
}

export function useCloseOnEscape(isOpen: boolean, setOpen: SetOpen) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'keydown', (event) => event.key === 'Escape' && setOpen(false));
  }, [isOpen, setOpen]);
}

/** Closes on clicks on matching elements in the container, for example links of a menu. */
export function useCloseOnInnerClick(
  isOpen: boolean,
  setOpen: SetOpen,
  container: RefObject<Element | null>,
  selector: string,
) {
  useEffect(() => {
    if (!isOpen) return;
    // Bubbles to the document last: if the link were removed before its own handler runs, the browser would follow it
    // and reload the shop.
    return listen(document, 'click', (event) => {
      const path = event.composedPath();
      const elementsInside = path.slice(0, Math.max(0, path.indexOf(container.current as Element)));
      if (elementsInside.some((element) => element instanceof Element && element.matches(selector))) setOpen(false);
    });
  }, [isOpen, setOpen, container, selector]);
}

export function useCloseOnOutsideClick(isOpen: boolean, setOpen: SetOpen, inside: RefObject<Element | null>) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'click', (event) => {
      // The clicked element may already be removed; `composedPath` still contains its former ancestors.
      if (inside.current && !event.composedPath().includes(inside.current)) setOpen(false);
    });
  }, [isOpen, setOpen, inside]);
}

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
