import type { CartItem } from '../../../shared/records/cart';
import { deepEqual } from '../../../shared/util/functions';

/** A change of one field: another value, or for "step" so many more than there were. */
interface LeftChange {
  name: string;
  value: unknown;
  /** In milliseconds. */
  at?: number;
  /** It was sent, and nobody has heard whether it arrived. */
  isUnsure?: boolean;
}

/** What waits for the server: changes of a line, or of the list's record. */
export interface LeftPart {
  item?: CartItem;
  /** What the server had when they were made. What it had said nothing of is missing. */
  before: Record<string, unknown>;
  /** In the order made. */
  changes: readonly LeftChange[];
}

export const fieldOf = (name: string) => (name === 'step' ? 'quantity' : name);

/** A missing value is an empty one. */
const isSame = (one: unknown, other: unknown) => deepEqual(one || null, other || null);

/**
 * Those that the server hasn't taken: its value tells how far it has come. One that it can't have from here is somebody's
 * newer word. Over that go only later changes, and steps that were never sent.
 */
export function openChanges({ before, changes }: LeftPart, saved: object, lastChange: number): LeftChange[] {
  return [...new Set(changes.map(({ name }) => fieldOf(name)))].flatMap((field) => {
    const own = changes.filter(({ name }) => fieldOf(name) === field);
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
