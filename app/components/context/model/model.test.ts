/*
 * Checks how modes are named and detected, which stores suit a mode, and that `switchMode` backs
 * out when an order edit has changed elsewhere. The first and last tests use started services; the
 * middle one calls a plain function.
 */
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import type { ContextChange } from '../../../platform/session/auth';
import { startServices } from '../../../testing';
import { storeSupportsIntent } from './shoppingModes';
import { switchMode } from './switchMode';

const shop = (change: object): Profile => ({ config: change });
/**
 * Catering is stored with the intent pickup in this shop, so `getIntentFromContext` has to tell
 * the two apart.
 */
const catering = shop({
  eComLight: { enabled: true, fulfillmentType: 'pickup' },
  shoppingSelector: { catering: { exists: true }, delivery: { shortTitle: '' } },
});

// For a pickup user, a given 'delivery' decides the title but not the intent. In the catering shop
// `inEComLightMode` takes precedence, so the same argument yields 'Catering Pickup'.
test.each<[string, Profile, ContextChange, 'delivery' | undefined, string | undefined, string | undefined]>([
  ['an empty context', shop({}), {}, undefined, undefined, undefined],
  ['pickup', catering, { intent: 'pickup' }, undefined, 'pickup', 'Pickup'],
  ['another mode than the user’s', catering, { intent: 'pickup' }, 'delivery', 'pickup', 'Delivery'],
  [
    'catering, which ignores the given mode',
    catering,
    { intent: 'catering' },
    'delivery',
    'catering',
    'Catering Pickup',
  ],
])(
  '`shoppingContextService` returns the mode and its display name for %s',
  async (_, profile, context, givenMode, intent, title) => {
    const { auth, shoppingContextService } = startServices('/no-such-page', { profile }).services;
    await auth.ready();
    await auth.setContext(context);
    expect(shoppingContextService.getIntentFromContext()).toBe(intent);
    expect(shoppingContextService.getShoppingModeTitle(givenMode)).toBe(title);
  },
);

test('`storeSupportsIntent` accepts every store for in-store shopping', () => {
  const store = { has_pickup: false, has_delivery: true };
  const modes = ['pickup', 'delivery', 'instore', undefined];
  // Only pickup and delivery are looked up in the store; in-store and a missing mode fall through
  // to true.
  expect(modes.map((mode) => storeSupportsIntent(store, mode))).toEqual([false, true, true, true]);
});

test.each([
  ['has started an order edit', false, 'One of your orders is being changed'],
  ['has ended an order edit', true, 'the order was also being changed'],
])('`switchMode` shows a message and changes nothing if another device %s', async (_, isOrderEdited, message) => {
  const { services } = startServices('/404', { shopper: { signedIn: true } });
  const { cartService, cartStoreService, errorModalService, http, userApi } = services;
  const showMessage = vi.spyOn(errorModalService, 'showMessage').mockResolvedValue();
  const startEdit = () => http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  const endEdit = () => http.request('DELETE', ['cart', 'modify_order']);
  // `verifyEditedOrder` approves the change at once while no cart is loaded, so the test would
  // prove nothing without this wait.
  await vi.waitFor(() => expect(cartService.cart).toBeTruthy(), 20_000);
  // The local cart has to learn of order 7001 first. The edit is then ended by a bare request that
  // the cart service doesn't see, so the expected id is 7001 and the re-fetched cart has none.
  if (isOrderEdited) await startEdit().then(() => cartStoreService.getShoppingList());
  await (isOrderEdited ? endEdit() : startEdit());
  await expect(switchMode(services, 'delivery')).resolves.toBe(false);
  expect(showMessage).toHaveBeenCalledWith(expect.stringContaining(message));
  // Read from the server, to show that `setIntent` was never reached.
  expect((await userApi.user.get()).context?.intent).toBe('pickup');
});
