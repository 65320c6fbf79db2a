// The test files of a worker share one page, and the modules in it: so they take a third of the time. Each test leaves
// the page as it found it.
import type { EventEmitter } from 'node:events';
import { cleanup, configure } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterAll, afterEach, beforeAll, beforeEach, vi } from 'vitest';

configure({
  // What comes on demand takes its time on a busy machine.
  asyncUtilTimeout: 20_000,
  // Without a picture of the page, which takes long: whoever polls makes an error each time.
  getElementError: (message) => new Error(message ?? undefined),
});

// Nothing scrolls where nothing has a size.
Element.prototype.scrollIntoView ??= () => {};
Element.prototype.scrollTo ??= () => {};

// What a test's page can't do, such as leaving, is said with that test, not past it.
const { virtualConsole } = (globalThis as unknown as { jsdom: { virtualConsole: EventEmitter } }).jsdom;
virtualConsole.removeAllListeners('jsdomError').on('jsdomError', ({ message }) => console.error(message));

let closing = new AbortController();
const timers = new Set<NodeJS.Timeout>();
const giveBack: (() => void)[] = [];

beforeAll(() => {
  // What it hears of the page serves all tests.
  userEvent.setup();
  // No spies: a test that restores its own would restore these too.
  for (const target of [window, document] as EventTarget[]) {
    const { addEventListener } = target;
    const listen = addEventListener.bind(target);
    giveBack.push(() => Object.assign(target, { addEventListener }));
    target.addEventListener = (type, listener, options) => {
      const given = typeof options === 'object' ? options : { capture: options };
      // React listens to this one only once.
      const signal = type === 'selectionchange' ? undefined : closing.signal;
      listen(type, listener, { signal, ...given });
    };
  }
  const { setInterval, setTimeout } = globalThis;
  const noted =
    <Given extends unknown[]>(set: (...given: Given) => NodeJS.Timeout) =>
    (...given: Given) => {
      const timer = set(...given);
      timers.add(timer);
      return timer;
    };
  giveBack.push(() => Object.assign(globalThis, { setInterval, setTimeout }));
  Object.assign(globalThis, { setInterval: noted(setInterval), setTimeout: noted(setTimeout) });
});

const RealDate = Date;
/** A Wednesday on which the sandbox offers many times: on some evenings there are none. */
const MORNING = new RealDate('2030-03-13T08:00:00').getTime();
let ahead = 0;

/** Each test begins on that morning, and time goes on from there. */
class TestDate extends RealDate {
  constructor(...given: []) {
    super(...((given.length ? given : [TestDate.now()]) as []));
  }
  static override now() {
    return RealDate.now() + ahead;
  }
  static [Symbol.hasInstance](value: unknown) {
    return value instanceof RealDate;
  }
}

beforeEach(() => {
  ahead = MORNING - RealDate.now();
  Object.assign(globalThis, { Date: TestDate });
  closing = new AbortController();
  localStorage.clear();
  sessionStorage.clear();
});

afterEach(() => {
  vi.useRealTimers();
  cleanup();
  closing.abort();
  // A shop that still tried something again would do it with the next one's storage and locks.
  for (const timer of timers) clearTimeout(timer);
  timers.clear();
  window.__KOVRA_FRONTEND_CONFIG__ = undefined;
  // The token of a lent session lives as long as the page.
  Reflect.deleteProperty(globalThis, 'session-token');
  for (const { attributes } of [document.documentElement, document.body])
    for (const { name } of [...attributes]) attributes.removeNamedItem(name);
  document.head.replaceChildren();
  document.body.replaceChildren();
});

afterAll(async () => {
  for (const restore of giveBack.splice(0)) restore();
  globalThis.Date = RealDate;
  // Code that nobody waits for any more would be missing for good.
  await vi.dynamicImportSettled();
});
