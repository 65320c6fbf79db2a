/*
 * Runs several storefronts in one test page, each as if in its own tab. An `AsyncLocalStorage`
 * holds the tab that the running code belongs to; the replaced `fetch`, `setTimeout`, storages and
 * `navigator.locks` look it up on use. Code outside of `act` has no tab and gets the page's
 * storages and its locks at once. `open` starts a storefront within its tab, and `close` cuts it
 * off from network, timers and locks.
 */
import { AsyncLocalStorage } from 'node:async_hooks';
import { onTestFinished } from 'vitest';
import type { Services } from './shell/services';
import { startStorefront } from './shell/start';
import { stopRequests } from './testing';

/** In-memory `Storage`. */
class MemoryStorage {
  /**
   * Items are own properties and the methods are on the prototype, so `clear` finds just the
   * items.
   */
  [key: string]: unknown;
  getItem(key: string) {
    return this[key] ?? null;
  }
  setItem(key: string, value: string) {
    this[key] = value;
  }
  removeItem(key: string) {
    delete this[key];
  }
  clear() {
    for (const key of Object.keys(this)) delete this[key];
  }
}

/** A device with its own session, in addition to that of the first page. */
export interface Device {
  localStorage: MemoryStorage;
  sessionStorage: MemoryStorage;
}

export function newDevice(token: string): Device {
  const device = { localStorage: new MemoryStorage(), sessionStorage: new MemoryStorage() };
  // The token is stored as JSON: `abc` becomes `"abc"`, with the quotes.
  device.localStorage.setItem('kovra/session-token', JSON.stringify(token));
  return device;
}

/** A browser tab with its own storefront. */
export interface Tab {
  services: Services;
  device?: Device;
  /** Receives the `window` events of this tab. */
  events: EventTarget;
  isClosed?: boolean;
}

/** Intercepts requests. `send` passes them on to the server. */
type Network = (request: {
  tab: Tab | undefined;
  url: string;
  init: RequestInit | undefined;
  send: () => Promise<Response>;
}) => Promise<Response>;

/**
 * Code of a closed tab that awaits this stays suspended: neither its success nor its failure path
 * runs.
 */
const never = new Promise<never>(() => {});

/** Simulates several tabs in one browser. Call `startServices` first, which starts the server. */
export function openBrowser(network: Network = ({ send }) => send()) {
  const currentTab = new AsyncLocalStorage<Tab>();
  const tabs: Tab[] = [];
  // Keeps closed tabs too, unlike `tabs`, so that the cleanup reaches them.
  const opened: Tab[] = [];
  onTestFinished(() => {
    for (const { services } of opened) stopRequests(services);
  });
  const { release, request } = fakeLocks(() => currentTab.getStore());
  Object.defineProperty(navigator, 'locks', { configurable: true, value: { request } });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'locks'));

  for (const name of ['localStorage', 'sessionStorage'] as const) {
    const own = Object.getOwnPropertyDescriptor(globalThis, name) as PropertyDescriptor;
    // Read before the property is replaced: the getter would otherwise call itself.
    const storage = globalThis[name];
    Object.defineProperty(globalThis, name, {
      configurable: true,
      get: () => currentTab.getStore()?.device?.[name] ?? storage,
    });
    onTestFinished(() => void Object.defineProperty(globalThis, name, own));
  }

  const server = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const tab = currentTab.getStore();
    // Requests with `keepalive` outlive their page, so they still reach the network.
    if (tab?.isClosed && !init?.keepalive) return never;
    // Closed tabs get no responses.
    const send = () => server(input, init).then((reply) => (tab?.isClosed ? never : reply));
    const reply = await network({ tab, url: String(input), init, send });
    // Checked again, because `network` may answer without `send`, or the tab may close meanwhile.
    return tab?.isClosed ? never : reply;
  };

  /** Runs a function in a tab, including its async continuations. */
  const act = <Value>(tab: Tab, run: () => Value) => currentTab.run(tab, run);

  // Timers run in the tab that has set them, and end with it. Needed for fake timers, which lose the async context.
  const { setTimeout } = globalThis;
  const setTabTimeout = (callback: () => void, ...given: [number]) => {
    const tab = currentTab.getStore();
    return setTimeout(tab ? () => void (tab.isClosed || act(tab, callback)) : callback, ...given);
  };
  Object.assign(globalThis, { setTimeout: setTabTimeout });
  onTestFinished(() => void Object.assign(globalThis, { setTimeout }));

  /** Opens a tab and waits for its session. */
  async function open(device?: Device): Promise<Tab> {
    // Incomplete until `services` is set below: `act` needs the tab before its storefront exists.
    const tab = { events: new EventTarget(), device } as Tab;
    const { addEventListener } = window;
    // Catches listeners that are added while `startStorefront` runs synchronously. Later ones go
    // to the real `window`.
    window.addEventListener = (type: string, listener: unknown) =>
      tab.events.addEventListener(type, listener as EventListener);
    tab.services = act(tab, startStorefront);
    window.addEventListener = addEventListener;
    const { auth, legacyStorage, router } = tab.services;
    const store = legacyStorage.setItem.bind(legacyStorage);
    legacyStorage.setItem = (key, value) => {
      store(key, value);
      const event = new StorageEvent('storage', { key: `ls.${key}` });
      // As in a browser, the writing tab gets no event. Tabs without a device count as one device.
      for (const other of tabs)
        if (other !== tab && other.device === device) act(other, () => other.events.dispatchEvent(event));
    };
    act(tab, () => router.start());
    while (!auth.user) await new Promise(setImmediate);
    tabs.push(tab);
    opened.push(tab);
    return tab;
  }

  async function close(tab: Tab) {
    // Sent before `isClosed` is set, so that handlers can still make requests. The locks are
    // released last, which lets waiting tabs continue.
    act(tab, () => tab.events.dispatchEvent(new Event('pagehide')));
    await new Promise(setImmediate);
    tab.isClosed = true;
    tab.services.router.dispose();
    tabs.splice(tabs.indexOf(tab), 1);
    release(tab);
  }

  return { act, close, open, server, tabs };
}

/** Simulates `navigator.locks`. */
function fakeLocks(owner: () => Tab | undefined) {
  type Lock = { name: string; isShared: boolean; tab: Tab | undefined; start: () => void };
  const isSameLock = (one: Lock, other: Lock) => one.name === other.name && one.tab?.device === other.tab?.device;
  let held: Lock[] = [];
  let waiting: Lock[] = [];

  const isFree = (lock: Lock) => !held.some((one) => isSameLock(one, lock) && !(lock.isShared && one.isShared));
  function grantLocks() {
    // Grants in order of arrival per name and device. With shared A, shared B and exclusive C
    // waiting, one pass starts A and B; C waits until both are gone. The loop keeps its original
    // array, since `waiting` is reassigned, not changed.
    for (const lock of waiting) {
      if (waiting.find((one) => isSameLock(one, lock)) !== lock || !isFree(lock)) continue;
      waiting = waiting.filter((one) => one !== lock);
      held.push(lock);
      lock.start();
    }
  }

  async function request(name: string, ...given: unknown[]) {
    const tab = owner();
    if (tab?.isClosed) return never;
    const take = given.pop() as (lock: unknown) => unknown;
    // Storefronts of earlier tests get no responses and would never release a lock.
    if (!tab) return take({ name });
    const { ifAvailable, mode } = (given[0] ?? {}) as LockOptions;
    const lock = { name, isShared: mode === 'shared', tab, start: () => {} };
    if (ifAvailable && !isFree(lock)) return take(null);
    await new Promise<void>((start) => {
      // Extends `lock` itself, because the removal below compares by identity.
      waiting.push(Object.assign(lock, { start }));
      grantLocks();
    });
    try {
      return await take({ name });
    } finally {
      held = held.filter((one) => one !== lock);
      grantLocks();
    }
  }

  function release(tab: Tab) {
    // Needed because callbacks of a closed tab may never settle and so never reach `finally`.
    held = held.filter((one) => one.tab !== tab);
    waiting = waiting.filter((one) => one.tab !== tab);
    grantLocks();
  }
  return { release, request };
}

/** Seeded random numbers, for reproducible random tests. */
export function createRandom(state: number) {
  const nextInt = (limit: number) => {
    // `>>> 0` keeps the state within 32 unsigned bits, so the quotient stays below 1. From state 0
    // the next is 1013904223, about 0.236 of the range, and `nextInt(10)` gives 2.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return { nextInt, pick: <Entry>(entries: readonly Entry[]) => entries[nextInt(entries.length)] as Entry };
}
