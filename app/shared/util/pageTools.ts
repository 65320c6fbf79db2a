/** Container of the current page. */
export const CONTENT_VIEW_SELECTOR = '#content';

/** One of these elements scrolls, depending on device and page. */
const scrollers = () =>
  [document.querySelector(CONTENT_VIEW_SELECTOR), document.body, document.documentElement].filter(
    (element) => element !== null,
  );

export const getScrollTop = () => Math.max(...scrollers().map(({ scrollTop }) => scrollTop));

export function scrollPageTo(top: number) {
  for (const element of scrollers()) element.scrollTop = top;
}

export const getScrollHeight = () => Math.max(...scrollers().map(({ scrollHeight }) => scrollHeight));

/**
 * Calls `isEnough` whenever the element grows, until it returns true or the user interacts. Returns a function that
 * stops observing.
 */
export function onGrowth(element: Element | null, isEnough: () => boolean) {
  if (!element || !('ResizeObserver' in window)) return () => {};
  const observer = new ResizeObserver(() => {
    if (isEnough()) end();
  });
  observer.observe(element);
  const controller = new AbortController();
  const options = { signal: controller.signal, capture: true, passive: true };
  function end() {
    observer.disconnect();
    controller.abort();
  }
  for (const type of ['wheel', 'touchstart', 'pointerdown', 'keydown']) window.addEventListener(type, end, options);
  return end;
}

/**
 * Focuses a heading or region for screen readers. Its `tabindex` is removed on blur, so that clicks don't focus it.
 * Returns false if it can't be focused.
 */
export function focusRegion(region?: HTMLElement | null, options?: FocusOptions) {
  if (!region) return false;
  if (!region.hasAttribute('tabindex')) {
    region.tabIndex = -1;
    region.addEventListener('blur', () => region.removeAttribute('tabindex'), { once: true });
  }
  region.focus(options);
  return document.activeElement === region;
}

/** Returns the main landmark of the current page. Pages that cover `#content` have their own. */
const findContent = () =>
  document.querySelector<HTMLElement>('.fixed-content main') ??
  document.querySelector<HTMLElement>(CONTENT_VIEW_SELECTOR);

/** Focuses the page's heading or another part of the content, or the content if there is none. */
export function focusContent({ preventScroll = false }: FocusOptions = {}, part = 'h1') {
  const content = findContent();
  // At high zoom the header takes most of the window: without scrolling, a new page would look like the previous one.
  const isOutOfSight = content && content.getBoundingClientRect().top > 0.6 * window.innerHeight;
  const options = { preventScroll: preventScroll && !isOutOfSight };
  if (!focusRegion(content?.querySelector<HTMLElement>(part), options)) focusRegion(content, options);
}

/**
 * Like `focusContent`, but also focuses a part that renders later, or that replaces the focused one. Returns a function
 * that stops waiting.
 */
export function focusNewContent(part = 'h1') {
  let focused: Element | null;
  function focus() {
    focusContent({ preventScroll: true }, part);
    focused = document.activeElement;
  }
  const observer = new MutationObserver(() => {
    const isReplaced = !focused?.isConnected;
    // The user has moved the focus.
    if (document.activeElement !== (isReplaced ? document.body : focused)) return observer.disconnect();
    if (isReplaced || (focused?.matches('main') && findContent()?.querySelector(part))) focus();
  });
  focus();
  // Not only the current content: the previous page may still cover it.
  const frame = document.querySelector(CONTENT_VIEW_SELECTOR)?.parentElement;
  if (frame) observer.observe(frame, { childList: true, subtree: true });
  return () => observer.disconnect();
}

export function focusSelector(selector: string) {
  const matches = document.querySelectorAll<HTMLElement>(selector);
  setTimeout(() => {
    for (const match of matches) match.focus();
  });
}

/** Resolves to a data URL of the image. */
export async function getBase64Image(url: string) {
  const image = new Image();
  image.crossOrigin = 'anonymous';
  image.src = url;
  await image.decode();
  const canvas = Object.assign(document.createElement('canvas'), {
    width: image.naturalWidth,
    height: image.naturalHeight,
  });
  canvas.getContext('2d')?.drawImage(image, 0, 0);
  return canvas.toDataURL('image/png');
}
