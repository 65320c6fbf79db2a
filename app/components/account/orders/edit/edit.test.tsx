/*
 * Checks how changes to a placed order are counted, calculated, saved and restored. One group of
 * tests drives an editor object directly, with fake timers and calculation replies that the test
 * hands out one at a time; another calls the function that merges stashed changes into freshly
 * fetched lines. The rest click through the whole shop against a sandbox server, whose failures,
 * held requests and lost responses are set up before the step that meets them. What they follow is
 * one path: a changed line starts a delayed calculation, a save waits for that calculation, and
 * changes that couldn't be saved survive a reload, a login or a change from another device.
 */
import { act, cleanup, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../../shared/records/cart';
import type { Id } from '../../../../shared/records/common';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { StoreProduct } from '../../../../shared/records/product';
import { clickButton, mockLocation, openShop, startServices } from '../../../../testing';
import { applyOrderUpdates } from '../../../cart/flows/orderedLines';
import { Orders } from '../orders';
import type { OrderCalculation } from '../ordersApi';
import { getInitialLines } from './editedLines';
import { OrderEdit } from './orderEdit';

const shopper = { signedIn: 'olivia' } as const;
/**
 * Order 7001 is the one that the page tests edit, so direct requests for 7001 in them act on the
 * same order behind the editor's back.
 */
const EDIT = '/account/order-history/order/7001/edit';
/**
 * With this configuration a required login shows email and password fields inside the shop.
 * Without it, the same 403 reply sends the browser away through `location.assign`.
 */
const OWN_SIGN_IN = { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };
/**
 * The maximum of 5 matters to several tests: lines start with a quantity of 2, so larger sums show
 * whether the limit is applied.
 */
const product = { id: 9, base_price: 2, ordering_parameters: { min: 1, max: 5 }, categories: [] };
/**
 * The given id serves as both line id and product id, so the expectations below can read `id` to
 * tell which product a line holds.
 */
const line = (line_number: string, id: number) =>
  ({ id, line_number, quantity: 2, store_product: { ...product, id } }) as unknown as OrderItem;

type Shop = ReturnType<typeof openShop>;

/**
 * The query throws if no field is found, so callers have to wait until the editor is shown.
 */
const quantityFields = () => screen.getAllByLabelText<HTMLInputElement>(/^Item quantity/i);

/** Clicks "+" of the first line and returns the new quantity. */
async function addOne() {
  // Waits for the editor to load, so tests can call this right after opening the page.
  const [add] = await screen.findAllByRole('button', { name: /^Add item / });
  await userEvent.click(add as HTMLElement);
  return quantityFields()[0]?.value;
}

async function fill(name: RegExp, text: string) {
  // The click puts the focus into the field, which `paste` needs because it writes to the focused
  // element.
  await userEvent.click(await screen.findByLabelText(name, { selector: 'input' }));
  await userEvent.paste(text);
}

/** Creates an editor whose calculations are resolved by `respond`. */
async function openEdit() {
  // The editor is created by hand below, so the shop can stay on its 404 page. The sign-in has to
  // finish before the timers are faked, because `waitFor` polls with real ones here.
  const { services } = startServices('/404');
  await waitFor(() => expect(services.auth.user).toBeTruthy());
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const order = { id: 1, can_modify: true, order_items: [line('1', 11), line('2', 12), line('3', 13)] } as Order;
  // Holds the resolve functions of unanswered calculations, oldest first. A calculation therefore
  // stays pending until the test calls `respond`, which allows changes to be made in between.
  const pending: ((result: Promise<OrderCalculation>) => void)[] = [];
  const calculate = vi
    .spyOn(services.get(Orders), 'calculate')
    .mockImplementation(() => new Promise((resolve) => pending.push(resolve)));
  // Messages count as closed at once, so code that waits for the shopper's click carries on.
  const openMessage = vi.spyOn(services.errorModalService, 'open').mockReturnValue(Promise.resolve() as never);
  vi.spyOn(services.utilService, 'navigateBackTo').mockResolvedValue();
  const edit = new OrderEdit(services, order, []);
  const quantities = () => edit.lines.modifyOrderItems.map(({ quantity }) => quantity);
  // The line is looked up anew for each click, so that the change builds on the current quantity
  // and not on an item read earlier.
  const increment = (number: string) => edit.lines.incrementItem(edit.lines.getLine(number) as OrderItem);
  // Reduces each request to its quantities in line order: `[3, 2, 2]` means that only the first of
  // the three lines was increased once.
  const getRequests = () =>
    calculate.mock.calls.map(([, { order_items }]) => order_items.map(({ quantity }) => quantity));
  // Answers the oldest pending calculation. An array is taken as the calculated lines, while any
  // other object becomes the error of a rejected request, such as `{ status: 400 }`.
  const respond = async (result: OrderItem[] | object) => {
    const isTaken = Array.isArray(result);
    const estimated_totals = { pre_discount_product_total: '20.00' };
    const reply = { order_items: result, estimated_totals } as OrderCalculation;
    pending.shift()?.(isTaken ? Promise.resolve(reply) : Promise.reject(result));
    // Advancing by 0 ms moves no delay forward but lets the promise callbacks run, so the editor
    // has handled the reply when `respond` returns.
    await vi.advanceTimersByTimeAsync(0);
  };
  // Only observed here, not replaced: a test whose save gets as far as this request has to mock
  // its result first.
  const modify = vi.spyOn(services.get(Orders), 'modify');
  // Returns the order that the editor started with, so a save that loads it again finds no changes
  // from elsewhere.
  vi.spyOn(services.get(Orders), 'fetch').mockResolvedValue(order);
  return { respond, getRequests, edit, modify, increment, quantities, services, openMessage };
}

// Covers both the delay and the rule that one calculation runs at a time. Changes made during a
// request don't start a second one; they are collected and sent once the reply has arrived.
test('totals are calculated 500 ms after the last change, and again after changes made while pending', async () => {
  const { respond, getRequests, edit, increment } = await openEdit();
  for (let count = 0; count < 5; count += 1) {
    increment('1');
    // Stops 1 ms short of the delay, so each click has to restart it. Without the restart, a
    // request would go out during the second round.
    await vi.advanceTimersByTimeAsync(499);
  }
  expect(getRequests()).toEqual([]);
  await vi.advanceTimersByTimeAsync(1);
  // Five clicks on a quantity of 2 would give 7, but the product's maximum keeps it at 5.
  expect(getRequests()).toEqual([[5, 2, 2]]);
  increment('2');
  await vi.advanceTimersByTimeAsync(600);
  increment('2');
  await vi.advanceTimersByTimeAsync(600);
  expect(getRequests()).toHaveLength(1);
  await respond([{ ...line('1', 11), quantity: 5, sub_total: '10.00' }]);
  expect([edit.lines.getLine('1')?.sub_total, edit.isCalculating]).toEqual(['10.00', true]);
  await vi.advanceTimersByTimeAsync(500);
  expect(getRequests()).toEqual([
    [5, 2, 2],
    [5, 4, 2],
  ]);
});

// The first reply makes 3, 2, 2 the last valid quantities. The changes after it are rejected, so
// the test can tell apart what is rolled back, the quantities and the removal, from what is kept,
// the newer note.
test('a rejected calculation restores the last valid lines, keeps newer notes and stops the save', async () => {
  const { respond, edit, modify, increment, quantities, openMessage } = await openEdit();
  increment('1');
  await vi.advanceTimersByTimeAsync(500);
  // The server returns notes only as `customer_comment`.
  await respond(
    edit.lines.modifyOrderItems.map(({ comment, ...item }) => ({ ...item, customer_comment: 'Small ones' })),
  );
  increment('1');
  edit.lines.removeItem(edit.lines.getLine('2') as OrderItem);
  edit.lines.updateItemComment({ ...(edit.lines.getLine('3') as OrderItem), comment: 'Ripe ones' });
  // Not awaited, since the save can't finish before the calculation that is answered further down.
  void edit.saveOrderModifications();
  await vi.advanceTimersByTimeAsync(500);
  await respond({ status: 400, message: 'Too many' });
  expect(modify).not.toHaveBeenCalled();
  expect(openMessage).toHaveBeenCalledWith('Too many', 'Ok');
  expect(quantities()).toEqual([3, 2, 2]);
  expect([edit.lines.getLine('2')?.comment, edit.lines.getLine('3')?.customer_comment]).toEqual([
    'Small ones',
    'Ripe ones',
  ]);
  expect(edit.isCalculating).toBe(false);
});

test('a retry after a lost response repeats the calculation and then the pending save', async () => {
  const { respond, getRequests, edit, modify, increment, services } = await openEdit();
  modify.mockResolvedValue({});
  // Acts like a shopper who presses the retry button at once. The result is true as soon as the
  // retry has started, without waiting for its outcome.
  vi.spyOn(services.errorInspector, 'showConnectionError').mockImplementation(async (retry) => Boolean(retry()));
  increment('1');
  void edit.saveOrderModifications();
  await vi.advanceTimersByTimeAsync(500);
  // A status of 0 means that no response arrived. As a save is waiting, the connection error is
  // shown, unlike in the next test, where nobody waits for the result.
  await respond({ status: 0 });
  await vi.advanceTimersByTimeAsync(500);
  expect(getRequests()).toEqual([
    [3, 2, 2],
    [3, 2, 2],
  ]);
  await respond(edit.lines.modifyOrderItems);
  // The save resumes by itself after the repeated calculation and sends the increased quantity,
  // without a second call of `saveOrderModifications`.
  expect(modify.mock.calls[0]?.[1].order_items.map(({ quantity }) => quantity)).toEqual([3, 2, 2]);
});

test('a calculation after a lost connection is retried without a message', async () => {
  const { respond, getRequests, edit, increment, services } = await openEdit();
  const showError = vi.spyOn(services.errorInspector, 'showConnectionError');
  increment('1');
  await vi.advanceTimersByTimeAsync(500);
  await respond({ status: 0 });
  // Leaves enough time for the automatic retry. The test doesn't fix its exact delay, only that
  // exactly one more request has been sent by then.
  await vi.advanceTimersByTimeAsync(2000);
  expect(getRequests()).toHaveLength(2);
  await respond(edit.lines.modifyOrderItems);
  expect([edit.hasStaleTotals, edit.isCalculating]).toEqual([false, false]);
  expect(showError).not.toHaveBeenCalled();
});

// A 503 says nothing about whether the lines are valid, so they aren't rolled back as they are
// after a 400. The totals are still missing, which is why the save has to request them again
// before it modifies the order.
test('lines are kept if a calculation fails on the server, and a save calculates again', async () => {
  const { respond, getRequests, edit, modify, increment, quantities } = await openEdit();
  modify.mockResolvedValue({});
  increment('1');
  await vi.advanceTimersByTimeAsync(500);
  await respond({ status: 503 });
  expect(quantities()).toEqual([3, 2, 2]);
  void edit.saveOrderModifications();
  await vi.advanceTimersByTimeAsync(500);
  expect(getRequests()).toHaveLength(2);
  await respond(edit.lines.modifyOrderItems);
  expect(modify).toHaveBeenCalledOnce();
});

test('a clipped coupon enables a save without changed lines', async () => {
  const { respond, edit, modify, services } = await openEdit();
  modify.mockResolvedValue({});
  // `start` runs right away and returns the function that stops the editor; only that function is
  // left for the end of the test. The broadcast below is heard only because the editor has been
  // started.
  onTestFinished(edit.start());
  expect(edit.isUnsaved).toBe(false);
  services.rootScope.broadcast('couponOfferClippedStateUpdated');
  void edit.saveOrderModifications();
  await vi.advanceTimersByTimeAsync(500);
  await respond(edit.lines.modifyOrderItems);
  expect(modify).toHaveBeenCalledOnce();
});

// The reply arrives after the shopper has left, when a message would appear on an unrelated page.
// The last 500 ms show that no further calculation is scheduled either.
test('a calculation that fails after the editor is unmounted shows no error', async () => {
  const { respond, getRequests, edit, increment, openMessage } = await openEdit();
  const leave = edit.start();
  await vi.advanceTimersByTimeAsync(500);
  increment('1');
  await vi.advanceTimersByTimeAsync(500);
  leave();
  await respond({ status: 400, message: 'Too many' });
  await vi.advanceTimersByTimeAsync(500);
  expect(openMessage).not.toHaveBeenCalled();
  expect(getRequests()).toHaveLength(1);
});

test('lines without line numbers are kept apart', () => {
  const { services } = startServices('/404');
  const order = { id: 1, order_items: [line('', 11), line('', 12)] } as Order;
  const edit = new OrderEdit(services, order, []);
  // Both lines were created with the same number, so a lookup by number alone could increase the
  // wrong one. Here the second line goes from 2 to 3 and the first stays at 2.
  edit.lines.incrementItem(edit.lines.modifyOrderItems[1] as OrderItem);
  expect(edit.lines.modifyOrderItems.map(({ id, quantity }) => [id, quantity])).toEqual([
    [11, 2],
    [12, 3],
  ]);
});

test('added items increase existing lines or get an unused line number', () => {
  const order = { id: 1, order_items: [] } as unknown as Order;
  const lines = getInitialLines(order, {
    order,
    placed: [],
    modifyOrderItems: [line('1', 11), line('3', 13)],
    appendedItems: [line('', 13), line('', 14), line('', 15)].map((item) => ({ ...item, quantity: 4 }) as never),
  });
  expect(lines.map(({ id, line_number, quantity }) => [id, line_number, quantity])).toEqual([
    [11, '1', 2],
    [13, '3', 5],
    [14, '4', 4],
    [15, '5', 4],
  ]);
});

test('stashed changes stay with their product if the server has renumbered the lines', () => {
  const placed = [line('1', 11), line('2', 12), line('3', 13)];
  // Products 11 and 13 are changed to 5, while product 12 keeps its 2. Each line has a different
  // number in the order below.
  const modifyOrderItems = placed.map((item) => ({ ...item, quantity: item.id === 12 ? 2 : 5 }));
  const order = { id: 1, order_items: [line('1', 12), line('2', 13), line('3', 14)] } as Order;
  const lines = getInitialLines(order, { order, placed, modifyOrderItems });
  // Matching by line number would give product 12 the 5 that was meant for product 11. Instead 13
  // keeps its 5 on its new line, the change to 11 is dropped because its line is gone, and 14
  // comes in as ordered.
  expect(lines.map(({ id, line_number, quantity }) => [id, line_number, quantity])).toEqual([
    [12, '1', 2],
    [13, '2', 5],
    [14, '3', 2],
  ]);
});

// Each field is compared with the line as it was placed. A field that the shopper changed wins; an
// untouched one takes the server's value, even if the stash holds an older one.
test('stashed changes keep other fields that another device has changed', () => {
  const [first, second] = [line('1', 11), line('2', 12)];
  const order = {
    id: 1,
    order_items: [
      { ...first, quantity: 3 },
      { ...second, customer_comment: 'Cold' },
    ],
  } as Order;
  const modifyOrderItems = [
    { ...first, comment: 'Ripe', customer_comment: 'Ripe' },
    { ...second, quantity: 4 },
  ];
  const lines = getInitialLines(order, { order, placed: [first, second], modifyOrderItems });
  // The first line combines the stashed note with the server's quantity of 3, as the stashed 2
  // equals the placed 2. The second combines the server's note with the stashed quantity of 4.
  expect(lines.map(({ comment, quantity }) => [comment, quantity])).toEqual([
    ['Ripe', 3],
    ['Cold', 4],
  ]);
});

test('stashed lines of an unchanged order are restored, including two lines of one product', () => {
  const placed = [line('1', 11), line('2', 11)];
  const order = { id: 1, order_items: placed } as Order;
  // Both lines hold product 11 but get quantities 4 and 5, so a match by product alone would mix
  // them up. The subtotals have to survive as well, because the order hasn't changed.
  const modifyOrderItems = placed.map((item, index) => ({ ...item, quantity: index + 4, sub_total: '9.00' }));
  expect(getInitialLines(order, { order, placed, modifyOrderItems })).toEqual(modifyOrderItems);
});

test('a save waits for the calculation, and a rejected one keeps the changes', async () => {
  const { sandbox, services } = openShop(EDIT, { shopper });
  const [field] = (await screen.findAllByLabelText(/^Item quantity/i)) as HTMLInputElement[];
  const wanted = String(Number(field?.value) + 1);
  await userEvent.click(screen.getAllByRole('button', { name: /^Add item / })[0] as HTMLElement);
  const save = screen.getByRole('button', { name: 'Save Changes' });
  sandbox.fail('POST /orders/:id/modify', 400, 1, { message: 'Not now.' });
  // The click follows the change immediately, so the totals for the new quantity are still
  // outstanding when the save begins.
  await userEvent.click(save);
  await userEvent.click(await screen.findByRole('button', { name: 'Ok' }));
  expect(field?.value).toBe(wanted);
  await userEvent.click(save);
  await screen.findByText(/modified/);
  expect(services.router.globals.current.name).toBe('main.account.orderHistory.order');
});

test('leaving the editor with unsaved changes requires a confirmation', async () => {
  const { services } = openShop('/account/order-history', { shopper });
  const { globals, stateService } = services.router;
  // Compares only the end of the state name, so that `edit` is enough for the nested state of the
  // editor.
  const isAt = (name: string) => waitFor(() => expect(globals.current.name).toMatch(new RegExp(`${name}$`)));
  const click = async (name: string | RegExp) =>
    userEvent.click((await screen.findAllByRole('button', { name }))[0] as HTMLElement);
  await isAt('orderHistory');
  await stateService.go('main.account.orderHistory.order', { id: 7001 });
  await click('Edit Items');
  await click(/^Add item /);
  // A step back in the browser and a navigation by the router are both stopped. The latter's
  // promise rejects when the shopper stays, hence the empty `catch`.
  for (const leave of [() => history.back(), () => stateService.go('main.home').catch(() => {})]) {
    void leave();
    await click('Keep Editing');
    // The old dialog has to be gone before the next round, or its button would be clicked again
    // instead of that of the new dialog.
    await waitFor(() => expect(screen.queryByRole('button', { name: 'Keep Editing' })).toBeNull());
    await isAt('edit');
  }
  const save = screen.getByRole('button', { name: 'Save Changes' });
  await waitFor(() => expect(save.getAttribute('aria-busy')).not.toBe('true'));
  await userEvent.click(save);
  await screen.findByText(/modified/);

  await stateService.go('main.account.orderHistory.order.edit', { id: 7001 });
  await click(/^Add item /);
  void stateService.go('main.404').catch(() => {});
  // The page has a button with the same name.
  const discard = await waitFor(() =>
    within(screen.getByRole('dialog')).getByRole('button', { name: 'Discard Changes' }),
  );
  await userEvent.click(discard);
  await isAt('404');
});

test('a navigation while items are added returns to the editor with its changes', async () => {
  const { services } = openShop(EDIT, { shopper });
  const { getHistory, rootScope, router } = services;
  await userEvent.click((await screen.findAllByRole('button', { name: /^Add item / }))[0] as HTMLElement);
  const [field] = screen.getAllByLabelText(/^Item quantity/i) as HTMLInputElement[];
  const wanted = field?.value;
  await userEvent.click(screen.getByRole('button', { name: 'Add Items To Order' }));
  await waitFor(() => expect(rootScope.modifyingOrder).toBe(true));
  // The history is changed directly while the items are still being added, so the shop first
  // reaches the 404 page and comes back when `modifyingOrder` is false again.
  getHistory().push('/404');
  await waitFor(() => expect(router.globals.current.name).toBe('main.404'));
  await waitFor(() => expect(rootScope.modifyingOrder).toBe(false));
  const [again] = (await screen.findAllByLabelText(/^Item quantity/i)) as HTMLInputElement[];
  expect(again?.value).toBe(wanted);
});

test.each([
  ['the state is reloaded', ({ services }: Shop) => services.rootScope.reloadState()],
  [
    'the server requires a new login',
    async ({ sandbox }: Shop) => {
      sandbox.fail('POST /orders/:id/modify', 403, 1, { error: 40304, message: 'Please sign in again.' });
      await clickButton('Save Changes');
      await fill(/^Email/, 'olivia@example.com');
      await fill(/^Password/, 'groceries1');
      await clickButton('Sign In');
    },
  ],
])('the editor keeps its changes if %s', async (_, reload) => {
  const shop = openShop(EDIT, { shopper, profile: { config: OWN_SIGN_IN } });
  const wanted = await addOne();
  const { get, router } = shop.services;
  // Spied on only after the editor has loaded, so a call proves that the order was fetched again
  // and the quantity wasn't just left standing on the page.
  const fetch = vi.spyOn(get(Orders), 'fetchToEdit');
  await reload(shop);
  await waitFor(() => expect(fetch).toHaveBeenCalled());
  await waitFor(() => expect(router.globals.transition).toBeNull());
  expect(quantityFields()[0]?.value).toBe(wanted);
});

test('the changes are restored after a login at an identity provider', async () => {
  const { sandbox } = openShop(EDIT, { shopper });
  const wanted = await addOne();
  sandbox.fail('POST /orders/:id/modify', 403, 1, { error: 40304, message: 'Please sign in again.' });
  const leave = mockLocation('assign');
  onTestFinished(() => void vi.unstubAllGlobals());
  await clickButton('Save Changes');
  await waitFor(() => expect(leave).toHaveBeenCalled());
  // `dispatchEvent` returns false if a listener cancels the event. True means that the browser
  // wouldn't ask the shopper to confirm leaving on the way to the login.
  expect(window.dispatchEvent(new Event('beforeunload', { cancelable: true }))).toBe(true);
  // Announces the end of the page, after which the shop is unmounted and opened anew. The changes
  // therefore have to be found outside the first shop's memory.
  window.dispatchEvent(new Event('pagehide'));
  cleanup();
  openShop(EDIT, { shopper });
  await screen.findAllByLabelText(/^Item quantity/i);
  expect(quantityFields()[0]?.value).toBe(wanted);
});

test.each([
  ['a save', 'POST /orders/:id/modify', () => clickButton('Save Changes')],
  ['a calculation', 'POST /orders/:id/calculate_totals', async () => {}],
])('the changes are restored after %s with an expired session', async (_, route, retry) => {
  const { sandbox } = openShop(EDIT, { shopper });
  await screen.findAllByLabelText(/^Item quantity/i);
  // The calculation for the opened editor has to be finished, or it could use up the single
  // failure that is meant for the one after the change.
  await waitFor(() => expect(screen.getByRole('button', { name: 'Save Changes' }).ariaBusy).not.toBe('true'));
  for (const failingRoute of [route, 'DELETE /auth']) sandbox.fail(failingRoute, 401, 1, { error: 40103 });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const reload = mockLocation('reload');
  onTestFinished(() => void vi.unstubAllGlobals());
  const wanted = await addOne();
  await retry();
  await clickButton('OK');
  await waitFor(() => expect(reload).toHaveBeenCalled());
  window.dispatchEvent(new Event('pagehide'));
  cleanup();
  openShop(EDIT, { shopper });
  await screen.findAllByLabelText(/^Item quantity/i);
  expect(quantityFields()[0]?.value).toBe(wanted);
});

test('the changes are restored after a reload of the add-items page', async () => {
  openShop(EDIT, { shopper });
  const wanted = await addOne();
  await clickButton('Add Items To Order');
  await screen.findAllByRole('button', { name: /^Add to order / });
  window.dispatchEvent(new Event('pagehide'));
  cleanup();
  openShop(`${EDIT}/append`, { shopper });
  await clickButton('Continue');
  await screen.findAllByLabelText(/^Item quantity/i);
  expect(quantityFields()[0]?.value).toBe(wanted);
});

/** Starts a save and returns the function that releases its request. */
async function saveSlowly({ sandbox, services }: Shop) {
  const saved = vi.spyOn(services.get(Orders), 'modify');
  const release = sandbox.holdRequest('POST /orders/:id/modify');
  await clickButton('Save Changes');
  await waitFor(() => expect(saved).toHaveBeenCalled());
  return release;
}

test('changes made after a save are saved, even if its order page failed to load', async () => {
  const shop = openShop(EDIT, { shopper });
  const { sandbox, services } = shop;
  await addOne();
  const release = await saveSlowly(shop);
  // Set up while the save is still held, so the losses hit the loading of the order that follows
  // it. The save itself succeeds, and the editor has to accept the order's new state as its own.
  sandbox.loseResponse('GET /orders/:id', 2);
  release();
  await screen.findByText('Connection Lost');
  await userEvent.keyboard('{Escape}');
  const wanted = await addOne();
  await clickButton('Save Changes');
  await screen.findByText(/modified/);
  const { order_items } = await services.get(Orders).fetch(7001);
  expect(order_items.map(({ quantity }) => String(quantity))).toContain(wanted);
});

// The first request did change the order, only its response got lost. The retry thus meets an
// order that differs from the one the editor loaded, and has to recognize the shopper's own
// changes in it.
test('a retry after a lost response doesn’t report changes of another device', async () => {
  const { sandbox } = openShop(EDIT, { shopper });
  await addOne();
  sandbox.loseResponse('POST /orders/:id/modify');
  await clickButton('Save Changes');
  await clickButton('Retry');
  await screen.findByText(/modified/);
});

// Removing is the harder case: the server already has 7 instead of 6, and the shopper goes back to
// 6. Compared with the order as first loaded nothing has changed, yet the 6 must be sent.
test.each([/^Add item /, /^Remove item /])(
  'changes made after a save with a lost response are saved: %s',
  async (name) => {
    const { sandbox, services } = openShop(EDIT, { shopper });
    await addOne();
    sandbox.loseResponse('POST /orders/:id/modify');
    await clickButton('Save Changes');
    await screen.findByText('Connection Lost');
    await userEvent.keyboard('{Escape}');
    await userEvent.click(screen.getAllByRole('button', { name })[0] as HTMLElement);
    const wanted = quantityFields()[0]?.value;
    await clickButton('Save Changes');
    await screen.findByText(/modified/);
    const { order_items } = await services.get(Orders).fetch(7001);
    expect(String(order_items[0]?.quantity)).toBe(wanted);
  },
);

test('changes made while a save is pending are saved', async () => {
  const shop = openShop(EDIT, { shopper });
  await addOne();
  const release = await saveSlowly(shop);
  const wanted = await addOne();
  release();
  // The button was clicked only once, so the editor itself has to save the second change before it
  // reports success.
  await screen.findByText(/modified/);
  const { order_items } = await shop.services.get(Orders).fetch(7001);
  expect(String(order_items[0]?.quantity)).toBe(wanted);
});

test('saving an order that another device has cancelled shows an error and the current order', async () => {
  const { services } = openShop(EDIT, { shopper });
  await addOne();
  await services.http.request('DELETE', ['orders', 7001]);
  await clickButton('Save Changes');
  await clickButton('Ok');
  await screen.findByText('Your order was cancelled');
});

test('a save merges changes of another device, and a later discard shows no old message', async () => {
  const { services } = openShop(EDIT, { shopper });
  const orders = services.get(Orders);
  const quantities = async () => (await orders.fetch(7001)).order_items.map(({ quantity }) => quantity);
  await addOne();
  const [first, second, ...others] = (await orders.fetch(7001)).order_items as [OrderItem, OrderItem, OrderItem];
  // Sets the second line to 5 and drops the third, directly on the server, while the editor still
  // holds the lines it loaded before.
  await orders.modify(7001, { order_items: [first, { ...second, quantity: 5 }, ...others.slice(1)] });
  await clickButton('Save Changes');
  await screen.findByText(/changed elsewhere/);
  await clickButton('Ok');
  // The first save only reports the difference and sends nothing, so the first line is still 6.
  // The second save adds the shopper's 7 to the other device's lines.
  expect(await quantities()).toEqual([6, 5, 1]);
  await clickButton('Save Changes');
  await screen.findByText(/modified/);
  expect(await quantities()).toEqual([7, 5, 1]);

  await userEvent.click(screen.getAllByRole('button', { name: 'Edit Items' })[0] as HTMLElement);
  await clickButton('Discard Changes');
  await screen.findByText('Items Ordered');
  expect(screen.queryByText(/modified/)).toBeNull();
});

test('the breadcrumb of the editor leads to the current order without an old message', async () => {
  const { services } = openShop('/404', { shopper });
  const { getHistory, http, router } = services;
  const message = 'Your order has been modified';
  await router.stateService.go('main.account.orderHistory.order', { id: 7001, message });
  await userEvent.click((await screen.findAllByRole('button', { name: 'Edit Items' }))[0] as HTMLElement);
  await screen.findByText(/^Pickup Time/);
  await http.request('DELETE', ['orders', 7001]);
  await userEvent.click(screen.getByRole('link', { name: 'Order Details' }));
  await screen.findByText('Your order was cancelled');
  expect(screen.queryByText(message)).toBeNull();
  expect(getHistory().location.url).toBe('/account/order-history/order/7001');
});

test('the editor shows a timeslot and fulfillment type that another device has changed', async () => {
  // The fake clock also follows real time, because the queries below poll with timers. The minute
  // can still be skipped in one step.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox } = openShop(EDIT, { shopper });
  const time = await screen.findByText(/^Pickup Time/);
  sandbox.changeOrder(7001, { fulfillment_date: '2030-05-06T00:00:00', fulfillment_type: 'delivery' });
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  await waitFor(() => expect(time.textContent).toMatch(/^Delivery Time: May 6/));
});

// The same cake is tried three times: as a new product for today, as a new product three days
// ahead, and as a product already in the order when the date returns to today. Only the first is
// refused.
test('a save rejects new products that can’t be ready in time, and reschedules the order with all changes, even after lost requests', async () => {
  const { sandbox, services } = openShop('/404', { profile: 'inAppCheckout', shopper });
  const { cartService, get, router } = services;
  const orders = get(Orders);
  const fetchLines = async () => (await orders.fetch(7001)).order_items;
  await screen.findByRole('heading', { name: 'Page not found' });
  const [cake] = (await orders.fetch(7009)).order_items as [OrderItem];
  const placeFor = (date: Date) =>
    sandbox.changeOrder(7001, { fulfillment_date: `${date.toISOString().split('T')[0]}T00:00:00` });
  const editWithCake = async () => {
    const order = await orders.fetch(7001);
    const { order_items: placed } = order;
    // The last line is removed.
    orders.orderEditItemStash = { order, placed, modifyOrderItems: placed.slice(0, -1), appendedItems: [cake] };
    await router.stateService.go('main.account.orderHistory.order.edit', { id: 7001 });
    await addOne();
    await clickButton('Save Changes');
  };
  const before = await fetchLines();
  placeFor(new Date());
  await editWithCake();
  await screen.findByText(/^These products can’t be ready at the time of your order: Celebration Cake/);
  await clickButton('Keep Editing');
  expect(await fetchLines()).toEqual(before);
  await clickButton('Save Changes');
  sandbox.loseRequest('PUT /cart', 2);
  await clickButton('Reschedule');
  await clickButton('Retry');
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  const getId = ({ store_product }: { store_product?: { id: Id } | null }) => store_product?.id;
  // The cart has to hold all changes at once: without the removed last line, with the cake at the
  // end and with the first line increased by one.
  expect(cartService.items.map(getId)).toEqual([...before.slice(0, -1), cake].map(getId));
  expect(cartService.items[0]?.quantity).toBe(Number(before[0]?.quantity) + 1);
  // Ends the rescheduling, which hasn't touched the placed order. The next part therefore starts
  // again from the original quantities.
  await cartService.cancelOrderModification();

  placeFor(new Date(Date.now() + 3 * 86_400_000));
  await editWithCake();
  await screen.findByText(/modified/);
  // The store has accepted the cake.
  placeFor(new Date());
  await router.stateService.go('main.account.orderHistory.order.edit', { id: 7001 });
  await addOne();
  await clickButton('Save Changes');
  await screen.findByText(/modified/);
  // The two successful saves added one each; the rescheduled attempt doesn't count.
  expect((await fetchLines())[0]?.quantity).toBe(Number(before[0]?.quantity) + 2);
});

test('a save asks to confirm pending removals, and a total below the minimum is announced until the next change', async () => {
  const config = { cartMinimum: { amountByShoppingIntent: { pickup: 17 } } };
  const { sandbox, services } = openShop(EDIT, { shopper, profile: { config } });
  const { order_items } = await services.get(Orders).fetch(7001);
  const saveWithPendingRemoval = async (choice: string) => {
    const lines = within(await screen.findByRole('table'));
    const [bin] = lines.getAllByRole('button', { name: /^Remove .* from my cart$/ });
    await userEvent.click(bin as HTMLElement);
    // The removal is still pending when the save starts, so the dialog has to settle it first:
    // `Cancel` keeps the line, `Remove` takes it out.
    await clickButton('Save Changes');
    await userEvent.click(within(await screen.findByRole('dialog')).getByRole('button', { name: choice }));
    await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  };
  await saveWithPendingRemoval('Cancel');
  expect(quantityFields()).toHaveLength(order_items.length);
  await saveWithPendingRemoval('Remove');
  await screen.findByText(/\$17/, { selector: '[aria-live]' });
  // The new total stays unknown.
  sandbox.fail('POST /orders/:id/calculate_totals', 500);
  await addOne();
  await clickButton('Ok');
  await clickButton('Save Changes');
  await screen.findByText(/modified/);
  const { order_items: left } = await services.get(Orders).fetch(7001);
  expect(left.map(({ id }) => id)).toEqual(order_items.slice(1).map(({ id }) => id));
});

test('the minimum depends on the fulfillment type of the order, not on the shopping mode', async () => {
  const cartMinimum = { amountByShoppingIntent: { delivery: 35 } };
  const { services } = startServices('/404', {
    shopper: { ...shopper, intent: 'delivery' },
    profile: { config: { cartMinimum } },
  });
  // The shopping mode must already be delivery, or the pickup order would get its minimum without
  // proving that the mode is ignored.
  await waitFor(() => expect(services.auth.getContext().intent).toBe('delivery'));
  const minimumOf = (fulfillment_type: Order['fulfillment_type']) =>
    new OrderEdit(services, { id: 1, order_items: [], fulfillment_type } as unknown as Order, []).minimum;
  // Only delivery has a configured amount, so the pickup order falls back to 10 rather than
  // borrowing the 35.
  expect([minimumOf('pickup'), minimumOf('delivery')]).toEqual([10, 35]);
});

test.each([
  ['main.checkout', 1],
  ['main.account.orderHistory.order.edit.append', 0],
])(
  'a save updates the order in another device’s cart, with `isTemporaryModify` "%s"',
  async (isTemporaryModify, more) => {
    const { services } = openShop(EDIT, { shopper });
    const wanted = Number(await addOne());
    const { cartApi, http, userApi } = services;
    await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
    await userApi.user.updateContext({ isTemporaryModify });
    await clickButton('Save Changes');
    await screen.findByText('Your order has been modified');
    // The cart was filled with the placed quantity, one less than wanted. For a placed 6 and a
    // wanted 7, it ends at 7 in the `main.checkout` case and stays at 6 in the other.
    expect((await cartApi.get()).items[0]?.quantity).toBe(wanted - 1 + more);
  },
);

test('cart changes made after a save on the order page are kept', async () => {
  const { services } = openShop(EDIT, { shopper });
  await addOne();
  const { cartService, get } = services;
  await cartService.enterModifyState(await get(Orders).fetch(7001), false);
  await clickButton('Save Changes');
  await screen.findByText('Your order has been modified');
  await cartService.fetch(true);
  const [line] = cartService.items as [CartItem];
  await cartService.updateItemQuantity(line.store_product as StoreProduct, line.quantity + 2);
  // Asks for the update once more after the shopper has changed the cart. Applying the saved lines
  // a second time would undo the two items just added.
  await applyOrderUpdates(services, 7001);
  expect(cartService.items[0]?.quantity).toBe(line.quantity + 2);
});
