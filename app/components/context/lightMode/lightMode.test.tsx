/*
 * Checks when the catering shop is active, which pages belong to it and how the shopper gets in
 * and out. The tests start the services with a sandbox profile and a shopper, then change the
 * context through `auth`, the mode service or `toggleEComLightMode`. Much of the work continues
 * after a call returns, so page changes and other late effects are polled.
 */
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { catering } from '../../../../sandbox/profiles/catering';
import { cateringShop } from '../../../../sandbox/profiles/cateringShop';
import type { ContextChange } from '../../../platform/session/auth';
import type { Reservation } from '../../../shared/records/store';
import { putOrderInCart, startServices } from '../../../testing';
import { CartListTransferService } from '../../lists/transfer/cartListTransferService';
import { toggleEComLightMode } from './toggleEComLight';

const config = cateringShop.config as object;
const [off, on] = [{ exists: false }, { exists: true }];
const onlyCatering = { catering: on, delivery: off, instore: off, pickup: off };
/**
 * The spread is shallow: this `shoppingSelector` replaces the one of the profile's config as a
 * whole. As catering doesn't exist as a mode, `enableEComLight` goes by the intent alone.
 */
const withoutMode: Profile = { config: { ...config, shoppingSelector: { catering: { exists: false } } } };

// The mode is never set directly here. It follows from the `auth` events that
// `EComLightService.start` listens to, so the rows cover the conditions in `enableEComLight`.
test.each<[string, Profile, ContextChange, boolean]>([
  ['active for catering', cateringShop, { intent: 'catering' }, true],
  ['inactive for pickup', cateringShop, { intent: 'pickup' }, false],
  ['active for pickup if catering is not a separate mode', withoutMode, { intent: 'pickup' }, true],
  ['inactive for delivery', withoutMode, { intent: 'delivery' }, false],
  ['inactive if it is disabled', { config: {} }, { intent: 'pickup' }, false],
])('the catering shop is %s', async (_, profile, context, isOn) => {
  const { services } = startServices('/', { profile });
  await services.auth.ready();
  await services.auth.setContext(context);
  expect(services.eComLightService.inEComLightMode).toBe(isOn);
});

// `setMode(true)` is only a request: it needs either `eComLight.enabled` or catering as the sole
// mode. The last row sets no `eComLight` and so covers the second condition.
test.each<[string, Profile, boolean]>([
  ['opens the catering shop if it is enabled', cateringShop, true],
  ['keeps the regular shop if catering is one of several modes', catering, false],
  ['opens the catering shop if catering is the only mode', { config: { shoppingSelector: onlyCatering } }, true],
])('`setMode` %s', (_, profile, isOn) => {
  const { eComLightService } = startServices('/', { profile }).services;
  eComLightService.setMode(true);
  expect(eComLightService.inEComLightMode).toBe(isOn);
});

test('catering is selected automatically if it is the only mode, even after a refresh of the user', async () => {
  const { auth, router } = startServices('/', { profile: { config: { shoppingSelector: onlyCatering } } }).services;
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  // Loading the user again must not lose the mode that was selected automatically.
  await auth.fetch();
  expect(auth.getCurrentShoppingMode()).toBe('catering');
});

test('`isForbiddenState` allows only categories of the catering shop', async () => {
  const { eComLightService } = startServices('/', { profile: 'cateringShop' }).services;
  const isForbidden = (category_id: number) => eComLightService.isForbiddenState('main.shop.category', { category_id });
  // Until the categories are set, `eComLightCategoryIds` is `undefined` and no category counts as
  // forbidden, so 5 passes. The home page is on the fixed list and is refused regardless.
  expect([isForbidden(5), eComLightService.isForbiddenState('main.home')]).toEqual([false, true]);
  eComLightService.setEComLightCategories({ id: '17', children: [{ id: '1701', children: [{ id: '170101' }] }] });
  expect(eComLightService.eComLightCategoryIds).toEqual(['17', '1701', '170101']);
  // The ids were given as strings and are looked up as numbers, which works because `sameId`
  // compares them. 17 is the root and 170101 a grandchild, so both are allowed; 5 matches none of
  // the three ids.
  expect([17, 170101, 5].map(isForbidden)).toEqual([false, false, true]);
});

test.each([
  [205, true],
  [312, false],
])('a catering page switches to the catering shop if store %s has catering: %s', async (storeId, isSwitched) => {
  const { services } = startServices('/', { profile: 'cateringShop', shopper: { intent: 'pickup', storeId } });
  await services.auth.ready();
  expect(services.eComLightService.switchesOnCateringPages).toBe(isSwitched);
  // The switch would affect an edited order, too.
  putOrderInCart(services);
  // Store 312 was already refused above, so this line matters for store 205, where only the edited
  // order changes the result from true to false.
  expect(services.eComLightService.switchesOnCateringPages).toBe(false);
});

test('the header link switches to the catering shop and back', async () => {
  const { services } = startServices('/', {
    profile: 'cateringShop',
    shopper: { intent: 'pickup', storeId: 312 },
  });
  const { auth, eComLightService, reservationService, rootScope, router, shoppingSelectorService } = services;
  const page = () => [router.globals.current.name, router.globals.params.category_id];
  await expect.poll(() => page()).toEqual(['main.home', undefined]);
  // The current store has no catering.
  void toggleEComLightMode(services);
  // At store 312 the toggle stops after opening the store selector. The mode is only preselected
  // there, not saved, so the toggle has to be called again once a store with catering is set.
  await expect.poll(() => shoppingSelectorService.showing).toBe('storeSelector');
  expect(services.shoppingContextService.selectedFulfillmentType).toBe('catering');
  await auth.update({ store_id: 205 });
  // A grocery timeslot, which is kept until the mode changes.
  const timeslot = { fulfillment_type: 'pickup', source: 'tl_timeslot' };
  // After the switch the current mode is catering, for which `releaseOutdatedTimeslot` looks for
  // the source `tl_timeslot`. Any other source would leave the reservation in place.
  reservationService.reservation = { expiration: '2099-03-05T08:00:00', timeslot } as Reservation;
  // The listener must be registered before `closeModal`, or the event could be missed and the test
  // would hang.
  const selectorClosed = new Promise<void>((resolve) => rootScope.on('contextSelectionComplete', resolve));
  shoppingSelectorService.closeModal();
  await selectorClosed;
  void toggleEComLightMode(services);
  await expect.poll(() => page()).toEqual(['main.shop.category', '17']);
  // Catering is stored as the intent it behaves as, here pickup. Only `shopping_mode` tells it
  // apart from a regular pickup.
  expect(auth.getContext()).toMatchObject({ intent: 'pickup', shopping_mode: 'catering' });
  // `switchMode` doesn't wait for the deletion, so the reservation may still be there when the
  // page has changed.
  await expect.poll(() => reservationService.reservation).toBeNull();
  expect(eComLightService.eComLightLinkIcon).toBe('icon-pickup');
  void toggleEComLightMode(services);
  await expect.poll(() => page()).toEqual(['main.home', undefined]);
  expect(auth.getContext().shopping_mode).toBe('pickup');
});

test('the mode stays the same if the shopper declines to transfer the cart', async () => {
  // One product with quantity 2: `numTotal` below is 1, because the toggle counts products and not
  // pieces.
  const shopper = { intent: 'pickup', storeId: 205, cart: [{ id: 101, quantity: 2 }] } as const;
  const { services } = startServices('/', {
    profile: 'cateringShop',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  const { auth, cartService, get, shoppingContextService, shoppingSelectorService } = services;
  await auth.ready();
  // The toggle reads the cart without loading it. With an empty cart it would skip the transfer
  // and switch at once.
  await cartService.fetch();
  // The rejection stands for the shopper's refusal. It leads to the `catch` branch, which closes
  // the selector before `switchTo` is reached, so the saved mode stays pickup.
  const transfer = vi.spyOn(get(CartListTransferService), 'initializeTransfer').mockRejectedValue('declined');
  const open = vi.spyOn(shoppingSelectorService, 'open').mockResolvedValue(undefined);
  const close = vi.spyOn(shoppingSelectorService, 'closeModal');
  await toggleEComLightMode(services);
  expect(open).toHaveBeenCalledWith('cartToListMigration');
  expect(transfer.mock.calls[0]?.[0]).toMatchObject({
    initialContext: 'pickup',
    updatedContext: 'catering',
    transferData: { numTotal: 1 },
  });
  expect(shoppingContextService.selectedFulfillmentType).toBe('catering');
  expect(close).toHaveBeenCalled();
  expect(auth.getContext().shopping_mode).toBe('pickup');
});

test('an open catering page does not switch back after the catering shop was left in another tab', async () => {
  const shopper = { intent: 'pickup', storeId: 205 } as const;
  const { auth, router, userApi } = startServices('/', { profile: 'cateringShop', shopper }).services;
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  await auth.setContext({ intent: 'catering' });
  await expect.poll(() => router.globals.current.name).toBe('main.shop.category');
  // The API is called directly, so the server has the new mode while the local user still has
  // catering, as after a change in another tab. The next `fetch` brings the two together.
  await userApi.user.updateContext({ intent: 'pickup', shopping_mode: 'pickup' });
  await auth.fetch();
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  // Asks the server rather than the local user: a page that switched back would have saved
  // catering there again.
  expect(await userApi.user.getContext()).toMatchObject({ shopping_mode: 'pickup' });
});
