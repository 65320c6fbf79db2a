import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { Services } from '../../../shell/services';
import { getCartInstanceId, getEditedOrderId } from './optimisticList';

/**
 * Applies changes that other devices have made to the displayed cart. Changes nothing if the server has another cart
 * now, such as an order that another device edits, or if this one has changed while the request was pending.
 */
export async function applyRemoteChanges({ cartApi, cartStoreService: cart }: Services) {
  const { serverState } = cart;
  const response = await fetchOptional(() => cartApi.get(true));
  if (!response) return 'failed';
  const isSame =
    getCartInstanceId(response) === getCartInstanceId(serverState) &&
    getEditedOrderId(response) === getEditedOrderId(serverState);
  if (!isSame || cart.serverState !== serverState || cart.hasUnsentChanges) return 'outdated';
  cart.applyServerState(response);
  return 'applied';
}

/**
 * Fetches the cart of the server. Resolves to `false` after a failure or timeout. Sends the request at once, not after
 * the queued updates.
 */
export async function refreshCart(services: Services) {
  const result = await applyRemoteChanges(services);
  // Fetch again, in the queue.
  if (result === 'outdated') return Boolean(await fetchOptional(() => services.cartStoreService.getShoppingList(true)));
  return result === 'applied';
}
