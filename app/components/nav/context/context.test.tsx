/*
 * Runs the phone's selector button, the banner dialog and `changeStore` against a shop set up by
 * the testing helpers. The first two tests render the app and act through its buttons. The last
 * one starts only the services and calls `changeStore` directly, so it checks the result and the
 * stored user instead of the page.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Store } from '../../../shared/records/store';
import { openShop, putOrderInCart, startServices } from '../../../testing';
import { changeStore } from './changeStore';
import { openMobileContextSelector } from './openMobileContextSelector';

test('the mobile selector shows the shopping mode and opens the shopping selector', async () => {
  const { services } = openShop('/shop', { phone: true, shopper: { intent: 'pickup' } });
  const button = await screen.findByRole('button', { name: /Pickup$/ });
  // The order arrives after the button was found, so the next check proves that a cart with an
  // order leaves the button enabled.
  act(() => putOrderInCart(services));
  expect(button).toHaveProperty('disabled', false);
  act(() => openMobileContextSelector(services));
  await waitFor(() => expect(services.shoppingSelectorService.showing).toBe('shoppingContext'));
});

test('opens the banner dialog, which disables stores without the shopping mode and changes the store', async () => {
  const banner = (key: string) => ({ bannerSlug: key, bannerExtId: key, name: `${key} Market` });
  // With this flag, `openMobileContextSelector` opens the banner dialog instead of the shopping
  // selector.
  const multipleBanners = { enableNonTabulatedView: true, banners: [banner('elm'), banner('oak')] };
  const { sandbox, services } = openShop('/404', {
    phone: true,
    profile: { config: { multipleBanners } },
    shopper: { intent: 'pickup' },
  });
  // `user` is read right after this, so the session has to be ready first.
  await services.auth.ready();
  const currentStore = services.auth.user?.store as Store;
  const { latitude, longitude } = currentStore.location;
  // Moves a store along the latitude only, which makes its distance easy to predict: 0.1 degrees
  // are about 11.1 km or 6.9 miles, and 0.2 degrees about 13.8 miles, shown as 14.
  const other = (id: number, key: string, degrees: number, has_pickup: boolean) => ({
    id,
    store_banner: { key, name: `${key} Market` },
    location: { latitude: Number(latitude) + degrees, longitude },
    has_pickup,
    has_delivery: true,
  });
  const store = {
    ...currentStore,
    ext_id: 'elm',
    store_banner: { key: 'elm', name: 'elm Market' },
    associated_stores: [other(205, 'oak', 0.1, true), other(431, 'ash', 0.2, false)],
  };
  act(() => services.auth.updateLocalUser({ store }));
  fireEvent.click(await screen.findByRole('button', { name: /elm Market/ }));

  const dialog = await screen.findByRole('dialog', { name: 'Please Select' });
  const rows = await within(dialog).findAllByRole('listitem');
  expect(rows.map((row) => row.querySelector('small')?.textContent)).toEqual(['0 m', '6.9 m', '14 m']);
  const buttons = within(dialog).getAllByRole<HTMLButtonElement>('button', { name: 'Select' });
  const disabled = () => buttons.map((button) => button.disabled);
  // The shopper's mode is pickup and the third store, `ash`, has none, so its button alone is
  // disabled.
  expect(disabled()).toEqual([false, false, true]);

  // The first attempt fails and puts an error dialog on top of the banner dialog. Closing it must
  // make the buttons usable again, since the second attempt clicks the same one.
  sandbox.fail('PATCH /user', 400);
  fireEvent.click(buttons[1] as HTMLElement);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(2));
  act(() => services.modals.dialogs[1]?.close());
  await waitFor(() => expect(disabled()).toEqual([false, false, true]));
  fireEvent.click(buttons[1] as HTMLElement);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
  expect([services.auth.getStore(), services.router.globals.current.name]).toEqual([205, 'main.home']);
});

test('`changeStore` doesn’t change the store of an order that another device has started to edit', async () => {
  const { services } = startServices('/404', { shopper: { signedIn: 'emma', intent: 'pickup', storeId: 205 } });
  const { auth, cartService, http } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // This request bypasses `cartService`, as a change made on another device would.
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  expect(await changeStore(services, { id: 702 } as Store)).toBe(false);
  expect((await auth.fetch()).store?.id).not.toBe(702);
});
