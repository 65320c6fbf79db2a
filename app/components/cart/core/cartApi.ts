import type { Cart, InStoreList, ShoppingList } from '../../../shared/records/cart';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';

/** What a change of store, time or way of shopping is compared by. */
type Comparison = 'store' | 'address' | 'timeslot' | 'fulfillment' | 'reservation';

/** Requests of a list that the shopper fills. All but the comparison answer with the whole list as it is then. */
function listApi<List extends Pick<ShoppingList, 'items'>>({ http, sessionToken }: Services, path: readonly string[]) {
  return {
    path,
    /** The shopper isn't told when it is only asked to be sure. */
    get: (quiet = false) => http.request<List>('GET', path, { needs: 'items', quiet }),
    /** Carries what has changed. `cartService` tells what goes wrong, as it does for an emptied list. */
    update: (body: Partial<ShoppingList>) => http.request<List>('PUT', path, { body, needs: 'items', quiet: true }),
    /** For a page that goes away: the request leaves at once, and goes on without it. */
    updateAtLast: (body: Partial<ShoppingList>) =>
      http.request<List>('PUT', path, { body, quiet: true, keepalive: true, token: sessionToken.cachedToken }),
    remove: () => http.request<List>('DELETE', path, { body: {}, needs: 'items', quiet: true }),
    /** What a change would do to the goods. */
    compare: <Reply>(change: Comparison, body: object) =>
      http.request<Reply>('POST', [...path, 'compare', change], { body }),
  };
}

export function cartApi(services: Services) {
  return {
    ...listApi<Cart>(services, ['cart']),
    /** What is wrong with the cart comes as the body of a failure, for the caller to tell. */
    validateCart: (body: object = {}) =>
      services.http.request<Cart>('POST', ['cart', 'validate'], { body, quiet: true, timeout: 30_000 }),
    /** The goods of a placed order take the place of the cart's, to be changed. The caller tells what goes wrong. */
    modifyOrder: (order: Order) =>
      services.http.request<Cart>('POST', ['cart', 'modify_order'], { body: { order }, quiet: true }),
    /** The order stays as it was. */
    endOrderModification: () => services.http.request<Cart>('DELETE', ['cart', 'modify_order'], { quiet: true }),
  };
}

/** The list that a shopper takes into the store. */
export function defaultListApi(services: Services) {
  return listApi<InStoreList>(services, ['user_lists', 'default']);
}
