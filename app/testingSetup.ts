// The test files of a worker share one jsdom page and its modules, which makes them three times as fast. Each test has
// to leave the page unchanged.
import type { EventEmitter } from 'node:events';
import { cleanup, configure } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterAll, afterEach, beforeAll, beforeEach, vi } from 'vitest';

configure({
  // Loading chunks may be slow on a busy machine.
  asyncUtilTimeout: 20_000,
  // Omits the DOM dump, which is slow: polling creates an error each time.
  getElementError: (message) => new Error(message ?? undefined),
});

// Missing in jsdom.
Element.prototype.scrollIntoView ??= () => {};
Element.prototype.scrollTo ??= () => {};

// Logs "not implemented" errors of jsdom (for example navigation) with the current test.
const { virtualConsole } = (globalThis as unknown as { jsdom: { virtualConsole: EventEmitter } }).jsdom;
virtualConsole.removeAllListeners('jsdomError').on('jsdomError', ({ message }) => console.error(message));

let testEnd = new AbortController();
const timers = new Set<NodeJS.Timeout>();
const restoreFunctions: (() => void)[] = [];

beforeAll(() => {
  // Its listeners are shared by all tests.
  userEvent.setup();
  // Not `vi.spyOn`: `vi.restoreAllMocks()` in a test would remove them.
  for (const target of [window, document] as EventTarget[]) {
    const { addEventListener } = target;
    const listen = addEventListener.bind(target);
    restoreFunctions.push(() => Object.assign(target, { addEventListener }));
    target.addEventListener = (type, listener, options) => {
      const args = typeof options === 'object' ? options : { capture: options };
      // React adds this listener only once.
      const signal = type === 'selectionchange' ? undefined : testEnd.signal;
      listen(type, listener, { signal, ...args });
    };
  }
  const { setInterval, setTimeout } = globalThis;
  const tracked =
    <Given extends unknown[]>(set: (...args: Given) => NodeJS.Timeout) =>
    (...args: Given) => {
      const timer = set(...args);
      timers.add(timer);
      return timer;
    };
  restoreFunctions.push(() => Object.assign(globalThis, { setInterval, setTimeout }));
  Object.assign(globalThis, { setInterval: tracked(setInterval), setTimeout: tracked(setTimeout) });
});

const RealDate = Date;
/** A Wednesday morning with many available timeslots in the sandbox. */
const START_TIME = new RealDate('2030-03-13T08:00:00').getTime();
let offset = 0;

/** Each test starts at that time; the clock continues normally. */
class TestDate extends RealDate {
  constructor(...args: []) {
    super(...((args.length ? args : [TestDate.now()]) as []));
  }
  static override now() {
    return RealDate.now() + offset;
  }
  static [Symbol.hasInstance](value: unknown) {
    return value instanceof RealDate;
  }
}

beforeEach(() => {
  offset = START_TIME - RealDate.now();
  Object.assign(globalThis, { Date: TestDate });
  testEnd = new AbortController();
  localStorage.clear();
  sessionStorage.clear();
});

/** Describes the page for the report of a failed test. */
function describePage() {
  const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const texts: string[] = [];
  while (walker.nextNode()) {
    const { parentElement: parent, textContent } = walker.currentNode;
    if (!parent?.closest('[hidden], script, style, svg')) texts.push(textContent?.trim() ?? '');
  }
  const buttons = [...document.querySelectorAll('button, [role="button"]')].map(
    (button) => button.getAttribute('aria-label') ?? button.textContent,
  );
  return `The page: ${texts.filter(Boolean).join(' | ')}\nIts buttons: ${buttons.join(' | ')}`;
}

afterEach(({ task }) => {
  if (task.result?.state === 'fail') console.error(describePage());
  vi.useRealTimers();
  cleanup();
  testEnd.abort();
  // Retries of a finished test would use the storage and locks of the next one.
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  window.__KOVRA_FRONTEND_CONFIG__ = undefined;
  // The token of a shared session is stored on `globalThis`.
  Reflect.deleteProperty(globalThis, 'session-token');
  for (const { attributes } of [document.documentElement, document.body])
    for (const { name } of [...attributes]) attributes.removeNamedItem(name);
  document.head.replaceChildren();
  document.body.replaceChildren();
});

afterAll(async () => {
  for (const restore of restoreFunctions.splice(0)) restore();
  globalThis.Date = RealDate;
  // Imports that are pending when the environment is torn down would fail permanently.
  await vi.dynamicImportSettled();
});
