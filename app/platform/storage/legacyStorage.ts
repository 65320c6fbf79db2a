declare module '../../shell/services' {
  interface Services {
    legacyStorage: LegacyStorage;
  }
}

const PREFIX = 'ls.';
const COOKIE_DAYS = 30;

/** Texts are stored as they are, so that one that reads as JSON comes back as its value. */
const toText = (value: unknown) => (typeof value === 'string' ? value : (JSON.stringify(value) ?? 'null'));

function fromText(text: string | null | undefined): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

/** Small values that are read at once. A browser without local storage keeps them as cookies. */
export class LegacyStorage {
  get isSupported() {
    return Boolean(pageStorage());
  }

  driver() {
    return 'legacyStorage';
  }

  getItem<Value>(key: string): Value | null {
    const storage = pageStorage();
    return fromText(storage ? storage.getItem(PREFIX + key) : readCookie(PREFIX + key)) as Value | null;
  }

  setItem(key: string, value: unknown) {
    const storage = pageStorage();
    if (storage) storage.setItem(PREFIX + key, toText(value));
    else writeCookie(PREFIX + key, toText(value), COOKIE_DAYS);
  }

  removeItem(key: string) {
    const storage = pageStorage();
    if (storage) storage.removeItem(PREFIX + key);
    else writeCookie(PREFIX + key, '', 0);
  }

  /** Empties the page's whole local storage. */
  clear() {
    pageStorage()?.clear();
  }

  keys() {
    return Object.keys(pageStorage() ?? {})
      .filter((key) => key.startsWith(PREFIX))
      .map((key) => key.slice(PREFIX.length));
  }
}

/** A browser that blocks stored data fails when the storage is only named. */
export function pageStorage(): Storage | undefined {
  try {
    return window.localStorage;
  } catch {
    return undefined;
  }
}

function readCookie(name: string) {
  const cookie = document.cookie.split('; ').find((one) => one.startsWith(`${name}=`));
  return cookie && decodeURIComponent(cookie.slice(name.length + 1));
}

function writeCookie(name: string, value: string, days: number) {
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store answers later, these values are read at once
  document.cookie = `${name}=${encodeURIComponent(value)}; path=/; max-age=${days * 86_400}`;
}
