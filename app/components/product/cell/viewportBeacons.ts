import type { StoreProduct } from '../../../shared/records/product';

/** `threshold`: visible fraction of the cell; `delay`: in milliseconds, until the beacon is sent. */
const BEACONS = [
  { name: 'on1pxViewportBeacon', threshold: 0, delay: 0 },
  { name: 'onViewportBeacon', threshold: 0.5, delay: 1000 },
] as const;

/** Sends each viewport beacon of a sponsored product once. Returns a cleanup function. */
export function observeBeacons(cell: Element, product: StoreProduct, getBeacon: (url: string) => unknown) {
  if (!('IntersectionObserver' in window)) return undefined;
  const cleanups = BEACONS.map(({ name, threshold, delay }) => {
    const url = product[name];
    if (!url) return undefined;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const observer = new IntersectionObserver(
      (entries) => {
        const { isIntersecting, intersectionRatio = 0 } = entries.at(-1) ?? {};
        clearTimeout(timer);
        if (!isIntersecting || intersectionRatio < threshold) return;
        timer = setTimeout(() => {
          observer.disconnect();
          getBeacon(url);
        }, delay);
      },
      { threshold },
    );
    observer.observe(cell);
    return () => {
      clearTimeout(timer);
      observer.disconnect();
    };
  });
  return () => {
    for (const cleanup of cleanups) cleanup?.();
  };
}
