/*
 * Runs the store and mode selector inside the whole shop against a sandbox server, and compares
 * what the dialogs show with the local session and the user record on the server. Each test but
 * the last starts with `openPage`, which lets the page finish loading before it records requests.
 * Failures, delays and held responses are set up in the sandbox before the action that triggers
 * the request. The promise of `shoppingSelectorService.open` is awaited only where the selector
 * has been closed or is expected to stay closed; elsewhere it is voided so that the test can go on
 * to use the dialog.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { EventType } from '../../../platform/comm/eventType';
import type { ContextChange } from '../../../platform/session/auth';
import type { Services } from '../../../shell/services';
import { clickButton, openShop, putOrderInCart, type ShopOptions } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import { switchMode } from '../model/switchMode';
import { unifiedWelcomeMessage } from './ConfirmationStage';
import { confirmChange } from './saveChoice';
import type { SelectorFrame } from './selectorFrame';
import type { SelectorStage } from './stages';

/**
 * The id 101 returns in the `product_pricing` of the "Cancel" test, where the price of this item
 * changes.
 */
const cart = [{ id: 101, quantity: 2 }];
/**
 * A complete context: pickup at store 312. Selecting store 205 is therefore a real change of
 * store, while the mode stays the same.
 */
const buyer: ShopOptions = { shopper: { intent: 'pickup', storeId: 312, cart } };

/** Opens a page and records all later requests: "PATCH /user". */
async function openPage(options: ShopOptions = {}, url = '/no-such-page') {
  // The order matters: session, page and cart are loaded before `fetch` is replaced. Otherwise
  // `sent` would include requests from the start of the page, and tests that count requests would
  // fail.
  const shop = openShop(url, options);
  const { auth, cartService, rootScope } = shop.services;
  await auth.ready();
  await waitFor(() => expect(rootScope.isAppLoading).toBe(false));
  if (options.shopper?.cart) await cartService.fetch();
  const sent: string[] = [];
  // Keeps the real function for the replacement below. Calling `globalThis.fetch` there would call
  // the replacement again without end.
  const { fetch } = globalThis;
  vi.spyOn(globalThis, 'fetch').mockImplementation((input, init) => {
    // The origin serves as base for relative URLs, and `pathname` drops the query:
    // "/api/v2/stores?x=1" without a method is recorded as "GET /stores".
    sent.push(`${init?.method ?? 'GET'} ${new URL(String(input), location.origin).pathname.replace('/api/v2', '')}`);
    return fetch(input, init);
  });
  // Also restores the spies that a test itself creates with `vi.spyOn`.
  onTestFinished(() => void vi.restoreAllMocks());
  // Passes at once if no dialog is open, so call it only after the test has seen or used the
  // dialog.
  const isClosed = () => waitFor(() => expect(shop.services.modals.dialogs).toHaveLength(0));
  return { ...shop, sent, isClosed };
}

test('a new shopper selects pickup and a store with two clicks', async () => {
  // Without options there is no saved mode or store, and the selector appears without a call of
  // `open`.
  const { isClosed, services } = await openPage();
  await screen.findByRole('heading', { name: 'WELCOME!' });
  await clickButton('Pickup');
  await screen.findByRole('dialog', { name: 'Pickup' });
  await clickButton('Select Dunmore Ninth Street');
  await isClosed();
  // Context and store are checked separately because `saveStoreAndContext` saves them with two
  // calls, `auth.update` and `auth.setContext`.
  expect(services.auth.getContext()).toMatchObject({ intent: 'pickup', storeNumber: 205 });
  expect(services.auth.getStore()).toBe(205);
});

test('"Retry" saves the selected store after a lost connection', async () => {
  const { isClosed, sandbox, services } = await openPage(buyer);
  void services.shoppingSelectorService.open('storeSelector');
  // The selector is already opening, but the store is saved only after the click, so the loss hits
  // the save.
  sandbox.loseRequest('PATCH /user', 2);
  await clickButton('Select Dunmore Ninth Street');
  await screen.findByRole('dialog', { name: 'Connection Lost' });
  // `saveStoreAndContext` calls itself again with the same store, so the shopper doesn't have to
  // select it a second time.
  await clickButton('Retry');
  await isClosed();
  await waitFor(() => expect(services.auth.getStore()).toBe(205));
  // Reads the user from the server again, since the local session alone wouldn't prove that the
  // retry arrived there.
  expect(await services.userApi.user.get()).toMatchObject({ store: { id: 205 }, context: { storeNumber: 205 } });
});

test('"Retry" switches to the selected mode after a lost connection', async () => {
  const { sandbox, services } = await openPage(buyer);
  sandbox.loseRequest('PATCH /user/context', 2);
  // Not awaited yet: the switch can't finish until the dialog has been answered with "Retry".
  const isSwitched = switchMode(services, 'delivery');
  await clickButton('Retry');
  expect(await isSwitched).toBe(true);
  expect((await services.userApi.user.get()).context?.intent).toBe('delivery');
});

test('a change of store fetches each record of the shopper at most once', async () => {
  const { isClosed, sent, services } = await openPage({ shopper: { ...buyer.shopper, signedIn: true } });
  void services.shoppingSelectorService.open('storeSelector');
  await clickButton('Select Dunmore Ninth Street');
  await isClosed();
  // This request can follow the closing of the selector. Without the wait, the list below could be
  // compared before it is complete.
  await waitFor(() => expect(sent).toContain('GET /cart/reservation'));
  const records = ['/cart', '/cart/reservation', '/payment/ebt/card', '/timeslots', '/user', '/user_addresses'];
  // Compares whole paths, so that "POST /cart/compare/store" or a longer path below "/cart"
  // doesn't count as another fetch of the cart.
  const requested = sent.filter((request) => records.some((record) => request === `GET ${record}`));
  // A `Set` drops repetitions: two entries "GET /cart" would shrink to one, and the lists would
  // differ.
  expect(requested).toEqual([...new Set(requested)]);
  // An empty list would pass the comparison above, so at least the cart must have been requested.
  expect(requested).toContain('GET /cart');
});

test('delivery requires a postal code that a store delivers to', async () => {
  const { isClosed, sent, services } = await openPage();
  await clickButton('Delivery');
  const field = await screen.findByRole('textbox', { name: 'Enter zip code' });
  // The last column is the total of searches so far, not the number per row: incomplete codes are
  // refused without a request, and 99999 causes the first one.
  for (const [typed, message, searches] of [
    ['', 'Enter a valid Zip code to continue', 0],
    ['123', 'Enter a valid Zip code to continue', 0],
    ['99999', 'Delivery to 99999 not currently available', 1],
  ] as const) {
    // Empties the field first, or 99999 would be appended to the 123 of the previous row.
    await userEvent.clear(field);
    await userEvent.type(field, `${typed}{Enter}`);
    await screen.findByText(message);
    expect(sent.filter((request) => request === 'GET /stores/retailer_slugs')).toHaveLength(searches);
  }
  // None of the refused codes may have saved the delivery mode.
  expect(services.auth.getContext().intent).toBeFalsy();
  // Leading space and the four-digit extension are dropped: " 27601-1234" is saved as "27601". The
  // test types without clearing, so it relies on the field being empty after an unavailable code.
  await userEvent.type(field, ' 27601-1234{Enter}');
  await isClosed();
  expect(services.auth.getContext()).toMatchObject({ intent: 'delivery', deliveryPostalCode: '27601' });
});

test('a lost store search shows its reason, a rejected one that delivery is unavailable', async () => {
  const { isClosed, sandbox } = await openPage();
  await clickButton('Delivery');
  const field = await screen.findByRole('textbox', { name: 'Enter zip code' });
  // A lost request has no response at all, while the 400 below is an answer of the server. The two
  // must lead to different messages.
  sandbox.loseRequest('GET /stores', 2);
  await userEvent.type(field, '27601{Enter}');
  await screen.findByText(/^The store can’t be reached/);
  sandbox.fail('GET /stores', 400);
  // Enter alone repeats the search, because the code stays in the field after a lost connection.
  await userEvent.type(field, '{Enter}');
  await screen.findByText('Delivery to 27601 not currently available');
  await userEvent.type(field, '27601{Enter}');
  await isClosed();
});

test('prescriptions stay in the cart until a store for the new address is found', async () => {
  const shopper = { ...buyer.shopper, signedIn: 'emma', intent: 'delivery' } as const;
  const { isClosed, sandbox, services } = await openPage({ shopper });
  // Makes the warning appear without a prescription in the cart. The value stays true for the
  // whole test, so each new attempt asks again.
  vi.spyOn(services.cartService, 'cartHasRxItem').mockReturnValue(true);
  // The spy only watches: the real `removeRxItems` still runs.
  const remove = vi.spyOn(services.cartService, 'removeRxItems');
  await clickButton('Delivery');
  // An empty list means that no store delivers to the saved address, although the request itself
  // succeeds.
  sandbox.respondWith('GET /stores/retailer_slugs', () => Response.json({ items: [] }));
  await clickButton(/^Select 418 Westwood/);
  // Agreeing removes nothing yet. `confirmChange` removes the items, and it runs only when there
  // is a store to change to.
  await clickButton('Continue with New Location');
  await screen.findByText(/^Delivery to 418 Westwood.* not currently available/);
  const field = await screen.findByRole('textbox', { name: /enter zip code/i });
  await userEvent.type(field, '99999{Enter}');
  await clickButton('Continue with New Location');
  await screen.findByText('Delivery to 99999 not currently available');
  // The shopper has agreed twice by now, but both searches ended without a store.
  expect(remove).not.toHaveBeenCalled();
  await userEvent.type(field, '27601{Enter}');
  await clickButton('Continue with New Location');
  await isClosed();
  expect(remove).toHaveBeenCalledOnce();
});

test('addresses can’t be selected while another one is being saved', async () => {
  const { isClosed, sandbox } = await openPage({ shopper: { signedIn: 'emma', intent: 'delivery' } });
  await clickButton('Delivery');
  // Holds the response back, so that the state during saving lasts until `releaseRequest` is
  // called.
  const releaseRequest = sandbox.holdRequest('GET /stores/retailer_slugs');
  await clickButton(/^Select 418 Westwood/);
  const other = screen.getByRole('button', { name: /^Select 200 East Franklin/ });
  // The attribute may sit on any ancestor of the button, and it appears only after the click has
  // been handled.
  await waitFor(() => expect(other.closest('[inert]')).toBeTruthy());
  releaseRequest();
  await isClosed();
});

// Each row has a name, the action that prevents the change and the text that shows it. "Cancel"
// can be clicked only after its dialog has appeared, so its action runs after the text is found;
// the other actions prepare a failure and run before the code is entered.
test.each<[string, (shop: Awaited<ReturnType<typeof openPage>>) => unknown, string]>([
  ['"Cancel"', () => clickButton('Cancel'), 'Pricing Change'],
  ['a rejected store', ({ sandbox }) => sandbox.fail('PATCH /user', 403, 1, { message: 'Not now' }), 'Not now'],
  ['a rejected context', ({ sandbox }) => sandbox.fail('PATCH /user/context', 403, 1, { message: 'No way' }), 'No way'],
  [
    'a failed comparison',
    ({ sandbox }) => sandbox.fail('POST /cart/compare/store', 404, 1, { message: 'Lost' }),
    'Lost',
  ],
])('the previous context is kept after %s, locally and on the server', async (name, causeFailure, message) => {
  const shop = await openPage(buyer);
  const { auth, shoppingContextService, shoppingSelectorService } = shop.services;
  // Taken before the selector opens, as the state that must return.
  const before = auth.getContext();
  void shoppingSelectorService.open('shoppingContext');
  await clickButton('Delivery');
  const isCancelled = name === '"Cancel"';
  // Despite its name, `fail` supplies a response with status 200 here. The price of item 101 rises
  // from 1 to 2, which brings up the "Pricing Change" dialog with its "Cancel" button.
  if (isCancelled)
    shop.sandbox.fail('POST /cart/compare/store', 200, 1, {
      product_pricing: [{ id: 101, new_price: 2, old_price: 1 }],
    });
  else causeFailure(shop);
  await userEvent.type(await screen.findByRole('textbox', { name: 'Enter zip code' }), '27601{Enter}');
  await screen.findByText(message);
  if (isCancelled) await causeFailure(shop);
  if (isCancelled || name === 'a failed comparison') {
    // After "Cancel" only the selector is left; after a failed comparison the error dialog lies on
    // top of it, which makes two. In both cases `runStoreChange` receives `ChangeDeclined` and
    // doesn't close the selector, so the test does. A rejected save closes it without help.
    await waitFor(() => expect(shop.services.modals.dialogs).toHaveLength(isCancelled ? 1 : 2));
    // The selector stays open to select another store.
    expect(shoppingSelectorService.showing).toBe('shoppingContext');
    shoppingSelectorService.closeModal();
  }
  await waitFor(() => expect(shoppingSelectorService.showing).toBe(false));
  expect([auth.getContext(), auth.getStore()]).toEqual([before, 312]);
  // The delivery mode that was clicked must be forgotten too: nothing stays selected, and the
  // effective mode is again the saved one.
  expect([shoppingContextService.selectedFulfillmentType, shoppingContextService.effectiveMode]).toEqual([
    undefined,
    'pickup',
  ]);
  // "Cancel" ends the change in `confirmChange`, before anything is saved. Rejected saves do send
  // PATCH requests, so this can't be expected of every row.
  if (isCancelled) expect(shop.sent.filter((request) => request.startsWith('PATCH'))).toEqual([]);
  // When the context is rejected, the store has already been saved, and a changed one has to be
  // set back with another request. Only the server's record shows whether that happened.
  const onServer = await shop.services.userApi.user.get();
  expect([onServer.store?.id, onServer.context?.intent, onServer.context?.deliveryPostalCode]).toEqual([
    312,
    'pickup',
    before.deliveryPostalCode,
  ]);
});

// The rows reach the conflict in different ways. A new store is saved first, and the cart fetched
// afterwards reveals the edit. The same store with the same mode fetches no cart, so
// `verifyEditedOrder` has to find the edit before anything is saved. In the last row the cart is
// reloaded before the click.
test.each([
  ['another store is selected', 'Select Dunmore Ninth Street', false],
  ['the same store is selected', 'Select Dunmore Chapel Hill', false],
  ['a store is selected in a dialog that was opened before the edit', 'Select Dunmore Ninth Street', true],
])('an order that another device edits keeps its store and mode if %s', async (_, store, isCartRefreshed) => {
  const { isClosed, services } = await openPage({ shopper: { ...buyer.shopper, signedIn: true } });
  const { auth, cartStoreService, http, shoppingSelectorService, userApi } = services;
  void shoppingSelectorService.open('storeSelector');
  // The list must be visible before the edit starts, so that the click comes from a dialog that is
  // out of date.
  await screen.findByRole('button', { name: store });
  // Plays the other device: the request bypasses `cartService`, which would otherwise switch this
  // page to editing as well.
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  if (isCartRefreshed) await cartStoreService.getShoppingList(true);
  await clickButton(store);
  await screen.findByText(/One of your orders is being changed/);
  await clickButton('Ok');
  await isClosed();
  // Both sides must name 312, even in the rows where 205 was clicked.
  expect([auth.getStore(), (await userApi.user.get()).store?.id]).toEqual([312, 312]);
});

test('a change of store releases the timeslot of an edited order', async () => {
  const { isClosed, services } = await openPage({ shopper: { ...buyer.shopper, signedIn: true } });
  const { cartService, get, reservationService, shoppingSelectorService } = services;
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  // Without this check, an order without a timeslot would pass the test, as the reservation would
  // be null from the start.
  expect(reservationService.reservation).toBeTruthy();
  void shoppingSelectorService.open('storeSelector');
  // `saveStoreAndContext` notes that an order is being edited before it saves. That and the new
  // store make it ask `releaseOutdatedTimeslot` to release the slot.
  await clickButton('Select Dunmore Ninth Street');
  await isClosed();
  // The release may finish after the selector has closed.
  await waitFor(() => expect(reservationService.reservation).toBeNull());
});

test('only delivery and pickup are available in order edit mode', async () => {
  // The catering profile matters: the missing catering button should be due to the edit, not to a
  // shop without catering.
  const { services } = await openPage({ profile: 'catering', shopper: { ...buyer.shopper, signedIn: true } });
  const { cartService, get, shoppingSelectorService } = services;
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  void shoppingSelectorService.open('shoppingContext');
  // Waits for the modes to appear, because `queryByRole` below doesn't wait and would also find
  // nothing on an empty page.
  await screen.findByRole('button', { name: 'Delivery' });
  expect(screen.queryByRole('button', { name: /In-Store List|Catering/ })).toBeNull();
});

test('`confirmChange` sends no request after the selector was closed', async () => {
  const { services } = await openPage(buyer);
  const compare = vi.spyOn(services.compareCartService, 'compareCart');
  // One property is enough, since `confirmChange` checks `isClosed` before it uses anything else
  // of the frame.
  const closed = { isClosed: true } as SelectorFrame;
  await expect(confirmChange(services, closed, { store_id: 205 }, 'pickup')).rejects.toThrow();
  expect(compare).not.toHaveBeenCalled();
});

// The last column lists the expected events in their exact order; an additional or missing event
// fails the test too.
test.each<[string, { store?: number; intent?: 'delivery'; light?: boolean }, string[]]>([
  ['no change', {}, ['contextSelectionComplete']],
  ['a change of store', { store: 205 }, ['contextSelectionComplete', 'reloadState']],
  ['a change of mode', { intent: 'delivery' }, ['contextSelectionComplete', 'reloadState']],
  ['a change of mode that leaves the catering shop', { intent: 'delivery', light: true }, ['main.home']],
])('closing the selector after %s updates the page in order', async (_, change, steps) => {
  const { isClosed, services } = await openPage(buyer, '/shop?page=3');
  const { auth, eComLightService, rootScope, router, shoppingSelectorService } = services;
  // Delivery needs a postal code to be valid when the selector closes. It is set before opening,
  // so the row "no change" still counts as unchanged.
  await auth.setContext({ deliveryPostalCode: '27601' });
  const outcome = shoppingSelectorService.open('storeSelector');
  // Changes the session directly while the selector is open, which leaves out the saving steps of
  // the dialogs and tests only the closing.
  if (change.store) await auth.update({ store_id: change.store });
  if (change.intent) await auth.setIntent(change.intent);
  eComLightService.requiresRedirect = Boolean(change.light);
  // All three listeners write to one array, which makes their order comparable. They are added
  // after the changes, so that only events from closing are recorded.
  const seen: string[] = [];
  rootScope.on('reloadState', () => void seen.push('reloadState'));
  rootScope.on('contextSelectionComplete', () => void seen.push('contextSelectionComplete'));
  router.transitionService.onStart({ to: 'main.home' }, () => void seen.push('main.home'));
  shoppingSelectorService.closeModal();
  await outcome;
  await isClosed();
  await waitFor(() => expect(seen).toEqual(steps));
  // The focus stays in the content instead of the top of the page.
  if (steps.length > 1) await waitFor(() => expect(document.activeElement?.closest('#content')).toBeTruthy());
});

test('Back returns from the stores to the shopping modes, and then closes the selector', async () => {
  const { services } = await openPage();
  void services.shoppingSelectorService.open('shoppingContext');
  await clickButton('Pickup');
  await screen.findByText('Select Your Home Store');
  window.history.back();
  // Navigation in the history is asynchronous: the first step back must have taken effect before
  // the second one starts.
  await screen.findByRole('button', { name: 'Delivery' });
  window.history.back();
  await expect.poll(() => services.shoppingSelectorService.isShowing()).toBe(false);
});

test('a slow cart does not keep the selector open after a store was saved', async () => {
  const { sandbox, services } = await openPage({ shopper: { intent: 'pickup', storeId: 312 } });
  void services.shoppingSelectorService.open('storeSelector');
  // Found before the timers are replaced, as waiting for an element can itself depend on
  // `setTimeout`.
  const select = await screen.findByRole('button', { name: 'Select Dunmore Ninth Street' });
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  // Keeps the cart from arriving, so the race in `saveStoreAndContext` can end only through
  // `CHECK_TIMEOUT`.
  sandbox.delay('GET /cart', 600_000, Number.POSITIVE_INFINITY);
  // `userEvent` pauses with `setTimeout` between its steps and would hang with the replaced timer;
  // `fireEvent` clicks synchronously.
  fireEvent.click(select);
  const isOpen = () => {
    // Time passes only here, 50 ms per poll, so the 2000 ms of `CHECK_TIMEOUT` take 40 polls.
    vi.advanceTimersByTime(50);
    return services.shoppingSelectorService.isShowing();
  };
  await expect.poll(isOpen).toBe(false);
  expect(services.auth.getStore()).toBe(205);
});

test('closing the selector discards an unsaved mode', async () => {
  const { isClosed, sent, services } = await openPage({ shopper: { intent: 'delivery', storeId: 312 } });
  const { auth, shoppingSelectorService } = services;
  await auth.setContext({ deliveryPostalCode: '27601' });
  // Setting the postal code has sent a PATCH of its own. Emptying the same array keeps it out of
  // the check at the end, while the recorder goes on writing to it.
  sent.length = 0;
  void shoppingSelectorService.open('shoppingContext');
  await clickButton('Pickup');
  // Changes a filter as well, so that more than the mode is left unsaved.
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Pickup Locations Only' }));
  await userEvent.click((await screen.findAllByRole('button', { name: 'Shop Another Way' }))[0] as HTMLElement);
  await screen.findByRole('heading', { name: 'WELCOME!' });
  await userEvent.keyboard('{Escape}');
  await isClosed();
  expect(auth.getContext().intent).toBe('delivery');
  // The clicked mode stays within the selector until a store is saved, so going back and closing
  // sends nothing.
  expect(sent.filter((request) => request.startsWith('PATCH'))).toEqual([]);
});

// Without a message the selector is expected to close. Store 527 occurs twice: it blocks pickup
// but not catering. `.source` turns the pattern into a string, so that the column has one type and
// line by line becomes a `RegExp` again.
test.each<[string, ContextChange & { store_id?: number }, string | undefined]>([
  [
    'delivery without a postal code',
    { intent: 'delivery', deliveryPostalCode: '' },
    'Enter a valid Zip code to continue',
  ],
  ['pickup at a store without pickup', { intent: 'pickup', store_id: 527 }, /does not support pick up/.source],
  ['a complete context', { intent: 'pickup' }, undefined],
  ['catering at a store without pickup', { intent: 'catering', store_id: 527 }, undefined],
])('Escape closes the selector only with a valid context: %s', async (_, { store_id, ...context }, message) => {
  const { isClosed, services } = await openPage({ ...buyer, profile: 'catering' });
  const { auth, shoppingSelectorService } = services;
  if (store_id) await auth.update({ store_id });
  void shoppingSelectorService.open('confirmation');
  await screen.findByRole('button', { name: 'Continue Ordering' });
  // The context changes while the dialog is open, so it has to be checked at the moment of
  // closing.
  await auth.setContext(context);
  await userEvent.keyboard('{Escape}');
  if (!message) return isClosed();
  await screen.findByText(new RegExp(message));
  expect(shoppingSelectorService.isShowing()).toBe(true);
});

test.each<[string, object | undefined, SelectorStage | false]>([
  ['the first stage by default', undefined, 'shoppingContext'],
  ['the given stage', { shoppingSelectorTarget: 'storeSelector' }, 'storeSelector'],
  ['no stage that is reserved for the shop', { shoppingSelectorTarget: 'timeslot' }, false],
])('a host page opens %s', async (_, payload, stage) => {
  const { services } = await openPage(buyer);
  const { kovraCommService } = services;
  // Listens before sending, or the event could be missed. Waiting for it gives the row that
  // expects false a meaning: the selector is closed although the event has arrived, not because it
  // is still on its way.
  const received = new Promise((resolve) => kovraCommService.listen(EventType.OPENCONTEXTSELECTOR, resolve));
  kovraCommService.send({ eventType: EventType.OPENCONTEXTSELECTOR, payload });
  await received;
  expect(services.shoppingSelectorService.showing).toBe(stage);
});

test('the selector skips the mode stage for a single mode, and stays closed for orders fulfilled by Trellisco', async () => {
  // Only the in-store mode exists, which leaves nothing to choose in the first stage.
  const only: Profile = {
    config: { shoppingSelector: { pickup: { exists: false }, delivery: { exists: false }, instore: { exists: true } } },
  };
  const { services } = await openPage({ ...buyer, profile: only });
  const { auth, shoppingSelectorService } = services;
  putOrderInCart(services, { id: 1, ext_data: { trellisco_order_url: '/orders/1' } });
  // Can be awaited because the order in the cart keeps the selector from opening.
  await shoppingSelectorService.open('storeSelector');
  expect(shoppingSelectorService.showing).toBe(false);
  putOrderInCart(services, null);
  void shoppingSelectorService.open('shoppingContext');
  // The first stage was requested, but the stores appear.
  await waitFor(() => expect(shoppingSelectorService.showing).toBe('storeSelector'));
  // The skipped stage still has to set the mode: the shopper started with pickup.
  expect(auth.getContext().intent).toBe('instore');
});

test('a failed store request shows an error with a retry button', async () => {
  const { sandbox, services } = await openPage(buyer);
  // Set before opening, so that the first load of the list fails and the one after "Try Again"
  // succeeds.
  sandbox.fail('GET /stores', 400);
  void services.shoppingSelectorService.open('storeSelector');
  await clickButton('Try Again');
  await screen.findByRole('button', { name: 'Select Dunmore Park Road' });
});

/**
 * Opens the stores and types into the search field. `text` may contain keys such as "{Enter}",
 * which submits the search at once.
 */
async function searchStores(services: Services, text: string) {
  void services.shoppingSelectorService.open('storeSelector');
  const field = await screen.findByRole('searchbox', { name: 'Enter City or Zip code' });
  // The whole list must be loaded before the search, otherwise a short list could be mistaken for
  // a filtered one.
  await screen.findByRole('button', { name: 'Select Dunmore Park Road' });
  await userEvent.type(field, text);
  return field;
}

test.each(['key', 'button'])('a search by %s filters the stores and focuses the list', async (how) => {
  const { services } = await openPage(buyer);
  const field = await searchStores(services, how === 'key' ? 'durham{Enter}' : 'durham');
  // Limits the lookup to the form of the field, so that a button named "Search" elsewhere on the
  // page can't be clicked by mistake.
  const form = within(field.closest('form') as HTMLElement);
  if (how === 'button') await userEvent.click(form.getByRole('button', { name: 'Search' }));
  await waitFor(() => expect(screen.getAllByRole('button', { name: /^Select / })).toHaveLength(1));
  const found = screen.getByRole('button', { name: 'Select Dunmore Ninth Street' });
  // The focus goes to the list, not to its first button.
  await waitFor(() => expect(document.activeElement).toBe(found.closest('ul')));
});

test('a search without results returns the focus to the field', async () => {
  const { services } = await openPage(buyer);
  const field = await searchStores(services, 'zzzz{Enter}');
  await screen.findByText('No stores found.');
  await waitFor(() => expect(document.activeElement).toBe(field));
});

test('a search keeps the focus in the field if the user continues typing', async () => {
  const { services } = await openPage(buyer);
  // Stands in for the lookup of a place. Focusing the field while the lookup is running imitates a
  // user who returns to typing before the results arrive.
  const find = vi.spyOn(services.storesService, 'geocode').mockImplementation(async () => {
    screen.getByRole('searchbox', { name: 'Enter City or Zip code' }).focus();
    return { center: { latitude: 36, longitude: -79 }, bbox: undefined };
  });
  const field = await searchStores(services, 'nowhere{Enter}');
  await screen.findByRole('button', { name: 'Select Dunmore Park Road' });
  // Proves that the replaced lookup ran; without it, the focus would never have been put to the
  // test.
  expect(find).toHaveBeenCalled();
  expect(document.activeElement).toBe(field);
});

test('a double click selects one of several delivering banners only once', async () => {
  const { isClosed, sent, services } = await openPage({ profile: 'banners' });
  await clickButton('Delivery');
  await userEvent.type(await screen.findByRole('textbox', { name: 'Enter zip code' }), '27605{Enter}');
  await screen.findByText('2 store(s) deliver to your zip code');
  // Both banners have a button, so the right one is found through the list item that contains its
  // name.
  const express = within(screen.getByText('Dunmore Express').closest('li') as HTMLElement).getByRole('button');
  // `runStoreChange` sets `pickedStore` before it waits for anything, so the second click finds it
  // set and returns.
  await userEvent.dblClick(express);
  await isClosed();
  expect(services.auth.user?.store?.store_banner?.key).toBe('express');
  expect(sent.filter((request) => request === 'PATCH /user')).toHaveLength(1);
});

// The last column is what remains of the link's override: an available mode uses it up, an
// unavailable one leaves it in place and the shopper sees the general question.
test.each([
  ['delivery', 'Running on a tight schedule? Get your groceries delivered right to your home.', {}],
  ['catering', 'How would you like to get your groceries?', { mode: 'catering' }],
])('a link preselects %s if the mode is available', async (mode, text, remaining) => {
  const { services } = await openPage(buyer, `/404?context=mode:${mode}`);
  await screen.findByText(text);
  expect(services.modeOverrides.getCurrent()).toEqual(remaining);
});

test('stores are sorted by distance from the device’s position, or listed without it if access is denied', async () => {
  const requested: Parameters<Geolocation['getCurrentPosition']>[] = [];
  // Stores the callbacks instead of answering, so the test decides when each request succeeds
  // (index 0) or fails (index 1).
  const geolocation = { getCurrentPosition: (...callbacks: (typeof requested)[0]) => void requested.push(callbacks) };
  // Must be configurable, or the property couldn't be deleted after the test and would affect
  // later ones.
  Object.defineProperty(navigator, 'geolocation', { configurable: true, value: geolocation });
  onTestFinished(() => void Reflect.deleteProperty(navigator, 'geolocation'));
  const { services } = await openPage(buyer);
  void services.shoppingSelectorService.open('storeSelector');
  const names = async () =>
    (await screen.findAllByRole('button', { name: /^Select / })).map((button) => button.getAttribute('aria-label'));
  // The first request comes from opening the stores, without a click on "Use my location".
  await waitFor(() => expect(requested).toHaveLength(1));
  const charlotte = { coords: { latitude: 35.2, longitude: -80.8 } } as GeolocationPosition;
  requested[0]?.[0](charlotte);
  expect((await names()).slice(0, 2)).toEqual(['Select Dunmore Chapel Hill', 'Select Dunmore Park Road']);
  // `getByText` throws unless exactly one element matches, so it works as a check without
  // `expect`.
  screen.getByText(/^3\.\d m$/);

  await clickButton('Use my location');
  // The error callback is optional in the browser's API, hence the second `?.`.
  requested[1]?.[1]?.({} as GeolocationPositionError);
  await screen.findByText(/share Location access/);
  await clickButton('Close');
  // Denied access removes the distances, but all six stores stay selectable.
  expect(await names()).toHaveLength(6);
  expect(screen.queryByText(/^3\.\d m$/)).toBeNull();
});

test('`unifiedWelcomeMessage` returns a greeting for the time of day', () => {
  // The hours lie on both sides of each boundary: morning starts at 4, afternoon at 12 and evening
  // at 18, which lasts through 3.
  expect([3, 4, 11, 12, 17, 18].map(unifiedWelcomeMessage)).toEqual(
    ['Evening', 'Morning', 'Morning', 'Afternoon', 'Afternoon', 'Evening'].map((part) => `Good ${part}`),
  );
});
