import { type RefObject, useEffect } from 'react';

/** What is open closes when the focus goes on to something beside it. */
export function useCloseWhenLeft(isOpen: boolean, setOpen: (open: boolean) => void, inside: RefObject<Element | null>) {
  useEffect(() => {
    if (!isOpen) return;
    const follow = ({ target }: FocusEvent) => {
      if (!inside.current?.contains(target as Node)) setOpen(false);
    };
    document.addEventListener('focusin', follow);
    return () => document.removeEventListener('focusin', follow);
  }, [isOpen, setOpen, inside]);
}
