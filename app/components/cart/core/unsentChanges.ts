import type { CartItem, ShoppingList } from '../../../shared/records/cart';
import type { ItemDelta } from './cartItems';

/** What the server hasn't taken when the page goes away. */
interface UnsentChanges {
  items: readonly CartItem[];
  deltas: readonly ItemDelta[];
  fields: readonly Partial<ShoppingList>[];
}

type ListIdentity = Pick<ShoppingList, 'cart_instance_id' | 'href' | 'id'>;

const keyOf = ({ href }: ListIdentity) => `kovra-unsent${href}`;

/** An order or a log-out makes a new cart, which must not get what was meant for the old one. */
const idOf = ({ cart_instance_id, id }: ListIdentity) => String(cart_instance_id || id);

/** Each tab keeps its own, for as long as it is open. */
export function keepUnsent(list: ListIdentity, changes: UnsentChanges) {
  const isEmpty = !changes.deltas.length && !changes.fields.length;
  try {
    if (isEmpty) sessionStorage.removeItem(keyOf(list));
    else sessionStorage.setItem(keyOf(list), JSON.stringify({ id: idOf(list), ...changes }));
  } catch {
    // Without storage, or with a full one, a reload forgets them.
  }
}

export function takeUnsent(list: ListIdentity): UnsentChanges | undefined {
  try {
    const kept: (UnsentChanges & { id: string }) | null = JSON.parse(sessionStorage.getItem(keyOf(list)) ?? 'null');
    sessionStorage.removeItem(keyOf(list));
    return kept?.id === idOf(list) ? kept : undefined;
  } catch {
    return undefined;
  }
}
