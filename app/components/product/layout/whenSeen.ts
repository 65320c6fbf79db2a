type Seen = (element: Element) => void;

const waiting = new WeakMap<Element, Seen>();
let observer: IntersectionObserver | undefined;

/** Calls back once a tenth of the element is in the window, or at once in browsers that can't tell. */
export function whenSeen(element: Element, seen: Seen) {
  if (!('IntersectionObserver' in window)) return seen(element);
  observer ??= new IntersectionObserver(
    (entries) => {
      for (const { target, isIntersecting } of entries) {
        if (!isIntersecting) continue;
        observer?.unobserve(target);
        waiting.get(target)?.(target);
      }
    },
    { threshold: 0.1 },
  );
  waiting.set(element, seen);
  observer.observe(element);
  return () => observer?.unobserve(element);
}
