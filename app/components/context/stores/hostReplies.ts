import { EventType } from '../../../platform/comm/eventType';
import type { Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

const isSameNumber = (one: unknown, other: unknown) =>
  Number.parseInt(String(one), 10) === Number.parseInt(String(other), 10);

/** Tells a host page of all stores. */
export async function sendStores({ kovraCommService, storesService }: Services) {
  const stores = await storesService.fetch();
  kovraCommService.send({
    eventType: EventType.STORES,
    payload: { stores: stores.map(storesService.simplifyStoreDetails) },
  });
}

/** Tells a host page of one store; nothing when there is none of that id. */
export async function sendStore({ kovraCommService, storesService }: Services, { id, ext_id }: Partial<Store> = {}) {
  const stores = await storesService.fetch();
  const store = stores.find((one) => (id ? isSameNumber(one.id, id) : isSameNumber(one.ext_id, ext_id)));
  if (store) kovraCommService.send({ eventType: EventType.STORE, payload: storesService.simplifyStoreDetails(store) });
}
