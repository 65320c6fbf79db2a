import type { Services } from '../../../shell/services';
import { sendByBisection } from './sendByBisection';

/**
 * Copies a guest's lists, which are lost when the session expires. The returned function adds them to the lists of the
 * new session. It bypasses the cart's queue, which may be blocked by a request that waits for the new session.
 */
export function captureCart({ cartApi, cartStoreService, defaultListApi, userListStoreService }: Services) {
  const lists = [
    { store: cartStoreService, api: cartApi },
    { store: userListStoreService, api: defaultListApi },
  ].map(({ store, api }) => {
    const lines = store.items.filter(({ quantity }) => quantity > 0).map((item) => ({ item, changes: [] }));
    return { store, api, parts: lines.length ? [{ fields: store.orderPreferences, changes: [] }, ...lines] : [] };
  });
  return async () => {
    for (const { store, api, parts } of lists) {
      if (!parts.length) continue;
      await sendByBisection(parts, api);
      store.applyServerState(await api.get(true));
    }
  };
}

/** Sends pending changes before a login or logout. */
export async function sendPendingChanges({ cartService }: Services) {
  await cartService.cartFetchPromise?.catch(() => {});
  if (cartService.currentListStore?.hasUnsentChanges) await cartService.sync({ quiet: true });
}
