import { AsyncLocalStorage } from 'node:async_hooks';
import { onTestFinished } from 'vitest';
import type { Services } from './shell/services';
import { startStorefront } from './shell/start';
import { stopRequests } from './testing';

/** What a browser keeps for the shop. */
class MemoryStorage {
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

/** Another one than that of the first page, with a session of its own. */
export interface Device {
  localStorage: MemoryStorage;
  sessionStorage: MemoryStorage;
}

export function newDevice(token: string): Device {
  const device = { localStorage: new MemoryStorage(), sessionStorage: new MemoryStorage() };
  device.localStorage.setItem('kovra/session-token', JSON.stringify(token));
  return device;
}

/** One page of the shop in a browser with several. */
export interface Tab {
  services: Services;
  device?: Device;
  /** Hears what the window tells. */
  events: EventTarget;
  isClosed?: boolean;
}

/** Decides what becomes of a request: `send` brings it to the server. */
type Network = (request: {
  tab: Tab | undefined;
  url: string;
  init: RequestInit | undefined;
  send: () => Promise<Response>;
}) => Promise<Response>;

const never = new Promise<never>(() => {});

/** Several pages of the shop in one browser, after `openServices` has started the first. */
export function openBrowser(network: Network = ({ send }) => send()) {
  const acting = new AsyncLocalStorage<Tab>();
  const tabs: Tab[] = [];
  const opened: Tab[] = [];
  onTestFinished(() => {
    for (const { services } of opened) stopRequests(services);
  });
  const { release, request } = fakeLocks(() => acting.getStore());
  Object.defineProperty(navigator, 'locks', { configurable: true, value: { request } });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'locks'));

  for (const name of ['localStorage', 'sessionStorage'] as const) {
    const own = Object.getOwnPropertyDescriptor(globalThis, name) as PropertyDescriptor;
    const storage = globalThis[name];
    Object.defineProperty(globalThis, name, {
      configurable: true,
      get: () => acting.getStore()?.device?.[name] ?? storage,
    });
    onTestFinished(() => void Object.defineProperty(globalThis, name, own));
  }

  const server = globalThis.fetch;
  globalThis.fetch = async (input, init) => {
    const tab = acting.getStore();
    if (tab?.isClosed && !init?.keepalive) return never;
    // In a page that is closed nobody hears the answer.
    const send = () => server(input, init).then((reply) => (tab?.isClosed ? never : reply));
    const reply = await network({ tab, url: String(input), init, send });
    return tab?.isClosed ? never : reply;
  };

  /** Runs something in a page, with all that follows from it. */
  const act = <Value>(tab: Tab, run: () => Value) => acting.run(tab, run);

  // A faked clock rings for nobody: each timer is its page's, and ends with it.
  const { setTimeout } = globalThis;
  const setTimer = (ring: () => void, ...given: [number]) => {
    const tab = acting.getStore();
    return setTimeout(tab ? () => void (tab.isClosed || act(tab, ring)) : ring, ...given);
  };
  Object.assign(globalThis, { setTimeout: setTimer });
  onTestFinished(() => void Object.assign(globalThis, { setTimeout }));

  /** The session has started when it is there. */
  async function open(device?: Device): Promise<Tab> {
    const tab = { events: new EventTarget(), device } as Tab;
    const { addEventListener } = window;
    window.addEventListener = (type: string, listener: unknown) =>
      tab.events.addEventListener(type, listener as EventListener);
    tab.services = act(tab, startStorefront);
    window.addEventListener = addEventListener;
    const { auth, legacyStorage, router } = tab.services;
    const store = legacyStorage.setItem.bind(legacyStorage);
    legacyStorage.setItem = (key, value) => {
      store(key, value);
      const event = new StorageEvent('storage', { key: `ls.${key}` });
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
    act(tab, () => tab.events.dispatchEvent(new Event('pagehide')));
    await new Promise(setImmediate);
    tab.isClosed = true;
    tab.services.router.dispose();
    tabs.splice(tabs.indexOf(tab), 1);
    release(tab);
  }

  return { act, close, open, server, tabs };
}

/** Locks as browsers have them. */
function fakeLocks(owner: () => Tab | undefined) {
  type Lock = { name: string; isShared: boolean; tab: Tab | undefined; start: () => void };
  const isRival = (one: Lock, other: Lock) => one.name === other.name && one.tab?.device === other.tab?.device;
  let held: Lock[] = [];
  let waiting: Lock[] = [];

  const isFree = (lock: Lock) => !held.some((one) => isRival(one, lock) && !(lock.isShared && one.isShared));
  function goOn() {
    for (const lock of waiting) {
      if (waiting.find((one) => isRival(one, lock)) !== lock || !isFree(lock)) continue;
      waiting = waiting.filter((one) => one !== lock);
      held.push(lock);
      lock.start();
    }
  }

  async function request(name: string, ...given: unknown[]) {
    const tab = owner();
    if (tab?.isClosed) return never;
    const take = given.pop() as (lock: unknown) => unknown;
    // A shop that an earlier test has left behind hears no answers: it would never give a lock back.
    if (!tab) return take({ name });
    const { ifAvailable, mode } = (given[0] ?? {}) as LockOptions;
    const lock = { name, isShared: mode === 'shared', tab, start: () => {} };
    if (ifAvailable && !isFree(lock)) return take(null);
    await new Promise<void>((start) => {
      waiting.push(Object.assign(lock, { start }));
      goOn();
    });
    try {
      return await take({ name });
    } finally {
      held = held.filter((one) => one !== lock);
      goOn();
    }
  }

  function release(tab: Tab) {
    held = held.filter((one) => one.tab !== tab);
    waiting = waiting.filter((one) => one.tab !== tab);
    goOn();
  }
  return { release, request };
}

/** For random walks: the same numbers every time. */
export function createRandom(state: number) {
  const below = (limit: number) => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * limit);
  };
  return { below, pick: <Entry>(entries: readonly Entry[]) => entries[below(entries.length)] as Entry };
}
