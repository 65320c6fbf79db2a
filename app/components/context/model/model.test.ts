import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import type { ContextChange } from '../../../platform/session/auth';
import { startServices } from '../../../testing';
import { storeSupportsIntent } from './shoppingModes';
import { switchMode } from './switchMode';

const shop = (change: object): Profile => ({ config: change });
const catering = shop({
  eComLight: { enabled: true, fulfillmentType: 'pickup' },
  shoppingSelector: { catering: { exists: true }, delivery: { shortTitle: '' } },
});

test.each<[string, Profile, ContextChange, 'delivery' | undefined, string | undefined, string | undefined]>([
  ['nothing chosen', shop({}), {}, undefined, undefined, undefined],
  ['pickup', catering, { intent: 'pickup' }, undefined, 'pickup', 'Pickup'],
  ['another mode asked for', catering, { intent: 'pickup' }, 'delivery', 'pickup', 'Delivery'],
  ['catering, whatever is asked for', catering, { intent: 'catering' }, 'delivery', 'catering', 'Catering Pickup'],
])('%s: the way of shopping and its name', async (_, profile, context, asked, intent, title) => {
  const { auth, shoppingContextService } = startServices('/no-such-page', { profile }).services;
  await auth.ready();
  await auth.setContext(context);
  expect(shoppingContextService.getIntentFromContext()).toBe(intent);
  expect(shoppingContextService.getShoppingModeTitle(asked)).toBe(title);
});

test('stores without pickup and delivery are still good for a list', () => {
  const store = { has_pickup: false, has_delivery: true };
  const ways = ['pickup', 'delivery', 'instore', undefined];
  expect(ways.map((way) => storeSupportsIntent(store, way))).toEqual([false, true, true, true]);
});

test.each([
  ['begins to change an order', false, 'One of your orders is being changed'],
  ['has ended the change of an order', true, 'its change has ended'],
])('who chooses another way while another device %s is told, and nothing changes', async (_, isOrderShown, told) => {
  const { services } = startServices('/404', { shopper: { signedIn: true } });
  const { cartService, cartStoreService, errorModalService, http, userApi } = services;
  const tell = vi.spyOn(errorModalService, 'showMessage').mockResolvedValue();
  const begin = () => http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  const end = () => http.request('DELETE', ['cart', 'modify_order']);
  await vi.waitFor(() => expect(cartService.cart).toBeTruthy(), 20_000);
  if (isOrderShown) await begin().then(() => cartStoreService.getShoppingList());
  await (isOrderShown ? end() : begin());
  await expect(switchMode(services, 'delivery')).resolves.toBe(false);
  expect(tell).toHaveBeenCalledWith(expect.stringContaining(told));
  expect((await userApi.user.get()).context?.intent).toBe('pickup');
});
