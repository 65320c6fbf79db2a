import type { CartItem } from '../../../shared/records/cart';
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
export function openChanges(left: LeftPart['changes'], saved: object, shown: object, isLatest = false, isCopy = false) {
  const open: Fields = {};
  for (const [name, { value, seen }] of Object.entries(left)) {
    const now = (saved as Fields)[name];
    if (name === 'quantity' && !seen) open[name] = Number(value) + Number((shown as Fields)[name] ?? 0);
    else if (isCopy) open[name] = value;
    else if (!isSame(value, now) && (!seen || isLatest || seen.some((one) => isSame(one, now)))) open[name] = value;
  }
  return open;
}
