import { useCallback, useSyncExternalStore } from 'react';

/** Minimum widths of larger layouts. CSS files repeat the values. */
export const BREAKPOINTS = { small: '(width >= 600px)', medium: '(width >= 960px)' };

/** True while the media query matches. Use `mobileService` to distinguish phones from desktops. */
export function useMediaQuery(query: string) {
  const subscribe = useCallback(
    (changed: () => void) => {
      const list = window.matchMedia?.(query);
      list?.addEventListener('change', changed);
      return () => list?.removeEventListener('change', changed);
    },
    [query],
  );
  return useSyncExternalStore(subscribe, () => Boolean(window.matchMedia?.(query).matches));
}
