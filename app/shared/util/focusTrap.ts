const FOCUSABLE =
  '[href], button:not(:disabled), input:not(:disabled), select:not(:disabled), textarea:not(:disabled), [tabindex]:not([tabindex="-1"])';

export const getFocusableElements = (element: Element) => [...element.querySelectorAll<HTMLElement>(FOCUSABLE)];

/** Focuses the focusable descendant at the index; default: the last one. */
export function focusWithin(element: Element, index = -1) {
  getFocusableElements(element).at(index)?.focus();
}

/**
 * Keeps the Tab key inside the element and hides the rest of the page from assistive technology. Returns a function
 * that undoes it. With `keepsWidgets`, elements that other services add to the document, such as a chat, stay reachable.
 */
export function trapFocusOn(element: HTMLElement, focusFirst = false, keepsWidgets = false): () => void {
  // Widgets are often added later, after a delay.
  const findWidgets = () => (keepsWidgets ? getWidgets(element) : []);
  if (focusFirst) getFocusableElements(element).find(isVisible)?.focus();

  function wrapFocus(event: KeyboardEvent) {
    if (event.key !== 'Tab') return;
    const controls = getFocusableElements(element).filter((control) => control.tabIndex !== -1 && isVisible(control));
    const [edge, next] = event.shiftKey ? [controls[0], controls.at(-1)] : [controls.at(-1), controls[0]];
    // A click on text in the element focuses the element itself, which precedes its controls.
    const isAtEnd = event.target === edge || (event.shiftKey && event.target === element);
    if (!isAtEnd || findWidgets().some(isVisible)) return;
    next?.focus();
    event.preventDefault();
    event.stopPropagation();
  }
  element.addEventListener('keydown', wrapFocus);
  const widgets = findWidgets();
  const hidden = getElementsOutside(element).filter((other) => !widgets.includes(other));
  for (const other of hidden) hide(other);

  return () => {
    element.removeEventListener('keydown', wrapFocus);
    for (const other of hidden) show(other);
  };
}

/** Number of traps that hide an element, and its original `aria-hidden`. Traps can end in any order. */
const hiddenElements = new WeakMap<Element, { traps: number; before: string | null }>();

function hide(element: Element) {
  const { traps, before } = hiddenElements.get(element) ?? { traps: 0, before: element.getAttribute('aria-hidden') };
  hiddenElements.set(element, { traps: traps + 1, before });
  element.setAttribute('aria-hidden', 'true');
}

function show(element: Element) {
  const { traps = 0, before } = hiddenElements.get(element) ?? {};
  if (traps > 1) {
    hiddenElements.set(element, { traps: traps - 1, before: before ?? null });
    return;
  }
  hiddenElements.delete(element);
  if (before) element.setAttribute('aria-hidden', before);
  else element.removeAttribute('aria-hidden');
}

/** Collapsed elements can't be focused. */
const isVisible = (element: Element) => element.checkVisibility?.({ visibilityProperty: true }) !== false;

/** Live regions have no controls. Dialogs must stay accessible even if they are rendered before the trap's element. */
const staysAccessible = (element: Element) =>
  element.matches('[aria-live]') || Boolean(element.querySelector(':scope > [aria-modal]'));

/** Returns the top-level elements of the document beside the storefront. */
const getWidgets = (element: Element) =>
  [...document.body.children].filter((child) => !child.contains(element) && !/SCRIPT|STYLE/.test(child.tagName));

/** Returns the topmost elements that neither contain the element nor are inside of it. */
function getElementsOutside(element: Element): Element[] {
  const parent = element.parentElement;
  if (!parent || element === document.body) return [];
  const siblings = [...parent.children].filter(
    (child) => child !== element && child.tagName !== 'SCRIPT' && !staysAccessible(child),
  );
  return [...getElementsOutside(parent), ...siblings];
}
