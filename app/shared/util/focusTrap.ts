const FOCUSABLE =
  '[href], button:not(:disabled), input:not(:disabled), select:not(:disabled), textarea:not(:disabled), [tabindex]:not([tabindex="-1"])';

export const getFocusableElements = (element: Element) => [...element.querySelectorAll<HTMLElement>(FOCUSABLE)];

/** Focuses the focusable descendant at the index, or the last one. */
export function focusWithin(element: Element, index = -1) {
  getFocusableElements(element).at(index)?.focus();
}

/** Keeps the Tab key inside the element and hides the rest of the page from assistive technology, until undone. */
export function trapFocusOn(element: HTMLElement, focusFirst = false): () => void {
  if (focusFirst) getFocusableElements(element).find(isShown)?.focus();

  function turnAtEnds(event: KeyboardEvent) {
    if (event.key !== 'Tab') return;
    const members = getFocusableElements(element).filter((member) => member.tabIndex !== -1 && isShown(member));
    const [leaving, entering] = event.shiftKey ? [members[0], members.at(-1)] : [members.at(-1), members[0]];
    // The element itself has the focus after a press on its text: it stands before its first control.
    const isAtEnd = event.target === leaving || (event.shiftKey && event.target === element);
    if (!isAtEnd) return;
    entering?.focus();
    event.preventDefault();
    event.stopPropagation();
  }
  element.addEventListener('keydown', turnAtEnds);
  const hidden = elementsBeside(element);
  for (const other of hidden) hide(other);

  return () => {
    element.removeEventListener('keydown', turnAtEnds);
    for (const other of hidden) show(other);
  };
}

/** How many traps hide an element, and what it had before them: they end in any order. */
const hiding = new WeakMap<Element, { traps: number; before: string | null }>();

function hide(element: Element) {
  const { traps, before } = hiding.get(element) ?? { traps: 0, before: element.getAttribute('aria-hidden') };
  hiding.set(element, { traps: traps + 1, before });
  element.setAttribute('aria-hidden', 'true');
}

function show(element: Element) {
  const { traps = 0, before } = hiding.get(element) ?? {};
  if (traps > 1) {
    hiding.set(element, { traps: traps - 1, before: before ?? null });
    return;
  }
  hiding.delete(element);
  if (before) element.setAttribute('aria-hidden', before);
  else element.removeAttribute('aria-hidden');
}

/** What is folded away takes no focus. */
const isShown = (element: Element) => element.checkVisibility?.({ visibilityProperty: true }) !== false;

/** A page that comes after a window lies behind it all the same. */
const holdsWindow = (element: Element) => Boolean(element.querySelector(':scope > [aria-modal]'));

/** The largest elements of the page that neither hold the element nor stand in it. */
function elementsBeside(element: Element): Element[] {
  const parent = element.parentElement;
  if (!parent || element === document.body) return [];
  const beside = [...parent.children].filter(
    (child) => child !== element && child.tagName !== 'SCRIPT' && !holdsWindow(child),
  );
  return [...elementsBeside(parent), ...beside];
}
