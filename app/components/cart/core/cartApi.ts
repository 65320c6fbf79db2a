import type { Cart, InStoreList, ShoppingList } from '../../../shared/records/cart';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

type Comparison = 'store' | 'address' | 'timeslot' | 'fulfillment' | 'reservation';

/** All requests except `compare` return the whole list. */
function listApi<List extends Pick<ShoppingList, 'items'>>({ http, sessionToken }: Services, path: readonly string[]) {
  return {
    path,
    get: (quiet = false) => http.request<List>('GET', path, { needs: 'items', quiet }),
    /** Sends changed lines and fields. Quiet: `cartService` shows errors, including those of `remove`. */
    update: (body: Partial<ShoppingList>) => http.request<List>('PUT', path, { body, needs: 'items', quiet: true }),
    /** For `pagehide`: uses `keepalive` and the cached token, so that the request is sent synchronously. */
    updateOnUnload: (body: Partial<ShoppingList>) =>
      http.request<List>('PUT', path, { body, quiet: true, keepalive: true, token: sessionToken.cachedToken }),
    remove: () => http.request<List>('DELETE', path, { body: {}, needs: 'items', quiet: true }),
    /** Returns how a context change would affect the items. */
    compare: <Reply>(change: Comparison, body: object) =>
      http.request<Reply>('POST', [...path, 'compare', change], { body }),
  };
}

export function cartApi(services: Services) {
  return {
    ...listApi<Cart>(services, ['cart']),
    /** Rejects for an invalid cart, with the reasons in the response body. Quiet: the caller shows them. */
    validateCart: (body: object = {}) =>
      services.http.request<Cart>('POST', ['cart', 'validate'], {
        body,
        quiet: true,
        isRepeatable: true,
        timeout: 30_000,
      }),
    /** Starts order edit mode: returns the cart with the items of the order. Quiet: the caller shows errors. */
    modifyOrder: (order: Order) =>
      services.http.request<Cart>('POST', ['cart', 'modify_order'], { body: { order }, quiet: true }),
    /** Leaves order edit mode without changing the order. */
    endOrderModification: () => services.http.request<Cart>('DELETE', ['cart', 'modify_order'], { quiet: true }),
  };
}

/** The in-store shopping list. */
export function defaultListApi(services: Services) {
  return listApi<InStoreList>(services, ['user_lists', 'default']);
}
