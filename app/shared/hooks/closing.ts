import { type RefObject, useEffect } from 'react';

type SetOpen = (open: boolean) => void;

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
    const element = container.current as HTMLElement | null;
    if (!isOpen || !element) return;
    return listen(element, 'click', ({ target }) => {
      const match = target instanceof Element && target.closest(selector);
      if (match && match !== element && element.contains(match)) setOpen(false);
    });
  }, [isOpen, setOpen, container, selector]);
}

/** A click anywhere else closes what is open. */
export function useCloseOnOutsideClick(isOpen: boolean, setOpen: SetOpen, inside: RefObject<Element | null>) {
  useEffect(() => {
    if (!isOpen) return;
    return listen(document, 'click', ({ target }) => {
      if (inside.current && !inside.current.contains(target as Node)) setOpen(false);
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
