import { dequal } from 'dequal';
import type { CartItem } from '../../../shared/records/cart';
import { EDITABLE_FIELDS } from './cartItems';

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

/** Pending changes of one line. */
export type PendingLine = PendingPart & { item: CartItem };

const changeQuantity = (quantity: number, { name, value }: PendingChange) =>
  // Rounded because of floating-point errors: weights have steps of 0.1.
  name === 'step' ? Number((quantity + Number(value)).toFixed(4)) : Number(value);

/** Turns quantities into steps, so that the changes fit another cart, where the line may have another quantity. */
export function makeRelative(line: PendingLine): PendingLine {
  const isQuantity = ({ name }: PendingChange) => getField(name) === 'quantity';
  const quantities = line.changes.filter(isQuantity);
  const before = Number(line.before.quantity ?? 0);
  const sent = quantities.filter(({ isUnsure }) => isUnsure).reduce(changeQuantity, before);
  const steps = [
    { name: 'step', value: sent - before, isUnsure: true },
    { name: 'step', value: quantities.reduce(changeQuantity, before) - sent },
  ];
  return {
    ...line,
    changes: [...steps.filter(({ value }) => value), ...line.changes.filter((change) => !isQuantity(change))],
  };
}

/** Returns the changes that add a complete line, with comment and substitution setting. */
export function getAddition(item: CartItem): PendingLine {
  const names = EDITABLE_FIELDS.filter((name) => item[name] !== undefined);
  return makeRelative({ item, before: {}, changes: names.map((name) => ({ name, value: item[name] })) });
}

/** Treats missing, null and empty values as equal. */
const isSame = (one: unknown, other: unknown) => dequal(one || null, other || null);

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
    for (const change of own)
      values.push(field === 'quantity' ? changeQuantity(Number(values.at(-1)), change) : change.value);
    const sent = own.findLastIndex(({ isUnsure }) => isUnsure) + 1;
    const taken = values.findLastIndex(
      (value, index) => index <= sent && isSame(value, (saved as Record<string, unknown>)[field]),
    );
    if (taken >= 0) return own.slice(taken);
    return own.filter(({ at = 0, isUnsure, name }) => at >= lastChange || (name === 'step' && !isUnsure));
  });
}
