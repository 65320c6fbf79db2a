import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Services } from '../../../shell/services';
import { getCartInstanceId, getEditedOrderId } from './optimisticList';

/**
 * Fetches changes of other devices. Resolves to `false` after a failure or timeout. Sends the request at once, not
 * after the queued updates.
 */
export async function refreshCart({ cartApi, cartStoreService: cart }: Services) {
  const { serverState } = cart;
  const response = await fetchOptional(() => cartApi.get(true));
  if (!response) return false;
  const isSame =
    getCartInstanceId(response) === getCartInstanceId(serverState) &&
    getEditedOrderId(response) === getEditedOrderId(serverState);
  // If the cart changed while the request was pending, the response may be outdated: fetch again, in the queue.
  const isNewest = isSame && cart.serverState === serverState && !cart.hasUnsentChanges;
  return Boolean(isNewest ? cart.applyServerState(response) : await fetchOptional(() => cart.getShoppingList(true)));
}
