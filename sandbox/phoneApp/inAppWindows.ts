/*
 * Emulates in-app browser windows with iframes laid over the app. Pages report their loads and
 * script results by message or direct call, and a map keyed by the page's window routes each
 * report to the emulated window that owns it. There it becomes a `loadstart` event or a script
 * callback, while `loadstop` comes from the iframe itself. Closing unregisters the page before
 * `exit` is emitted.
 */
import type { InAppWindow } from '../../app/platform/device/shell';

type PageEvent = Parameters<InAppWindow['addEventListener']>[0];
type PageListener = Parameters<InAppWindow['addEventListener']>[1];

/**
 * Message from a page in an in-app window. Pages of other origins send it with `postMessage`, pages of the shop call
 * `reportFrom`.
 */
export interface Report {
  phoneWindow: 'loadstart' | 'ran';
  url?: string;
  run?: number;
  result?: unknown;
}

const openBrowser = window.open.bind(window);
const pages = new Map<MessageEventSource | null, (report: Report) => void>();
// Messages from windows that aren't registered are dropped.
window.addEventListener('message', ({ data, source }) => {
  if (data?.phoneWindow) pages.get(source)?.(data);
});

/** Called synchronously before the page runs, because the app may close its window then. */
export const reportFrom = (page: Window, report: Report) => pages.get(page)?.(report);

/**
 * For `hidden=yes,closebuttoncaption=Back`, the name `closebuttoncaption` gives "Back". An absent
 * name gives undefined, so callers can chain defaults.
 */
const featureOf = (features: string, name: string) => new RegExp(`(?:^|,)${name}=([^,]*)`).exec(features)?.[1];

/** Closes the topmost in-app window. Returns false if there is none. */
export function closeTopWindow() {
  // New windows are appended to the root element, so the last visible one is on top. Clicking its
  // button takes the same path as a tap by the shopper.
  const top = [...document.querySelectorAll<HTMLElement>('.phone-window:not([hidden]) > button')].at(-1);
  top?.click();
  return Boolean(top);
}

/** Opens an in-app window or, with the target "_system", the system browser. */
export function openWindow(initialUrl: string, target: string, features = ''): InAppWindow {
  const listeners: [PageEvent, PageListener][] = [];
  const callbacks: ((results: unknown[]) => void)[] = [];
  const emit = (event: PageEvent, url?: string) => {
    for (const [registeredEvent, listener] of listeners) if (registeredEvent === event) listener({ url });
  };
  const inAppWindow: InAppWindow = {
    addEventListener: (event, listener) => void listeners.push([event, listener]),
    executeScript({ code }, callback = () => {}) {
      // `push` returns the new length, so the first callback gets id 0. The page sends the id back
      // as `run`.
      const id = callbacks.push(callback) - 1;
      frame.contentWindow?.postMessage({ phoneRun: id, code }, '*');
    },
    show: () => {
      container.hidden = false;
    },
    close() {
      // A second call does nothing, so `exit` is emitted once.
      if (!container.isConnected) return;
      // Must precede the removal: an iframe outside the document has no `contentWindow` to look
      // up.
      pages.delete(frame.contentWindow);
      container.remove();
      emit('exit');
    },
  };
  const container = document.createElement('div');
  const frame = document.createElement('iframe');
  if (target === '_system') {
    openBrowser(initialUrl, '_blank', 'noopener');
    return inAppWindow;
  }

  const caption = featureOf(features, 'closebuttoncaption') ?? featureOf(features, 'customtoolbartitle') ?? 'Done';
  const closeButton = Object.assign(document.createElement('button'), { type: 'button', textContent: caption });
  closeButton.onclick = () => inAppWindow.close();
  Object.assign(container, { className: 'phone-window', hidden: featureOf(features, 'hidden') === 'yes' });
  container.setAttribute('role', 'dialog');
  container.setAttribute('aria-label', 'Browser');
  frame.title = 'Page';
  container.append(closeButton, frame);
  document.documentElement.append(container);

  let url = initialUrl;
  // The iframe has to be in the document by now, because `contentWindow` is null before that.
  pages.set(frame.contentWindow, (report) => {
    if (report.phoneWindow === 'ran') return callbacks[report.run ?? -1]?.([report.result]);
    url = report.url ?? '';
    emit('loadstart', url);
  });
  frame.onload = () => emit('loadstop', url);
  // A base64 page is decoded into `srcdoc`, which keeps the origin of the app; a data URL in `src`
  // would get an opaque one.
  const page = /^data:text\/html;base64,(.*)/.exec(initialUrl)?.[1];
  if (page) frame.srcdoc = atob(page);
  else frame.src = initialUrl;
  return inAppWindow;
}
