const PREFIX = 'ls.';
const COOKIE_DAYS = 30;

/** Strings are stored without quotes: '123' is read back as the number 123. */
const serialize = (value: unknown) => (typeof value === 'string' ? value : (JSON.stringify(value) ?? 'null'));

function parse(text: string | null | undefined): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/**
 * Synchronous storage for small values in `localStorage`, or in cookies if the browser blocks it. Values that cannot be
 * stored stay in memory until the page unloads.
 */
export class LegacyStorage {
  private readonly unsaved = new Map<string, string>();

  getItem<Value>(key: string): Value | null {
    return parse(this.unsaved.get(key) ?? read(key)) as Value | null;
  }

  setItem(key: string, value: unknown) {
    const text = serialize(value);
    write(key, text);
    if (read(key) === text) this.unsaved.delete(key);
    else this.unsaved.set(key, text);
  }

  removeItem(key: string) {
    const storage = getLocalStorage();
    this.unsaved.delete(key);
    if (storage) storage.removeItem(PREFIX + key);
    else writeCookie(PREFIX + key, '', 0);
  }
}

function read(key: string) {
  const storage = getLocalStorage();
  return storage ? storage.getItem(PREFIX + key) : readCookie(PREFIX + key);
}

function write(key: string, text: string) {
  try {
    const storage = getLocalStorage();
    if (storage) storage.setItem(PREFIX + key, text);
    else writeCookie(PREFIX + key, text, COOKIE_DAYS);
  } catch {
    // The storage is full: `setItem` keeps the value in memory.
  }
}

/** Returns `undefined` if the browser blocks storage: then even reading `window.localStorage` throws. */
export function getLocalStorage(): Storage | undefined {
  try {
    return window.localStorage;
  } catch {
    return undefined;
  }
}

/** Returns `undefined` if the browser blocks `sessionStorage` or it is full. */
export function withSessionStorage<Value>(use: (storage: Storage) => Value): Value | undefined {
  try {
    return use(window.sessionStorage);
  } catch {
    return undefined;
  }
}

export function setSessionItem(key: string, value: object) {
  withSessionStorage((tab) => tab.setItem(key, JSON.stringify(value)));
}

/** Reads and removes a value that `setSessionItem` stored before a reload or redirect. */
export function takeSessionItem<Value>(key: string): Value | undefined {
  return withSessionStorage((tab) => {
    const text = tab.getItem(key);
    tab.removeItem(key);
    return text ? JSON.parse(text) : undefined;
  });
}

function readCookie(name: string) {
  const cookie = document.cookie.split('; ').find((one) => one.startsWith(`${name}=`));
  return cookie && decodeURIComponent(cookie.slice(name.length + 1));
}

function writeCookie(name: string, value: string, days: number) {
  // biome-ignore lint/suspicious/noDocumentCookie: the Cookie Store API is async, these values are read synchronously
  document.cookie = `${name}=${encodeURIComponent(value)}; path=/; max-age=${days * 86_400}`;
}
