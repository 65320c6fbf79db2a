import type { Services } from '../../../shell/services';
import { sendApart } from './sendApart';

/**
 * A guest's cart ends with his session. Keeps what this page has of it now, and gives what puts that into the cart of the
 * session that holds then. It asks the server itself, since a request of the cart may wait for the new session meanwhile.
 */
export function packCart({ cartApi, cartStoreService, defaultListApi, userListStoreService }: Services) {
  const lists = [
    { store: cartStoreService, api: cartApi },
    { store: userListStoreService, api: defaultListApi },
  ].map(({ store, api }) => {
    const lines = store.items.filter(({ quantity }) => quantity > 0).map((item) => ({ item, changes: [] }));
    return { store, api, parts: lines.length ? [{ fields: store.wishes, changes: [] }, ...lines] : [] };
  });
  return async () => {
    for (const { store, api, parts } of lists) {
      if (!parts.length) continue;
      await sendApart(parts, api);
      store.take(await api.get(true));
    }
  };
}

/** Who leaves finds in his cart, on any device, what a lost request has carried. */
export async function sendWaiting({ cartService }: Services) {
  await cartService.cartFetchPromise?.catch(() => {});
  if (cartService.currentEnterpriseService?.hasUnsentChanges) await cartService.sync({ quiet: true });
}
