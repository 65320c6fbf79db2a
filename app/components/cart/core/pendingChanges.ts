import type { CartItem } from '../../../shared/records/cart';
import { deepEqual } from '../../../shared/util/functions';

// Persisted by `PendingChangesStorage`: the property names are part of the storage format.

/** A changed field of a line or of the list. `name: 'step'` changes the quantity by `value` instead of setting it. */
interface PendingChange {
  name: string;
  value: unknown;
  /** Timestamp in milliseconds. */
  at?: number;
  /** Sent without a response: the server may have applied it. */
  isUnsure?: boolean;
}

/** Pending changes of one line, or of the list itself if there is no `item`. */
export interface PendingPart {
  item?: CartItem;
  /** Server values from before the changes; fields without a known value are missing. */
  before: Record<string, unknown>;
  /** Oldest first. */
  changes: readonly PendingChange[];
}

export const getField = (name: string) => (name === 'step' ? 'quantity' : name);

/** Treats missing, null and empty values as equal. */
const isSame = (one: unknown, other: unknown) => deepEqual(one || null, other || null);

/**
 * Returns the changes that the server has not applied. It finds the last change whose result equals the server value.
 * If there is none, another device has changed the field: then only later changes and unsent steps are left.
 */
export function getUnappliedChanges(
  { before, changes }: PendingPart,
  saved: object,
  lastChange: number,
): PendingChange[] {
  return [...new Set(changes.map(({ name }) => getField(name)))].flatMap((field) => {
    const own = changes.filter(({ name }) => getField(name) === field);
    if (!(field in before)) return own;
    const values = [before[field]];
    for (const { name, value } of own) values.push(name === 'step' ? Number(values.at(-1)) + Number(value) : value);
    const sent = own.findLastIndex(({ isUnsure }) => isUnsure) + 1;
    const taken = values.findLastIndex(
      (value, at) => at <= sent && isSame(value, (saved as Record<string, unknown>)[field]),
    );
    if (taken >= 0) return own.slice(taken);
    return own.filter(({ at = 0, isUnsure, name }) => at >= lastChange || (name === 'step' && !isUnsure));
  });
}
