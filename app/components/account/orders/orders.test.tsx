/*
 * Tests the order history, the order and receipt pages and the redirects to hosted orders, mostly
 * by opening the whole shop against a sandbox. Many tests start at `/404`, so that failures,
 * changed orders or spies are in place before the tested page loads, and then navigate there. Two
 * tests call the history helpers directly. Those that replace `fetch` to imitate a connection loss
 * must restore it before going online again.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { OneCartService } from '../../../platform/session/oneCartService';
import type { Order, OrderItem, OrderListItem, PurchaseListItem } from '../../../shared/records/order';
import { clickButton, openShop, startServices } from '../../../testing';
import { rangeFilters } from './history/historyFilters';
import { mergeRecords } from './history/historyRecords';
import { Orders } from './orders';

const shopper = { signedIn: true } as const;
const HISTORY = '/account/order-history';
/**
 * A function, because the filter is looked up again after navigation.
 */
const getTypeFilter = () => screen.findByRole('combobox', { name: 'Select order type' });
/**
 * Waits for the table and drops its header row.
 */
const getRows = () => screen.findAllByRole('row').then((all) => all.slice(1));

test('`mergeRecords` sorts by date, and receipts before orders of the same date', () => {
  // Order 1 counts by its fulfillment date, not its earlier timestamp, and so ties with the
  // receipt. Order 2 has no such date and falls back to its timestamp, one day earlier.
  const orders = [
    { id: 1, fulfillment_date: '2026-03-02T00:00:00', timestamp: '2026-02-01T00:00:00' },
    { id: 2, timestamp: '2026-03-01T00:00:00' },
  ] as OrderListItem[];
  // The tie is settled by the input order: receipts are put first, and the sort is stable.
  const purchases = [{ id: 3, timestamp: '2026-03-02T00:00:00', source: 'in-store' }] as PurchaseListItem[];
  expect(mergeRecords(orders, purchases).map(({ id, location }) => `${id} ${location}`)).toEqual([
    '3 In-store',
    '1 Online',
    '2 Online',
  ]);
});

test('`rangeFilters` returns 30 days, 6 months and calendar years', () => {
  // The last day of August tests the month arithmetic: six months back there is no 31st, so Day.js
  // takes February 28. The ranges up to now end on September 1, as they include tomorrow.
  vi.setSystemTime('2026-08-31T15:00:00');
  // Restores the real clock even if an assertion fails.
  onTestFinished(() => void vi.useRealTimers());
  const { config } = startServices('/404').services;
  // The start year 2025 gives two calendar years, 2026 − 2025 + 1.
  const filters = rangeFilters({ ...config, transactionStartYear: 2025 });
  expect(filters.map(({ id, value }) => [id, value.from_date, value.to_date])).toEqual([
    ['30-days', '2026-08-01T00:00:00', '2026-09-01T23:59:59'],
    ['6-months', '2026-02-28T00:00:00', '2026-09-01T23:59:59'],
    ['2026', '2026-01-01T00:00:00', '2026-12-31T23:59:59'],
    ['2025', '2025-01-01T00:00:00', '2025-12-31T23:59:59'],
  ]);
});

test('the order history has pages and a type filter, and keeps its page after Back', async () => {
  const { services } = openShop(HISTORY, { shopper });
  // Remembered to recognize the first page at the end of the test.
  const first = (await getRows())[0]?.textContent;
  expect(screen.queryByRole('button', { name: 'Prev' })).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Next' }));
  await userEvent.click(await screen.findByRole('button', { name: 'Next' }));
  // The last page has no next cursor and therefore no button. It takes two clicks to get here.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Next' })).toBeNull());
  await userEvent.selectOptions(await getTypeFilter(), 'in-store');
  const receipts = await getRows();
  // Cell 3 is the status, after date, location and total. Receipts have none, so the fallback text
  // appears.
  expect(receipts.every((row) => within(row).getAllByRole('cell')[3]?.textContent === 'N/A')).toBe(true);

  // Back from a receipt restores the page of the list.
  await userEvent.click(within(receipts[0] as HTMLElement).getByRole('link'));
  await screen.findByRole('heading', { name: /^Purchase # 80/ });
  // Goes back through the browser, because the cursor is restored only for transitions that come
  // from the URL.
  window.history.back();
  // Two steps back match the two steps forward, which shows that Back led to the last page and not
  // to the first.
  await userEvent.click(await screen.findByRole('button', { name: 'Prev' }));
  await userEvent.click(await screen.findByRole('button', { name: 'Prev' }));
  // The first row may be an order, so both types must be shown again before comparing.
  await userEvent.selectOptions(await getTypeFilter(), 'in-store-online');
  await waitFor(async () => expect((await getRows())[0]?.textContent).toBe(first));
  expect(screen.queryByRole('button', { name: 'Prev' })).toBeNull();
  expect(services.router.globals.current.name).toBe('main.account.orderHistory');
});

// Each case names the failing request and the location that marks the records of the other one.
test.each([
  ['GET /purchases', 'Online'],
  ['GET /orders', 'In-store'],
])('if %s fails, the records of the other request are shown', async (route, location) => {
  // Starts on another page, so that the failure is set up before the history sends its requests.
  const { sandbox } = openShop('/404', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  sandbox.fail(route, 400, 9, { message: 'Not today.' });
  window.history.pushState(null, '', HISTORY);
  // `pushState` changes the URL without an event, so the router learns of it only through this
  // one.
  window.dispatchEvent(new PopStateEvent('popstate'));
  await screen.findByText('Not today.');
  // The message and the remaining records must both appear: one failed request doesn't empty the
  // page.
  expect((await screen.findAllByText(location)).length).toBeGreaterThan(5);
});

test('only the selected line is added to the cart, not all lines of its product', async () => {
  const { services } = openShop(`${HISTORY}/order/7009`, { shopper });
  // Replaces the real call, so the test sees exactly which lines are passed and the cart stays
  // unchanged.
  const load = vi.spyOn(services.cartService, 'loadListToCart').mockResolvedValue();
  const cakes = await screen.findAllByRole('checkbox', { name: /^Celebration Cake/ });
  // The lines of an order start selected, so this click clears the selection.
  await userEvent.click(screen.getByRole('checkbox', { name: 'Select All' }));
  const [add] = screen.getAllByRole('button', { name: 'Add Selected Item(s) to Cart' });
  // The button is marked by `aria-disabled` and not by `disabled`, so it can still take the focus.
  expect(add?.getAttribute('aria-disabled')).toBe('true');
  // The product occurs in two lines. Choosing the second one shows whether lines are told apart by
  // more than their product.
  await userEvent.click(cakes[1] as HTMLElement);
  await userEvent.click(add as HTMLElement);
  await screen.findByText('Selected item(s) have been added to cart.');
  // The outer brackets stand for one call, the next for its one argument, and the inner ones for
  // the list with a single line.
  expect(load.mock.calls).toEqual([[[expect.objectContaining({ line_number: '2' })]]]);
  // Adding clears the selection, so that a second click doesn't add the line again.
  expect(cakes.map((box) => (box as HTMLInputElement).checked)).toEqual([false, false]);
  // Keyboard users keep their place, because the focus stays on the button.
  expect(document.activeElement).toBe(add);
});

test('while the cart holds an order for editing, the page says that lines are added to this order', async () => {
  const { services } = openShop(`${HISTORY}/order/7006`, { shopper });
  const { cartService, get } = services;
  // The cart must be loaded before it can switch to editing an order.
  await expect.poll(() => cartService.cart).toBeTruthy();
  // Puts order 7001 into the cart while the page shows order 7006, so the two numbers can't be
  // confused. `act` lets React apply the change, which comes from outside an event.
  await act(async () => cartService.enterModifyState(await get(Orders).fetch(7001)));
  const [add] = await screen.findAllByRole('button', { name: 'Add Selected Item(s) to Order #7001' });
  await userEvent.click(add as HTMLElement);
  await screen.findByText('Selected item(s) have been added to order #7001.');
});

test('lines added during a connection loss are added once, and the page confirms it', async () => {
  const { services } = openShop(`${HISTORY}/order/7009`, { phone: true, shopper });
  const { cartService, offline } = services;
  const [add] = await screen.findAllByRole('button', { name: 'Add Selected Item(s) to Cart' });
  await expect.poll(() => cartService.cart).toBeTruthy();
  // Kept to end the simulated connection loss later.
  const send = globalThis.fetch;
  // Rejects with a `TypeError`, as `fetch` does in browsers if the network fails.
  globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'));
  // The click comes before the shop is told that it is offline, so adding starts with a request
  // that fails.
  await userEvent.click(add as HTMLElement);
  offline.goOffline();
  // Yields false until the shop is offline, and then the number of lines in the local cart. Thus
  // one poll checks both.
  await expect.poll(() => offline.isOffline && cartService.getItems().length).toBe(7);
  // Must come before `goOnline`, or the repeated requests would fail as well.
  globalThis.fetch = send;
  offline.goOnline();
  await screen.findByText('Selected item(s) have been added to cart.');
  // The number of lines alone wouldn't reveal a repeated addition, as it could just raise the
  // quantity.
  expect(cartService.getItems()).toContainEqual(expect.objectContaining({ id: 112, quantity: 6 }));
});

test('the selection of lines is kept after a connection loss', async () => {
  const { services } = openShop(`${HISTORY}/order/7009`, { phone: true, shopper });
  const { cartService, offline } = services;
  const [cake] = await screen.findAllByRole('checkbox', { name: /^Celebration Cake/ });
  await expect.poll(() => cartService.cart).toBeTruthy();
  // Deselects one line, since all start selected.
  await userEvent.click(cake as HTMLElement);
  const send = globalThis.fetch;
  globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'));
  offline.goOffline();
  await expect.poll(() => offline.isOffline).toBe(true);
  // Looks the button up only after the loss, so it belongs to the page as it is shown then.
  const [add] = await screen.findAllByRole('button', { name: 'Add Selected Item(s) to Cart' });
  await userEvent.click(add as HTMLElement);
  globalThis.fetch = send;
  offline.goOnline();
  await screen.findByText('Selected item(s) have been added to cart.');
  // One less than the 7 lines in the test before: the deselected cake stayed out.
  expect(cartService.getItems()).toHaveLength(6);
});

test('the uploaded image of an ordered cake can be opened', async () => {
  const { http } = startServices('/404', { shopper }).services;
  // Takes the sandbox's own order as a template, so that only the uploaded file has to be added.
  const order = await http.request<Order>('GET', ['orders', 7009]);
  const [cake] = order.order_items as [OrderItem];
  // The product defines a file option, and the ordered line below holds the file for the same
  // option id, 1.
  cake.store_product = {
    ...cake.store_product,
    product_config: { options: [{ id: 1, name: 'Photo', type: 'file' }] },
  } as never;
  cake.product_config = { options: [{ id: 1, file: { name: 'emma.png', url: '/emma.png' } }] } as never;
  const { sandbox } = openShop('/404', { shopper });
  // The changed order must be in place before the page is opened, because the page loads it on
  // entry.
  sandbox.respondWith('GET /orders/:id', () => Response.json(order), 9);
  window.history.pushState(null, '', `${HISTORY}/order/7009`);
  window.dispatchEvent(new PopStateEvent('popstate'));
  await userEvent.click(await screen.findByRole('button', { name: 'emma.png' }));
  expect((await screen.findByAltText('Content Image Here')).getAttribute('src')).toBe('/emma.png');
});

test('the add button of a receipt is removed after the first click', async () => {
  const { services } = openShop(`${HISTORY}/purchase/8030`, { shopper });
  // Here the click selects all lines, unlike on an order, whose lines start selected.
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Select All' }));
  await userEvent.click(screen.getByRole('button', { name: 'Add to Cart' }));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Add to Cart' })).toBeNull());
  // The focused button disappears, so the focus has to move to an element that remains.
  expect(document.activeElement).toBe(screen.getByRole('checkbox', { name: 'Select All' }));
  // Adds up quantities instead of counting lines, so a repeated addition would show.
  expect(services.cartStoreService.items.reduce((sum, { quantity }) => sum + quantity, 0)).toBe(7);
});

test('a catering order shows its pickup store', async () => {
  openShop(`${HISTORY}/order/7007`, { shopper });
  await screen.findByText('Pickup At');
  // The text must start with the pickup, so a match further back wouldn't do.
  expect(document.querySelector('.order-track-provider')?.textContent).toMatch(/^pickup/);
});

test('a catering order disables its actions and shows the reason', async () => {
  const { sandbox, services } = openShop('/404', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  // The order itself allows changes, so only its being a catering order can disable the buttons.
  sandbox.changeOrder(7007, { status: 'new', can_modify: true, can_cancel: true });
  services.getHistory().push(`${HISTORY}/order/7007`);
  await userEvent.hover(await screen.findByRole('button', { name: 'Edit Items' }));
  await screen.findByText(/^Sorry, you can’t change this order online/);
  // Only the edit button remains to explain the reason; the other actions are left out.
  for (const name of ['Reschedule', 'Change Payment']) expect(screen.queryByRole('button', { name })).toBeNull();
});

test('disabled order buttons ignore clicks', async () => {
  // This profile offers other buttons for an order than the test above.
  const { sandbox, services } = openShop('/404', { profile: 'plainOrders', shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  sandbox.changeOrder(7007, { status: 'new', can_modify: true, can_cancel: true });
  services.getHistory().push(`${HISTORY}/order/7007`);
  for (const name of ['Cancel Order', 'Modify Order']) await clickButton(name);
  // A click that got through would open a dialog.
  expect(services.modals.dialogs).toHaveLength(0);
});

test('an order shows substitutes and totals', async () => {
  openShop(`${HISTORY}/order/7006`, { shopper });
  await screen.findByRole('heading', { name: 'Order 7006', level: 1 });
  // The replaced product can't be selected for adding to the cart.
  const bread = screen.getByRole('checkbox', { name: 'Old Quarry Whole Wheat Bread 20 oz' }) as HTMLInputElement;
  expect([bread.disabled, bread.checked]).toEqual([true, false]);
  expect(screen.getByText('Substituted')).toBeTruthy();
  expect(screen.getByText(/^Old Quarry Honey Oat Bread/)).toBeTruthy();
  expect(screen.getByText('1 of 2')).toBeTruthy();
  const totals = screen.getByText('Subtotal').closest('dl');
  // Checks order, labels and signs. The amounts add up: 18.77 − 0.50 − 1.00 − 1.50 + 0.81 + 0.10 =
  // 16.68.
  expect([...(totals?.children ?? [])].map(({ textContent }) => textContent)).toEqual([
    'Subtotal $18.77',
    'Credits Applied -$0.50',
    'Refund Total -$1.00',
    'Gather & Gain Rewards -$1.50',
    'Tax $0.81',
    'Bag Fee $0.10',
    'Total $16.68',
  ]);
});

test('the tracker updates the order page, which keeps the selection', async () => {
  // The fake clock also runs along with real time; otherwise the waiting queries would never time
  // out or try again.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox } = openShop(`${HISTORY}/order/7001`, { shopper });
  expect((await screen.findAllByRole('button', { name: 'Edit Items' })).length).toBeGreaterThan(1);
  // The order can't be modified any more, although its status is the same.
  sandbox.changeOrder(7001, { can_modify: false });
  // Skips a minute, enough for the tracker to ask for the order again.
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Edit Items' })).toBeNull());
  const ticks = () => screen.getAllByRole<HTMLInputElement>('checkbox').map(({ checked }) => checked);
  // Changes one checkbox, so the selection differs from the initial one and a reset would be
  // noticed.
  await userEvent.click(screen.getAllByRole('checkbox')[1] as HTMLElement);
  const chosen = ticks();
  sandbox.advanceToOrderStatus(7001, 'shipped');
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  await screen.findByText('Your order has been updated');
  await waitFor(() => expect(screen.getByText('Order Status').parentElement?.textContent).toMatch(/Complete/));
  // The page has shown the new status by now, so the selection has survived an actual update.
  expect(ticks()).toEqual(chosen);
});

// The first case starts at an ordinary order page, the second at the redirect URL. The prefix "cd"
// selects the other endpoint and is missing from its path, and the value 1 of `add_to_order` is
// sent as an empty one.
test.each<[url: string, request: string, body: object, action: string]>([
  [`${HISTORY}/order/7005`, '/trellisco/orders/7005', { queryString: '', orderReference: '' }, 'orderStatus'],
  [
    '/account/order/tl/cd7005?add_to_order=1',
    '/trellisco/certified_delivery/7005',
    { queryString: 'add_to_order=' },
    'certified_delivery',
  ],
])('%s redirects to the order on Trellisco’s pages', async (pageUrl, path, body, action) => {
  const { services } = openShop('/404', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  const redirectToPBT = vi.fn().mockResolvedValue(undefined);
  // Keeps the test from leaving the page and records the target instead.
  services.get(OneCartService).redirectToPBT = redirectToPBT;
  const fetch = vi.spyOn(globalThis, 'fetch');
  services.getHistory().push(pageUrl);
  await waitFor(() =>
    expect(redirectToPBT).toHaveBeenCalledWith(expect.stringContaining('/hosted/'), expect.any(String), action),
  );
  // Picks the request by the end of its URL, as other requests may run at the same time. If none
  // matches, parsing fails and so does the test.
  const [, request] = fetch.mock.calls.find(([url]) => String(url).endsWith(path)) ?? [];
  expect(JSON.parse(String(request?.body))).toEqual(body);
  // The transition is cancelled after the redirect, so the shop stays on the page from which the
  // shopper came.
  await waitFor(() => expect(services.router.globals.transition).toBeNull());
  expect(services.router.globals.current.name).toBe('main.404');
});

// Both entries lead through the same redirect, so both must end in the same way.
test.each([
  ['its URL', '/account/order/tl/7005'],
  ['the order page', `${HISTORY}/order/7005`],
])('if a hosted order is unavailable, %s redirects to the history with an error', async (_, url) => {
  const { sandbox, services } = openShop('/404', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  // Set up before navigating, because the request is sent while the state is entered.
  sandbox.fail('POST /trellisco/orders/:id', 400, 1, { message: 'The order can’t be shown now.' });
  services.getHistory().push(url);
  await screen.findByText('The order can’t be shown now.');
  // A failed redirect goes on to the history, so the shopper isn't left on a state without
  // content.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.account.orderHistory'));
});
