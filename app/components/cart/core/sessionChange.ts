import type { Services } from '../../../shell/services';
import { sendApart } from './sendApart';

/**
 * A guest's cart ends with his session: what this page has of it goes into that of the new one. It asks the server itself,
 * since it may run while a request of the cart waits for the new session.
 */
export async function bringCartAlong({ cartApi, cartStoreService, defaultListApi, userListStoreService }: Services) {
  const lists = [
    { store: cartStoreService, api: cartApi },
    { store: userListStoreService, api: defaultListApi },
  ];
  for (const { store, api } of lists) {
    const items = store.items.filter(({ quantity }) => quantity > 0);
    if (!items.length) continue;
    await sendApart([{ fields: store.wishes, changes: [] }, ...items.map((item) => ({ item, changes: [] }))], api);
    store.take(await api.get(true));
  }
}

/** Who leaves finds in his cart, on any device, what a lost request has carried. */
export async function sendWaiting({ cartService }: Services) {
  await cartService.cartFetchPromise?.catch(() => {});
  if (cartService.currentEnterpriseService?.hasUnsentChanges) await cartService.sync({ quiet: true });
}
