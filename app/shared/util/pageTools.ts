/** The element that the pages stand in. */
export const CONTENT_VIEW_SELECTOR = '#content';

/** The page is scrolled by one of them: by which depends on the device and on the page. */
const scrollers = () =>
  [document.querySelector(CONTENT_VIEW_SELECTOR), document.body, document.documentElement].filter(
    (one) => one !== null,
  );

/** How far the page is scrolled. */
export const getScrollTop = () => Math.max(...scrollers().map(({ scrollTop }) => scrollTop));

export function scrollPageTo(top: number) {
  for (const element of scrollers()) element.scrollTop = top;
}

/** How much there is to scroll, with what shows. */
export const getScrollHeight = () => Math.max(...scrollers().map(({ scrollHeight }) => scrollHeight));

/** Calls back as the element grows, until that says that it's enough, or the shopper moves. */
export function onGrowth(element: Element | null, isEnough: () => boolean) {
  if (!element || !('ResizeObserver' in window)) return () => {};
  const observer = new ResizeObserver(() => {
    if (isEnough()) end();
  });
  observer.observe(element);
  const moving = new AbortController();
  const options = { signal: moving.signal, capture: true, passive: true };
  function end() {
    observer.disconnect();
    moving.abort();
  }
  for (const sign of ['wheel', 'touchstart', 'pointerdown', 'keydown']) window.addEventListener(sign, end, options);
  return end;
}

export function scrollElementToTop(element?: Element | null) {
  if (element) element.scrollTop = 0;
}

/** Makes the phone's web view draw the page anew. */
export function repaint() {
  setTimeout(() => {
    document.body.style.display = 'none';
    void document.body.offsetHeight;
    document.body.style.display = 'block';
  }, 100);
}

/** Starts the shopper at a heading or a region. They else take no focus: every press on them would. */
export function focusRegion(start?: HTMLElement | null, options?: FocusOptions) {
  if (!start) return false;
  if (!start.hasAttribute('tabindex')) {
    start.tabIndex = -1;
    start.addEventListener('blur', () => start.removeAttribute('tabindex'), { once: true });
  }
  start.focus(options);
  return document.activeElement === start;
}

/** Starts him at the page's heading, or at its content. */
export function focusContent(options?: FocusOptions) {
  const content = document.querySelector<HTMLElement>(CONTENT_VIEW_SELECTOR);
  if (!focusRegion(content?.querySelector<HTMLElement>('h1'), options)) focusRegion(content, options);
}

/** The same for a new page, whose heading may come later. Returns what ends the wait for it. */
export function focusNewContent() {
  focusContent({ preventScroll: true });
  const content = document.querySelector(CONTENT_VIEW_SELECTOR);
  const waiting = new MutationObserver(() => {
    if (document.activeElement !== content) return waiting.disconnect();
    if (content?.querySelector('h1')) focusContent({ preventScroll: true });
  });
  if (content && document.activeElement === content) waiting.observe(content, { childList: true, subtree: true });
  return () => waiting.disconnect();
}

export function focusSelector(selector: string, root: ParentNode = document) {
  const matches = root.querySelectorAll<HTMLElement>(selector);
  setTimeout(() => {
    for (const match of matches) match.focus();
  });
}

export function focusNodeWhenInDOM(selector: string, root: ParentNode = document, tries = 10) {
  if (!tries) return;
  setTimeout(() => {
    root.querySelector<HTMLElement>(selector)?.focus();
    focusNodeWhenInDOM(selector, root, tries - 1);
  }, 100);
}

/** The image as the text of a data address. */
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

export const isIE = () => 'msGetInputContext' in window && 'documentMode' in document;

export function hasIntersectionObserver() {
  const entry = window.IntersectionObserverEntry?.prototype;
  return (
    'IntersectionObserver' in window && Boolean(entry) && 'intersectionRatio' in entry && 'isIntersecting' in entry
  );
}
