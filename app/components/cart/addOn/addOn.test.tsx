/*
 * Runs the add-on request page and the page for adding items to an order inside a whole rendered
 * shop. Each test opens its own shop with a signed-in shopper, reaches its page through the router
 * or by clicking, and then compares the screen, the cart and the stored order. `sandbox` loses,
 * holds or fails single requests, and some tests call the APIs directly to act as a second device.
 * Before they cut a connection or leave the page, most steps wait until the cart has stopped
 * syncing, so that a late save can't blur the result.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { when } from 'mobx';
import { expect, test, vi } from 'vitest';
import type { Services } from '../../../shell/services';
import { clickButton, openShop } from '../../../testing';
import { getOrderedLines } from '../../account/orders/edit/editedLines';
import '../../account/orders/orderPages';
import { Orders } from '../../account/orders/orders';
import { AddingItems, APPEND_STATE } from './addingItems';

/**
 * Put into the cart by a direct request, never by a click, to stand for what a second device has
 * added.
 */
const MILK = 201;
/** More expensive in the shopper's own store. */
const LEMONS = 134;
const HAM_WITH_OPTIONS = 301;
/** Sold in steps of 0.25 lb. */
const GINGER = 172;

test('an add-on request for a placed order is priced by quantity, survives a lost response and leaves the cart unchanged', async () => {
  const profile = { config: { react: { enableHeader: true } } };
  const { sandbox, services } = openShop('/404', { profile, shopper: { signedIn: 'olivia' } });
  // `findByRole` rejects if there are several matches, so this waits until the shop has rendered
  // exactly one combobox.
  await screen.findByRole('combobox');
  const { cartService, productDetailsModal, router } = services;
  const order = await services.get(Orders).fetch(7002);
  // The state takes the order object itself as a parameter. It redirects unless the order has an
  // id and `can_add_items`, so the heading below also proves that this order accepts requests.
  await router.stateService.go('orderAddOn', { order });
  await screen.findByRole('heading', { name: 'Request add on for Order #7002' });
  // The header's search would add to the cart.
  expect(screen.getAllByRole('combobox')).toHaveLength(1);

  productDetailsModal.open(HAM_WITH_OPTIONS);
  await waitFor(() => expect(document.querySelector('.product-view-title')).toBeTruthy());
  // The title is already there, so the missing styles can't be explained by a dialog that hasn't
  // rendered yet.
  expect(document.querySelector('.preparation-styles')).toBeNull();
  screen.getByText(/^Products with options can't be requested/);

  productDetailsModal.open(LEMONS);
  await clickButton('Request Add On');
  const confirm = await screen.findByRole<HTMLButtonElement>('button', { name: 'Confirm Request' });
  await waitFor(() => expect(confirm.disabled).toBe(false));
  // With quantity 1 the price at the start and the sum at the end are the same amount.
  expect(document.querySelector('.add-on-sum')?.textContent).toMatch(/^\$3.99 .*\$3.99$/);
  // The hold has to be in place before the click, because the click sends the request. While the
  // answer is held back, the button must stay disabled: the sum for the new quantity isn't known
  // yet.
  const releaseRequest = sandbox.holdRequest('GET /orders/:id/add_on');
  // Raises the quantity from 1 to 2, the number expected in the stored order below.
  await clickButton(/^Add item/);
  expect(confirm.disabled).toBe(true);
  releaseRequest();
  await waitFor(() => expect(confirm.disabled).toBe(false));
  // The first confirmation gets no answer, yet the page still has to end with the success message.
  sandbox.loseResponse('PUT /orders/:id/add_on');
  await userEvent.click(confirm);
  await screen.findByText('Add on request confirmed.');
  // The order is fetched again because the object from above was read before the request. The
  // default turns a missing list into a failed comparison instead of a type error.
  const { additional_order_items = [] } = await services.get(Orders).fetch(7002);
  expect(additional_order_items.at(-1)).toMatchObject({ quantity: 2, store_product: { id: LEMONS } });
  // The request goes straight to the order, so the cart stays empty from start to end.
  expect(cartService.items).toHaveLength(0);
});

test('an add-on request accepts less than a pound of a product sold by weight', async () => {
  const { services } = openShop('/404', { shopper: { signedIn: 'olivia' } });
  await screen.findByRole('combobox');
  const order = await services.get(Orders).fetch(7002);
  await services.router.stateService.go('orderAddOn', { order });
  services.productDetailsModal.open(GINGER);
  await clickButton('Request Add On');
  const weights = await screen.findByRole('combobox', { name: /^Select A Weight/ });
  // 0.5 is two steps of 0.25, so it is a valid weight although it is below 1.
  await userEvent.selectOptions(weights, '0.5 lb');
  const confirm = screen.getByRole<HTMLButtonElement>('button', { name: 'Confirm Request' });
  await waitFor(() => expect(confirm.disabled).toBe(false));
  await userEvent.click(confirm);
  await screen.findByText('Add on request confirmed.');
  const { additional_order_items = [] } = await services.get(Orders).fetch(7002);
  // The weight has to arrive as the fraction 0.5, not rounded to a whole number.
  expect(additional_order_items.at(-1)).toMatchObject({ quantity: 0.5, store_product: { id: GINGER } });
});

test('adding items to an order shows suggestions from its store and hides the side cart', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'olivia' },
  });
  const { auth, productsService } = services;
  // Bound before the spy replaces the method. Calling it through the service inside the mock would
  // call the mock again without end.
  const getSuggested = productsService.getSuggested.bind(productsService);
  const stores: unknown[] = [];
  vi.spyOn(productsService, 'getSuggested').mockImplementation((limit) => {
    // Records the store at the moment of the call; reading it after the test's clicks would not
    // show which store the suggestions were requested for.
    stores.push(auth.getStore());
    return getSuggested(limit);
  });
  await userEvent.click(await screen.findByRole('button', { name: 'Add Items To Order' }));
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  // `getByText` doesn't wait, so the message has to be there right after the click, before the
  // cart is known to be saved.
  screen.getByText(/ was added to your order, quantity 1$/);
  expect(document.title).toMatch(/^Add Items To Order/);
  // One item and not more: the order's own lines were taken out of the cart when the page opened.
  await waitFor(() => expect(services.cartService.items).toHaveLength(1));
  await waitFor(() => expect(document.querySelector('.add-items > footer')?.textContent).toMatch(/^1 Added/));
  expect(screen.queryByRole('button', { name: 'More cart options' })).toBeNull();
  // Checks two things at once: the suggestions were requested a single time, and the current store
  // was 312 then.
  expect(stores).toEqual([312]);
  services.productDetailsModal.open(421);
  await waitFor(() => expect(document.querySelector('.product-view-title')).toBeTruthy());
  expect(screen.queryByRole('navigation', { name: /breadcrumb/i })).toBeNull();
});

test('items added to an order survive a failed search and a lost connection while saving', async () => {
  const { sandbox, services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  // The added item has to be saved before requests start to fail, or the test would mix a lost
  // save with a failed search.
  await waitFor(() => expect(services.cartService.syncing).toBe(false));
  sandbox.loseResponse('GET /store_products', 2);
  // Screen readers announce only changes of an existing live region.
  const liveRegion = document.querySelector('.order-search > [role="status"]');
  // Without a mock implementation the spy still calls the real method; it only makes the fetch
  // observable.
  const fetchCart = vi.spyOn(services.cartService, 'fetch');
  // The dot means the current state, so only the search term changes and the page stays open.
  await services.router.stateService.go('.', { search_term: 'milk' });
  await clickButton('Retry');
  await waitFor(() => expect(liveRegion?.textContent).toMatch(/search results for 'milk'/i));
  expect(services.cartService.items).toHaveLength(1);

  // After each page change the cart is fetched to check whether the order can still be modified.
  await waitFor(() => expect(fetchCart).toHaveResolved());
  sandbox.loseResponse('GET /cart', 2);
  // This request keeps failing until `sandbox.clear()` below, so "Continue" can't succeed before
  // the rules are removed.
  sandbox.loseRequest('DELETE /cart/modify_order', Infinity);
  await clickButton('Continue');
  await screen.findByText('Connection Lost');
  sandbox.clear();
  await clickButton('Retry');
  await screen.findByText(/^New items have been appended/);
});

test('products that the order already contains can be added again and survive a reload', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  await clickButton('Add Items To Order');
  await screen.findAllByRole('button', { name: /^Add to order / });
  const { cartStoreService, get } = services;
  const order = await get(Orders).fetch(7001);
  // Puts every ordered line into the cart with one more than was ordered, for example 3 instead of
  // 2. If the quantities were equal, `open` would take the lines for the untouched order and
  // remove them.
  await cartStoreService.moveItemsHere(
    getOrderedLines(order).map((line) => ({ ...line, quantity: line.quantity + 1 })),
  );
  // A new instance knows nothing of the earlier page, as after a reload. It has to recognize the
  // running edit from the cart and the user context alone.
  await new AddingItems(services, order).open();
  // If the edit were not resumed, `open` would empty the cart and the length would be 0.
  expect(services.cartService.items).toHaveLength(order.order_items.length);
});

test('the page for adding items keeps them while the connection is lost', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  const { cartService, offline } = services;
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  await waitFor(() => expect(cartService.syncing).toBe(false));
  offline.goOffline();
  // The page has to stay in place while offline; the phone in the next test is sent to the
  // `offline` state instead.
  await waitFor(() => expect(offline.keepsPage).toBe(true));
  offline.goOnline();
  await clickButton('Continue');
  await screen.findByText(/^New items have been appended/);
});

test('added items reach the order if a phone goes offline while returning to the editor', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', {
    phone: true,
    shopper: { signedIn: 'olivia' },
  });
  const { cartApi, offline, router } = services;
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  const end = cartApi.endOrderModification.bind(cartApi);
  // The real request ends the edit first, and only then does the connection drop. The cart is
  // therefore already restored when the navigation to the editor fails.
  vi.spyOn(cartApi, 'endOrderModification').mockImplementation(async () => {
    const own = await end();
    offline.goOffline();
    // Holds the result back until the app has noticed the lost connection; otherwise the
    // navigation could still slip through.
    await when(() => offline.isOffline);
    return own;
  });
  await clickButton('Continue');
  await waitFor(() => expect(router.globals.current.name).toBe('offline'));
  offline.goOnline();
  await clickButton('Connect');
  // The items are no longer in the cart here. They survive because `saveAndExit` copies them to
  // the stash before it ends the edit.
  await screen.findByText(/^New items have been appended/);
});

test('Back, the logo and a deep link ask before added items are discarded; Back from a search returns to the previous list', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  const { cartService, getHistory, router } = services;
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  await waitFor(() => expect(cartService.syncing).toBe(false));
  await router.stateService.go('.', { search_term: 'milk' });
  await screen.findByText(/search results for 'milk'/i);
  // The search added a history entry of its own, so this first step back only clears the term and
  // must not ask anything.
  history.back();
  await waitFor(() => expect(router.globals.params.search_term).toBeFalsy());
  history.back();
  await clickButton('Keep Editing');
  // Each dialog has to be gone before the next attempt, or the next click could hit the button of
  // the old one.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Keep Editing' })).toBeNull());
  expect(router.globals.current.name).toBe(APPEND_STATE);
  await userEvent.click(screen.getByRole('link', { name: 'Dunmore' }));
  await clickButton('Keep Editing');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Keep Editing' })).toBeNull());
  // Changes the address directly, without the router's `go`, as a deep link does.
  getHistory().push('/404');
  await clickButton('Keep Editing');
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Keep Editing' })).toBeNull());
  expect(router.globals.current.name).toBe(APPEND_STATE);
  // After three refused exits the item is still in the cart.
  expect(cartService.items).toHaveLength(1);
  history.back();
  // The editor behind this page has a button of the same name.
  await screen.findByRole('dialog');
  await clickButton('Discard Changes');
  // The editor's state name ends in `edit`, while the name of the page for adding items ends in
  // `append`, so the pattern tells them apart.
  await waitFor(() => expect(router.globals.current.name).toMatch(/edit$/));
});

test('items discarded after a failed "Continue" are not added to the order', async () => {
  const { sandbox, services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  await waitFor(() => expect(services.cartService.syncing).toBe(false));
  // Rejects the end of the edit once. The edit is then still active, so `saveAndExit` puts the old
  // stash back, without the added items.
  sandbox.fail('DELETE /cart/modify_order', 400, 1, { message: 'Not now.' });
  await clickButton('Continue');
  await clickButton('Ok');
  await clickButton('Cancel');
  // Waits for the editor's quantity fields first; before they exist, a missing message would prove
  // nothing.
  await screen.findAllByLabelText(/^Item quantity/i);
  expect(screen.queryByText(/^New items have been appended/)).toBeNull();
});

test('items that two devices add to the same order are merged', async () => {
  const { services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  const { cartApi, get, http } = services;
  await cartApi.modifyOrder(await get(Orders).fetch(7001));
  // Quantity 0 removes a line. The cart holds the order's own lines after `modifyOrder`, and they
  // have to go before items are added.
  const items = (await cartApi.get()).items.map((item) => ({ ...item, quantity: 0 }));
  const milk = { item_type: 'store_product', store_product: { id: MILK }, quantity: 2 };
  await http.request('PUT', ['cart'], { body: { items: [...items, milk] } });
  // Marks the edit as one started by the page for adding items. Without this mark `tryResume`
  // returns false and the milk would be removed.
  await http.request('PATCH', ['user', 'context'], { body: { isTemporaryModify: APPEND_STATE } });
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  // Asks the server and not the local cart: the milk and the product just clicked make 2.
  await waitFor(async () => expect((await cartApi.get()).items).toHaveLength(2));
});

test('added items reach the order if the first request for it fails', async () => {
  const { sandbox } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  await clickButton('Add Items To Order');
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add to order / }))[0] as HTMLElement);
  // Set only now, because opening the editor and the page needs the order too.
  sandbox.loseResponse('GET /orders/7001', 2);
  await clickButton('Continue');
  await screen.findByRole('button', { name: 'Retry' });
  // Closes the message instead of using its "Retry", so that the second "Continue" has to work by
  // itself. The edit has ended by then, and only the navigation is repeated.
  await userEvent.keyboard('{Escape}');
  await clickButton('Continue');
  await screen.findByText(/^New items have been appended/);
  expect(screen.queryByRole('dialog')).toBeNull();
});

// The first entry of each row fills the `%s` in the test's name, the second one makes the page
// notice the change.
test.each<[when: string, trigger: (services: Services) => unknown]>([
  // Synchronous: a fetch before the click would change what "Continue" does.
  ['after "Continue"', () => fireEvent.click(screen.getByRole('button', { name: 'Continue' }))],
  ['after the next fetch', ({ cartService }) => cartService.fetch(true)],
])('if another device has ended the order edit, the page shows a message %s and adds nothing', async (_, trigger) => {
  const { services } = openShop('/account/order-history/order/7001/edit', { shopper: { signedIn: 'olivia' } });
  await clickButton('Add Items To Order');
  await screen.findAllByRole('button', { name: /^Add to order / });
  // A pending fetch would show the message too early.
  await waitFor(() => expect(services.cartService.isFetching).toBe(false));
  // Goes past `cartService`, so the page doesn't learn of it until `trigger` runs.
  await services.cartApi.endOrderModification();
  await trigger(services);
  await screen.findByText(/^Nothing has been added to your order/);
  expect(screen.queryAllByRole('button', { name: /^Add to / })).toEqual([]);
  // Nothing is left to discard, so this click leads to the editor without a question.
  await clickButton('Continue');
  await waitFor(() => expect(services.router.globals.current.name).toMatch(/edit$/));
  expect(screen.queryByRole('dialog')).toBeNull();
});
