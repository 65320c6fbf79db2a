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

/**
 * Small values that are read at once. A browser without local storage keeps them as cookies; what it doesn't take at all
 * is kept for as long as the page is open.
 */
export class LegacyStorage {
  private readonly kept = new Map<string, string>();

  get isSupported() {
    return Boolean(pageStorage());
  }

  driver() {
    return 'legacyStorage';
  }

  getItem<Value>(key: string): Value | null {
    return fromText(this.kept.get(key) ?? read(key)) as Value | null;
  }

  setItem(key: string, value: unknown) {
    const text = toText(value);
    write(key, text);
    if (read(key) === text) this.kept.delete(key);
    else this.kept.set(key, text);
  }

  removeItem(key: string) {
    const storage = pageStorage();
    this.kept.delete(key);
    if (storage) storage.removeItem(PREFIX + key);
    else writeCookie(PREFIX + key, '', 0);
  }

  /** Empties the page's whole local storage. */
  clear() {
    this.kept.clear();
    pageStorage()?.clear();
  }

  keys() {
    return Object.keys(pageStorage() ?? {})
      .filter((key) => key.startsWith(PREFIX))
      .map((key) => key.slice(PREFIX.length));
  }
}

function read(key: string) {
  const storage = pageStorage();
  return storage ? storage.getItem(PREFIX + key) : readCookie(PREFIX + key);
}

function write(key: string, text: string) {
  try {
    const storage = pageStorage();
    if (storage) storage.setItem(PREFIX + key, text);
    else writeCookie(PREFIX + key, text, COOKIE_DAYS);
  } catch {
    // It is full.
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

/** What belongs to a tab alone. Some browsers keep nothing for it. */
export function inTab<Value>(use: (storage: Storage) => Value): Value | undefined {
  try {
    return use(window.sessionStorage);
  } catch {
    return undefined;
  }
}

/** For the next page of this tab. */
export function leaveInTab(key: string, value: object) {
  inTab((tab) => tab.setItem(key, JSON.stringify(value)));
}

/** What the page before has left in this tab. It is there once. */
export function takeFromTab<Value>(key: string): Value | undefined {
  return inTab((tab) => {
    const left = tab.getItem(key);
    tab.removeItem(key);
    return left ? JSON.parse(left) : undefined;
  });
}

function readCookie(name: string) {
  const cookie = document.cookie.split('; ').find((one) => one.startsWith(`${name}=`));
  return cookie && decodeURIComponent(cookie.slice(name.length + 1));
}

function writeCookie(name: string, value: string, days: number) {
  // biome-ignore lint/suspicious/noDocumentCookie: the cookie store answers later, these values are read at once
  document.cookie = `${name}=${encodeURIComponent(value)}; path=/; max-age=${days * 86_400}`;
}
