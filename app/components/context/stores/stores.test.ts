/*
 * Tests distances, the order of `filterStores`, the stores service and the replies to host pages.
 * The filter cases share one small list of made-up stores, while the later tests start the
 * services in a sandbox and use its data.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { EventType } from '../../../platform/comm/eventType';
import { KovraComm } from '../../../platform/comm/kovraComm';
import type { Store } from '../../../shared/records/store';
import { startServices } from '../../../testing';
import { formatDistance, getStoreDistance } from './distance';
import { filterStores, type StoreFilter } from './filterStores';

// The limit applies before rounding: 9.96 is below 10, so it keeps its decimal and becomes '10.0',
// while 10.4 becomes '10'. Exactly 0 has no decimal, but 0.04 gives '0.0'.
test('distances below 10 have one decimal, others none', () => {
  expect([0, 0.04, 9.94, 9.96, 10.4, 12.5].map(formatDistance)).toEqual(['0', '0.0', '9.9', '10.0', '10', '13']);
  // One position has strings and the other numbers, since both are allowed.
  const [raleigh, charlotte] = [
    { latitude: '35.7796', longitude: '-78.6382' },
    { latitude: 35.2271, longitude: -80.8431 },
  ];
  expect(getStoreDistance(raleigh, charlotte)).toBe('130');
  expect(getStoreDistance(raleigh, charlotte, true)).toBe('209');
});

/**
 * The id doubles as the latitude, so seen from latitude 0 the stores are sorted by distance when
 * sorted by id.
 */
const store = (id: number, city: string, more: Partial<Store> = {}) =>
  ({
    id,
    name: `Store ${id}`,
    address: { city },
    location: { latitude: id, longitude: 0 },
    show_pickup: true,
    last_purchased: null,
    ...more,
  }) as Store;
/**
 * Deliberately not in order of distance. Store 4 has an associated store in Cary, so a search for
 * that city would wrongly find it if associated stores were searched.
 */
const stores = [
  store(4, 'Apex', { associated_stores: [store(2, 'Cary')] as Store['associated_stores'] }),
  store(1, 'Cary', { show_pickup: false }),
  store(3, 'Durham', { last_purchased: '2024-01-01' }),
  store(2, 'Cary'),
];
const location = { latitude: 0, longitude: 0 };

// Each row has a title, a filter, the expected ids and the id of `matchedStore`, with 0 for none.
// For 'apex', the order by distance 1, 2, 3, 4 becomes 4, 1, 2, 3 through the match, then 3, 4, 1,
// 2 because store 3 has a previous purchase. With `storeID` 4 the match is still 3, as it is
// picked before the shopper's store moves to the front.
test.each<[string, Omit<StoreFilter, 'allStores'>, number[], number]>([
  ['stores with previous purchases first', {}, [3, 4, 1, 2], 3],
  ['only matches of the search text', { searchTerm: 'cARY ' }, [1, 2], 1],
  ['nothing if the search text doesn’t match', { searchTerm: 'Nowhere' }, [], 0],
  ['stores by distance if a location is given', { location, returnMatchedFor: 'LOCATION_BASED' }, [3, 1, 2, 4], 1],
  [
    'matches of the search text before other stores near the location',
    { location, searchTerm: 'apex', returnMatchedFor: 'SEARCH_BASED' },
    [3, 4, 1, 2],
    4,
  ],
  ['stores with pickup before nearer ones', { location, intent: 'pickup' }, [3, 2, 4, 1], 3],
  ["the shopper's own store first", { location, storeID: '4' }, [4, 3, 1, 2], 3],
  ['stores in normal order if the shopper’s own store is unknown', { location, storeID: 99 }, [3, 1, 2, 4], 3],
])('`filterStores` returns %s', (_, filter, ids, matched) => {
  const found = filterStores(startServices('/no-such-page').services, { allStores: stores, ...filter });
  expect(found.stores.map(({ id }) => id)).toEqual(ids);
  expect(found.matchedStore?.id ?? 0).toBe(matched);
});

test('`StoresService` hides services that a store lacks, and keeps the previous list if a request fails', async () => {
  const { sandbox, services } = startServices('/no-such-page');
  const { storesService } = services;
  await services.auth.ready();
  const all = await storesService.fetch();
  expect(all.filter((one) => one.show_delivery && !one.has_delivery)).toEqual([]);
  sandbox.fail('GET /stores', 500);
  await expect(storesService.fetch()).rejects.toMatchObject({ status: 500 });
  // `toBe` demands the same array, so the failed request must not have replaced or copied the
  // list.
  expect(storesService.stores).toBe(all);
  const [code, unserved] = ['27601', '99999'];
  const [first] = await storesService.fetch({ delivery_postal_code: code, show_delivery: true });
  expect(await storesService.validateDelivery(code, first?.id ?? 0)).toEqual({ isValid: true });
  // Here stores do serve the postal code, but store 1 isn't among them; below, no store serves it
  // at all.
  expect(await storesService.validateDelivery(code, 1)).toEqual({ isValid: false, errorType: 'STORE_NOT_IN_THE_LIST' });
  expect(await storesService.validateDelivery(unserved, 312)).toEqual({ isValid: false, errorType: 'NO_STORES_FOUND' });
});

test('`getAddressCoordinates` supports special characters and returns an empty object for unknown places', async () => {
  const { storesService } = startServices('/no-such-page').services;
  // Unencoded, '#' and '?' would cut the address short within a URL.
  const { latitude, longitude } = await storesService.getAddressCoordinates('12 Main St #4, Raleigh?');
  expect([Math.round(Number(latitude)), Math.round(Number(longitude))]).toEqual([36, -79]);
  expect(await storesService.getAddressCoordinates('Atlantis')).toEqual({});
});

test('host pages get all stores or a single one; `id` takes precedence over `ext_id`', async () => {
  const { services } = startServices('/no-such-page');
  await services.auth.ready();
  // Plays the host page and talks to the services through messages.
  const host = new KovraComm();
  onTestFinished(() => host.destroy());
  const received = vi.fn();
  for (const type of [EventType.STORES, EventType.STORE]) host.listen(type, ({ data }) => received(data.payload));
  host.send({ eventType: EventType.GETSTORES });
  await expect.poll(() => received).toHaveBeenCalledOnce();
  const { stores: sentStores } = received.mock.calls[0]?.[0] ?? {};
  expect(sentStores).toHaveLength(services.storesService.stores.length);
  // Host pages get the simplified details, not the full records.
  expect(sentStores[0]).not.toHaveProperty('has_pickup');
  // Id 999 is unknown and gets no reply, although an `ext_id` is given, too. So the second message
  // received, after the list of stores, is the one for 205.
  host.send({ eventType: EventType.GETSTORE, payload: { id: '999', ext_id: '312' } });
  host.send({ eventType: EventType.GETSTORE, payload: { id: '205', ext_id: '312' } });
  await expect.poll(() => received).toHaveBeenCalledTimes(2);
  expect(received.mock.lastCall?.[0]).toMatchObject({ id: 205 });
});
