import { useCallback, useSyncExternalStore } from 'react';

/** The widths from which larger layouts apply. Stylesheets write them out. */
export const BREAKPOINTS = { small: '(width >= 600px)', medium: '(width >= 960px)' };

/** Whether the window is as the query says, such as `BREAKPOINTS.small`. Phone or desktop is `mobileService`'s. */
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
