/*
 * Checks the storage classes against a working `localStorage`, a full one, a blocked one and a
 * stubbed phone plug-in. Several tests read through a second instance, since a failed write stays
 * in the memory of one `AppStorage` and could pass for a stored value. Stubs are undone through
 * `onTestFinished`, which runs even when an assertion fails.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import type { Services } from '../../shell/services';
import { LegacyStorage } from './legacyStorage';
import { SessionToken } from './sessionToken';
import { AppStorage } from './storage';

beforeEach(() => localStorage.clear());

/**
 * Makes writes and removals throw as a full storage does, until the running test ends. Reads stay
 * real, so an earlier value is still there after its removal failed.
 */
function refuseStorage() {
  const refuse = () => {
    throw new DOMException('Full', 'QuotaExceededError');
  };
  const spies = (['setItem', 'removeItem'] as const).map((name) =>
    vi.spyOn(Storage.prototype, name).mockImplementation(refuse),
  );
  onTestFinished(() => {
    for (const spy of spies) spy.mockRestore();
  });
}

test('`AppStorage` persists structured values across pages', async () => {
  const card = { number: '1', points: [2, null] };
  await new AppStorage().setItem('card', card);
  const next = new AppStorage();
  expect(await next.getItem('card')).toEqual(card);
  await next.removeItem('card');
  expect(await new AppStorage().getItem('card')).toBeNull();
});

test('both storages keep changes in memory when the browser rejects them', async () => {
  const storage = new AppStorage();
  await storage.setItem('old', 1);
  refuseStorage();
  await storage.setItem('new', 2);
  // The browser still holds 1 for `old`; the failed removal puts null in memory, where `getItem`
  // looks first.
  await storage.removeItem('old');
  expect(await storage.getItem('new')).toBe(2);
  expect(await storage.getItem('old')).toBeNull();
  const legacy = new LegacyStorage();
  legacy.setItem('redirectUrl', { state: 'main.home' });
  expect(legacy.getItem('redirectUrl')).toEqual({ state: 'main.home' });
});

// The second column is the raw text in the browser. Types can change on the way: the string '123'
// comes back as the number 123, and an empty string as null.
test.each([
  ['text', 'text', 'text'],
  ['123', '123', 123],
  [{ a: [1] }, '{"a":[1]}', { a: [1] }],
  [undefined, 'null', null],
  ['', '', null],
])('`LegacyStorage` stores %o as "%s" and reads %o', (value, text, read) => {
  const storage = new LegacyStorage();
  storage.setItem('key', value);
  expect(localStorage.getItem('ls.key')).toBe(text);
  expect(storage.getItem('key')).toEqual(read);
  storage.removeItem('key');
  expect(storage.getItem('key')).toBeNull();
});

test('`LegacyStorage` uses cookies when `localStorage` is blocked', () => {
  const own = Object.getOwnPropertyDescriptor(window, 'localStorage') as PropertyDescriptor;
  onTestFinished(() => void Object.defineProperty(window, 'localStorage', own));
  Object.defineProperty(window, 'localStorage', {
    configurable: true,
    get() {
      throw new DOMException('Blocked', 'SecurityError');
    },
  });
  const storage = new LegacyStorage();
  storage.setItem('card', { number: '1; 2' });
  expect(document.cookie).toContain('ls.card=');
  // A new instance rules out a copy kept by the first one. The `;` in the value would end an
  // unescaped cookie value.
  expect(new LegacyStorage().getItem('card')).toEqual({ number: '1; 2' });
  storage.removeItem('card');
  expect(new LegacyStorage().getItem('card')).toBeNull();
});

test('the token of a private session is kept in memory only', async () => {
  const storage = new AppStorage();
  const token = new SessionToken({ storage, configConstants: { authUseCookies: true } } as Services);
  await token.setToken('own');
  expect(token.shouldUseToken()).toBe(false);
  token.setPrivateMode();
  expect(token.shouldUseToken()).toBe(true);
  // The first token is still in `cachedToken` and in storage, but private mode reads the page's
  // memory, which is empty so far.
  expect(await token.getToken()).toBeNull();
  await token.setToken('customer');
  expect(await token.getToken()).toBe('customer');
  expect(await storage.getItem('session-token')).toBe('own');
  await token.removeToken();
  expect(await token.getToken()).toBeNull();
});

test('`AppStorage` uses the storage plug-in in the phone app, or the browser without one', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const values = new Map<string, unknown>();
  type Handler = (value?: unknown) => void;
  vi.stubGlobal('cordova', {});
  vi.stubGlobal('NativeStorage', {
    getItem: (key: string, success: Handler, failure: Handler) =>
      values.has(key) ? success(values.get(key)) : failure({ code: 2 }),
    setItem: (key: string, value: unknown, success: Handler) => success(values.set(key, value).get(key)),
  });
  onTestFinished(() => void vi.unstubAllGlobals());

  const inApp = new AppStorage();
  // The constructor has already run `openStore` up to its first await, so `deviceReady` was called
  // before this event fires.
  document.dispatchEvent(new Event('deviceready'));
  await inApp.setItem('card', 1);
  expect(values.get('card')).toBe(1);
  expect(await inApp.getItem('none')).toBeNull();

  vi.stubGlobal('NativeStorage', undefined);
  const stored = new AppStorage().setItem('card', 2);
  // This instance gets no `deviceready` event, so the fake clock moves on 2500 ms in place of a
  // real wait.
  await vi.advanceTimersByTimeAsync(2500);
  expect(await stored).toBe(2);
  expect(localStorage.getItem('kovra/card')).toBe('2');
});
