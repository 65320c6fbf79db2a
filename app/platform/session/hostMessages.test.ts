/*
 * Plays the host page with a second `KovraComm` that talks to the storefront's services. The first
 * test sends requests and polls the answers as a guest, then signed in. The second holds back the
 * cart response to check that a store change waits until it is known whether an order is being
 * edited. Messages arrive asynchronously, hence the polling.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startServices } from '../../testing';
import { EventType } from '../comm/eventType';
import { KovraComm } from '../comm/kovraComm';

const { AUTHENTICATEDUSER, GETUSERPROFILE, LOGGEDIN, UPDATESTORE, USERPROFILE } = EventType;

test('host pages get the user, and can change the store unless the shopper declines', async () => {
  const host = new KovraComm();
  onTestFinished(() => host.destroy());
  const received: Record<string, unknown> = {};
  // Keeps just the latest payload of each type, so a test deletes an entry to wait for a fresh
  // message.
  for (const type of [LOGGEDIN, USERPROFILE])
    host.listen(type, ({ data }) => Object.assign(received, { [type]: data.payload }));
  const { services } = startServices('/');
  await services.auth.ready();
  await expect
    .poll(() => received[LOGGEDIN])
    .toMatchObject({ authenticated: false, firstName: 'Trial User', store: { id: 312 } });

  host.send({ eventType: GETUSERPROFILE });
  await expect.poll(() => received[USERPROFILE]).toHaveProperty('error');

  // Stands for a shopper who declines, once; the next call runs the real comparison.
  const compare = vi.spyOn(services.compareCartService, 'compareCart').mockResolvedValueOnce(undefined);
  // The same request is sent twice: declined, it reports the old store 312; accepted, it reports
  // 205.
  for (const id of [312, 205]) {
    delete received[LOGGEDIN];
    host.send({ eventType: UPDATESTORE, payload: { store_id: '205' } });
    await expect.poll(() => received[LOGGEDIN]).toMatchObject({ store: { id } });
  }
  // The host sent the string `'205'`, but the change carries the numeric id of the matching store.
  expect(compare).toHaveBeenCalledWith('store', { store_id: 205 });

  await services.auth.login('emma@example.com', 'groceries1');
  host.send({ eventType: AUTHENTICATEDUSER });
  await expect.poll(() => received[LOGGEDIN]).toMatchObject({ authenticated: true, firstName: 'Emma' });
  host.send({ eventType: GETUSERPROFILE });
  await expect.poll(() => received[USERPROFILE]).toMatchObject({ email: 'emma@example.com', phone: '9195550142' });
});

test('a host page cannot change the store in order edit mode, even before the cart is loaded', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  const { auth, cartApi, kovraCommService, storesService } = services;
  const { get } = cartApi;
  // An `order` in the cart is what puts the storefront into order edit mode here.
  cartApi.get = async (quiet) => ({ ...(await get(quiet)), order: { id: 1 } }) as never;
  const releaseRequest = sandbox.holdRequest('GET /cart');
  const onLoggedIn = vi.fn();
  kovraCommService.listen(EventType.LOGGEDIN, onLoggedIn);
  await expect.poll(() => onLoggedIn.mock.calls).toHaveLength(1);
  const fetchStores = vi.spyOn(storesService, 'fetch');
  kovraCommService.send({ eventType: EventType.UPDATESTORE, payload: { store_id: 205 } });
  // Once the stores have arrived, the handler goes on to the cart, whose request is still held.
  await expect.poll(() => fetchStores.mock.settledResults).toHaveLength(1);
  releaseRequest();
  // The second message ends the handling of the request, so the store can be checked only after
  // it.
  await expect.poll(() => onLoggedIn.mock.calls).toHaveLength(2);
  expect(auth.getStore()).toBe(312);
});
