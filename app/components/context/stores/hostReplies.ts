import { EventType } from '../../../platform/comm/eventType';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

const isSameNumber = (one: unknown, other: unknown) =>
  Number.parseInt(String(one), 10) === Number.parseInt(String(other), 10);

/** Sends all stores to the host page. */
export async function sendStores({ kovraCommService, storesService }: Services) {
  const stores = await storesService.fetch();
  kovraCommService.send({
    eventType: EventType.STORES,
    payload: { stores: stores.map(storesService.simplifyStoreDetails) },
  });
}

/** Sends one store to the host page, or nothing if the id is unknown. */
export async function sendStore({ kovraCommService, storesService }: Services, { id, ext_id }: Partial<Store> = {}) {
  const stores = await storesService.fetch();
  const store = stores.find((one) => (id ? isSameNumber(one.id, id) : isSameNumber(one.ext_id, ext_id)));
  if (store) kovraCommService.send({ eventType: EventType.STORE, payload: storesService.simplifyStoreDetails(store) });
}
