/*
 * Runs the prompts against a complete shop with a sandbox server. The first test opens the
 * delivery dialog directly. The others reach a prompt through a product search without results,
 * and check which mode it names and what happens to mode, cart and store selection after a click.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { clickButton, openShop, putOrderInCart } from '../../../testing';
import { offerDelivery } from './offerDelivery';

test('the prompt offers delivery for a store without pickup, and closes all other dialogs', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  const { auth, errorModalService, modals, router, shoppingContextService } = services;
  // The first page change closes open dialogs.
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  // The prompt dismisses this dialog, and nothing here awaits its result, so a rejection has to be
  // swallowed.
  errorModalService.open('Another dialog').catch(() => {});
  offerDelivery(services);
  expect(modals.dialogs).toHaveLength(1);
  await clickButton('Back to Groceries');
  expect(auth.getContext().intent).toBe('pickup');

  // The first prompt was closed by its link, which must leave the mode alone. A second one is
  // needed to test the other button.
  offerDelivery(services);
  await clickButton('Switch to Delivery');
  // The store selection opens only after the switch has succeeded, so once this field is found,
  // the checks below need no polling.
  await screen.findByRole('textbox', { name: 'Enter zip code' });
  expect(auth.getContext().intent).toBe('delivery');
  expect(shoppingContextService.selectedFulfillmentType).toBe('delivery');
});

const catering: Profile = {
  config: { shoppingSelector: { catering: { exists: true } }, eComLight: { enabled: true, fulfillmentType: 'pickup' } },
};

/** Opens a search without results for pickup. `modes` are those with results. */
async function searchWithoutResults(modes: string[], profile?: Profile, cart = [{ id: 101, quantity: 1 }]) {
  const shop = openShop('/no-such-page', { profile, shopper: { intent: 'pickup', storeId: 312, cart } });
  await shop.services.auth.ready();
  // Despite the method's name this is a successful response: status 200 with an empty list, plus
  // the modes that the prompt can offer.
  shop.sandbox.fail('GET /store_products', 200, 1, { items: [], item_count: 0, available_context_types: modes });
  // The term has 54 characters: `<b>` padded to 50, then "more". The heading is expected to end
  // after the first 50 and to show the tag as plain text.
  await shop.services.router.stateService.go('main.search', { search_term: `${'<b>'.padEnd(50, '-')}more` });
  await screen.findByText(`Unavailable for Pickup: ${'<b>'.padEnd(50, '-')}`);
  return shop;
}

test('a prompt keeps the shopping mode if the server rejects the change', async () => {
  const { sandbox, services } = await searchWithoutResults(['delivery']);
  sandbox.fail('PATCH /user/context', 400, 1, { message: 'Not today.' });
  await clickButton('Switch to Delivery');
  await screen.findByText('Not today.');
  expect(services.auth.getContext().intent).toBe('pickup');
  // The store selection must stay closed, because it may only follow a successful switch.
  expect(services.shoppingSelectorService.isShowing()).toBe(false);
});

test('the mode can’t change while an order fulfilled by Trellisco is edited', async () => {
  const { services } = await searchWithoutResults(['delivery']);
  // The order changes state outside of a user event, so `act` is needed to have the button
  // rendered again before the check.
  act(() => putOrderInCart(services, { id: 1, ext_data: { trellisco_order_url: '/orders/1' } }));
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Switch to Delivery' }).disabled).toBe(true);
});

// The default cart holds one product, which is what makes the question with "Cancel" appear.
test('the shopping mode stays pickup if the shopper declines to switch without the cart', async () => {
  const { services } = await searchWithoutResults(['catering'], catering);
  await clickButton('Switch to Catering');
  await clickButton('Cancel');
  await waitFor(() => expect(services.shoppingContextService.effectiveMode).toBe('pickup'));
  expect(services.auth.getContext().shopping_mode).not.toBe('catering');
});

// The empty list replaces the default cart. The store selection then has to follow the first click
// directly.
test('the prompt switches to catering without a question about an empty cart', async () => {
  await searchWithoutResults(['catering'], catering, []);
  await clickButton('Switch to Catering');
  await screen.findByText('Select Your Home Store');
});

test('the prompt names the catering shop if that has no results', async () => {
  const { services } = openShop('/faq', { profile: catering, shopper: { storeId: 205 } });
  await services.auth.ready();
  // The mode is changed before the search, so the heading must use the name of the catering mode,
  // not plain "Pickup".
  await act(() => services.auth.setIntent('catering'));
  await services.router.stateService.go('main.search', { search_term: 'milk' });
  await screen.findByText('Unavailable for Catering Pickup: milk');
});

test('the prompt shows the current shopping mode after a change on another device', async () => {
  const { services } = openShop('/faq', { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  await services.auth.ready();
  const context = { intent: 'delivery', shopping_mode: 'delivery', deliveryPostalCode: '27514' };
  // Sent past `auth`, so only the server knows about the new mode at first, as after a change
  // elsewhere.
  await services.http.request('PATCH', ['user', 'context'], { body: context });
  await services.router.stateService.go('main.search', { search_term: 'wine' });
  await screen.findByText('Unavailable for Delivery: wine');
});
