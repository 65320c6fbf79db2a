import type { Cart, InStoreList } from '../../shared/records/cart';
import type { Services } from '../../shell/services';

export function cartApi({ httpRequest }: Services) {
  return {
    get: () => httpRequest<Cart>('GET', ['cart']),
    /** Only the changed items are sent. */
    update: (body: Partial<Cart>) => httpRequest<Cart>('PUT', ['cart'], { body }),
    remove: () => httpRequest<Cart>('DELETE', ['cart'], { body: {} }),
    /** What is wrong with the cart comes as the body of a failure. */
    validateCart: (body: object = {}) => httpRequest<unknown>('POST', ['cart', 'validate'], { body, timeout: 30_000 }),
  };
}

/** The list that a shopper takes into the store. */
export function defaultListApi({ httpRequest }: Services) {
  const path = ['user_lists', 'default'];
  return {
    get: () => httpRequest<InStoreList>('GET', path),
    update: (body: Partial<InStoreList>) => httpRequest<InStoreList>('PUT', path, { body }),
    remove: () => httpRequest<InStoreList>('DELETE', path, { body: {} }),
  };
}
