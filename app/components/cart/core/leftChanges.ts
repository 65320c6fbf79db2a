import { inTab, pageStorage } from '../../../platform/storage/legacyStorage';
import type { CartItem } from '../../../shared/records/cart';
import type { Id } from '../../../shared/records/common';
import { deepEqual } from '../../../shared/util/functions';

/** A changed value, and what the server may have in its place: anything else is somebody's newer word. */
interface LeftChange {
  value: unknown;
  /** Without it the server had said nothing when the change was made. */
  seen?: unknown[];
}

/** What waits for the server: changes of a line, or of the list's record. */
export interface LeftPart {
  item?: CartItem;
  /** When it was changed last, in milliseconds. */
  at?: number;
  changes: Record<string, LeftChange>;
}

type Fields = Record<string, unknown>;

export function leftChanges(names: readonly string[], changes: readonly object[], saved: object | null) {
  const left: Record<string, LeftChange> = {};
  for (const name of names) {
    const values = changes.flatMap((change) => (name in change ? [(change as Fields)[name]] : []));
    const value = values.pop();
    if (value !== undefined) left[name] = { value, ...(saved && { seen: [(saved as Fields)[name], ...values] }) };
  }
  return left;
}

/** A missing value is an empty one. */
const isSame = (one: unknown, other: unknown) => deepEqual(one || null, other || null);

/** The values that are still to be changed. How many were chosen without knowing of others comes on top of these. */
export function openChanges(left: LeftPart['changes'], saved: object, shown: object, isLatest = false) {
  const open: Fields = {};
  for (const [name, { value, seen }] of Object.entries(left)) {
    const now = (saved as Fields)[name];
    if (name === 'quantity' && !seen) open[name] = Number(value) + Number((shown as Fields)[name] ?? 0);
    else if (!isSame(value, now) && (!seen || isLatest || seen.some((one) => isSame(one, now)))) open[name] = value;
  }
  return open;
}

/** What a page has not brought to the server, and whose it is. */
export interface Left {
  shopper: Id | undefined;
  isGuest: boolean;
  /** An order makes a new cart, which must not get what was meant for the old one. */
  cart: string | null;
  parts: LeftPart[];
}

/**
 * Keeps what waits for the server in the browser. A page goes on with what the one before it in its tab has left, and
 * the first page of a tab with what closed tabs have left.
 */
export class LeftStorage {
  private readonly key: string;
  /** Pages that may have left something. */
  private before: string[];
  private release: (() => void) | undefined = undefined;

  constructor(prefix: string) {
    this.key = prefix + Math.random().toString(36).slice(2);
    const all = Object.keys(pageStorage() ?? {}).filter((key) => key.startsWith(prefix));
    this.before = inTab((storage) => storage.getItem(prefix))?.split(' ') ?? all;
    inTab((storage) => storage.removeItem(prefix));
    window.addEventListener('pagehide', () => {
      inTab((storage) => storage.setItem(prefix, [...this.before, this.key].join(' ')));
    });
  }

  keep(left: Left | undefined) {
    if (!left) {
      pageStorage()?.removeItem(this.key);
      this.release?.();
      this.release = undefined;
      return;
    }
    try {
      pageStorage()?.setItem(this.key, JSON.stringify(left));
    } catch {
      // The storage is full: they are kept for as long as the page is open.
    }
    if (!this.release) this.showPresence();
  }

  /** Other pages see by the lock that this one is still there. */
  private showPresence() {
    const isOver = new Promise<void>((resolve) => {
      this.release = resolve;
    });
    navigator.locks?.request(this.key, () => isOver).catch(() => {});
  }

  /** Whoever has gone on with it forgets it. */
  async findLeft() {
    const found: { left: Left; forget: () => void }[] = [];
    const storage = pageStorage();
    for (const key of this.before) {
      const find = () => {
        const left: Left = JSON.parse(storage?.getItem(key) ?? '{ "parts": [] }');
        found.push({ left, forget: () => storage?.removeItem(key) });
      };
      if (navigator.locks) await navigator.locks.request(key, { ifAvailable: true }, (lock) => lock && find());
      else find();
    }
    this.before = [];
    return found;
  }
}
