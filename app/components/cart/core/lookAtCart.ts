import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Services } from '../../../shell/services';
import { idOf, orderOf } from './optimisticList';

/** The cart shows what other devices have made of it: false where that can't be had. Its own changes don't wait for this. */
export async function lookAtCart({ cartApi, cartStoreService: cart }: Services) {
  const { saved } = cart;
  const held = await fetchOptional(() => cartApi.get(true));
  if (!held) return false;
  const isSame = idOf(held) === idOf(saved) && orderOf(held) === orderOf(saved);
  // An answer that came or comes beside this one may be newer: then it is asked for in its turn.
  const isNewest = isSame && cart.saved === saved && !cart.hasUnsentChanges;
  return Boolean(isNewest ? cart.take(held) : await fetchOptional(() => cart.getShoppingList(true)));
}
