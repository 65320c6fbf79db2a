type VisibleCallback = (element: Element) => void;

const callbacks = new WeakMap<Element, VisibleCallback>();
let observer: IntersectionObserver | undefined;

/** Calls back once a tenth of the element is visible, or immediately without `IntersectionObserver` support. */
export function onceVisible(element: Element, callback: VisibleCallback) {
  if (!('IntersectionObserver' in window)) return callback(element);
  observer ??= new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) {
        if (!isIntersecting) continue;
        observer?.unobserve(target);
        callbacks.get(target)?.(target);
      }
    },
    { threshold: 0.1 },
  );
  callbacks.set(element, callback);
  observer.observe(element);
  return () => observer?.unobserve(element);
}
