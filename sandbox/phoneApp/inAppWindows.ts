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
window.addEventListener('message', ({ data, source }) => {
  if (data?.phoneWindow) pages.get(source)?.(data);
});

/** Called synchronously before the page runs, because the app may close its window then. */
export const reportFrom = (page: Window, report: Report) => pages.get(page)?.(report);

const featureOf = (features: string, name: string) => new RegExp(`(?:^|,)${name}=([^,]*)`).exec(features)?.[1];

/** Closes the topmost in-app window. Returns false if there is none. */
export function closeTopWindow() {
  const top = [...document.querySelectorAll<HTMLElement>('.phone-window:not([hidden]) > button')].at(-1);
  top?.click();
  return Boolean(top);
}

/** Opens an in-app window or, with the target "_system", the system browser. */
export function openWindow(address: string, target: string, features = ''): InAppWindow {
  const listeners: [PageEvent, PageListener][] = [];
  const runs: ((results: unknown[]) => void)[] = [];
  const emit = (event: PageEvent, url?: string) => {
    for (const [heard, listener] of listeners) if (heard === event) listener({ url });
  };
  const browserWindow: InAppWindow = {
    addEventListener: (event, listener) => void listeners.push([event, listener]),
    executeScript({ code }, answer = () => {}) {
      const run = runs.push(answer) - 1;
      frame.contentWindow?.postMessage({ phoneRun: run, code }, '*');
    },
    show: () => {
      box.hidden = false;
    },
    close() {
      if (!box.isConnected) return;
      pages.delete(frame.contentWindow);
      box.remove();
      emit('exit');
    },
  };
  const box = document.createElement('div');
  const frame = document.createElement('iframe');
  if (target === '_system') {
    openBrowser(address, '_blank', 'noopener');
    return browserWindow;
  }

  const caption = featureOf(features, 'closebuttoncaption') ?? featureOf(features, 'customtoolbartitle') ?? 'Done';
  const button = Object.assign(document.createElement('button'), { type: 'button', textContent: caption });
  button.onclick = () => browserWindow.close();
  Object.assign(box, { className: 'phone-window', hidden: featureOf(features, 'hidden') === 'yes' });
  box.setAttribute('role', 'dialog');
  box.setAttribute('aria-label', 'Browser');
  frame.title = 'Page';
  box.append(button, frame);
  document.documentElement.append(box);

  let url = address;
  pages.set(frame.contentWindow, (report) => {
    if (report.phoneWindow === 'ran') return runs[report.run ?? -1]?.([report.result]);
    url = report.url ?? '';
    emit('loadstart', url);
  });
  frame.onload = () => emit('loadstop', url);
  const page = /^data:text\/html;base64,(.*)/.exec(address)?.[1];
  if (page) frame.srcdoc = atob(page);
  else frame.src = address;
  return browserWindow;
}
