/*
 * Runs cart comparisons in a sandboxed shop and checks when the shopper is asked, what the dialog
 * shows and what the caller gets back. Most tests set the server's reply, start a comparison
 * through `compare` and then read the resolved result or answer the dialog. Others change the cart
 * or the edited order by direct requests, as another device would. The last two go through the
 * comparison page instead of the dialog.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { clickButton, openShop } from '../../../testing';
import type { CartCompareType } from '../model/shoppingModes';
import type { CartCompareParams, CartCompareResult } from './compareCartService';
import type { CartCompareReply } from './comparison';

/**
 * Totals count entries and not units: these two entries with five units give a `numTotal` of 2.
 */
const cart = [
  { id: 101, quantity: 2 },
  { id: 112, quantity: 3 },
];
/**
 * A new price alone doesn't make a product untransferable, so both products still count as
 * transferable with this reply.
 */
const price: CartCompareReply = { product_pricing: [{ id: 101, new_price: 0.99, old_price: 0.69 }] };
/**
 * Two lists name the same product, but it is lost only once: `numTransferable` falls from 2 to 1.
 */
const unavailable: CartCompareReply = {
  product_blackout: [{ id: 101, message: 'Not sold there' }],
  product_inventory: [{ id: 101 }],
};
/**
 * Builds a rule for the switch from pickup to delivery. Changes listed in `triggeredBy` are
 * covered by it and need no confirmation.
 */
const rules = (triggeredBy: ('price' | 'stock')[]): Profile['config'] => ({
  customCartCompare: {
    enabled: true,
    changeIn: { fulfillment: [{ from: ['pickup'], to: ['delivery'], triggeredBy, message: 'Prices differ' }] },
  },
});

interface Case {
  config?: Profile['config'];
  type?: CartCompareType;
  params?: CartCompareParams;
  reply?: CartCompareReply;
  /** HTTP status of a failed request. */
  failure?: number;
}

/** Starts a comparison with two products in the cart and the given reply. Doesn't wait for the result. */
async function compare({ config = {}, type = 'store', params = { store_id: 205 }, reply, failure = 200 }: Case) {
  const { sandbox, services } = openShop('/no-such-page', { profile: { config }, shopper: { intent: 'pickup', cart } });
  await services.auth.ready();
  // The chosen mode equals the intent, so only the type "fulfillment" counts as a change of mode
  // in these cases.
  services.shoppingContextService.setSelectedFulfillmentType('pickup');
  // Also serves successful replies, with the status 200. Without a reply or an error status, the
  // sandbox answers the request by itself.
  if (reply || failure > 200) sandbox.fail(`POST /cart/compare/${type}`, failure, 1, reply);
  const result = services.compareCartService.compareCart(type, params);
  // The promise is wrapped in an object on purpose. Returned directly, it would be awaited along
  // with this function, and tests could never click a button in the dialog that it waits for.
  return { result, services };
}

const toDelivery = { type: 'fulfillment', params: { fulfillment_type: 'delivery' } } as const;

// The expected objects are partial. With comparisons disabled, `numTransferable` is 0 because
// `compareCart` returns before it sends a request. In the last case, product 508 counts as a
// change in stock, but no item is left to show, so the dialog is skipped.
test.each<[string, Case, Partial<CartCompareResult>]>([
  ['nothing changes', { reply: {} }, { numTransferable: 2, shouldRecalculateFees: false }],
  [
    'comparisons are disabled',
    { config: { disableCompareCart: true }, reply: price },
    { numTotal: 2, numTransferable: 0 },
  ],
  [
    'the shopping mode changes and no rules are configured',
    { ...toDelivery, reply: unavailable },
    { numTransferable: 1, additionalInfo: { from: 'pickup', to: 'delivery', changes: ['stock'] } },
  ],
  [
    'a rule covers all changes',
    { ...toDelivery, config: rules(['price']), reply: price },
    { customCartCompare: expect.objectContaining({ message: 'Prices differ', change: 'fulfillment' }) },
  ],
  [
    'only products that are no longer in the cart are affected',
    { reply: { product_inventory: [{ id: 508 }] } },
    { numTransferable: 2 },
  ],
])('`compareCart` asks for no confirmation if %s', async (_, options, expected) => {
  const { result } = await compare(options);
  expect(await result).toMatchObject(expected);
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('after a lost connection, “Retry” repeats the comparison and continues the change', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', cart } });
  await services.auth.ready();
  sandbox.loseRequest('POST /cart/compare/store', 2);
  // Not awaited yet, since the request waits for the click on “Retry”.
  const result = services.compareCartService.compareCart('store', { store_id: 205 });
  await clickButton('Retry');
  expect(await result).toMatchObject({ numTotal: 2 });
});

/**
 * This notice is also expected if one product is lost while another only changes its price. If the
 * price change concerns the lost product itself, as in the last case below, `LOSSES` is expected.
 */
const CHANGES = 'The price or availability of the following items will change.';
const LOSSES = 'The following items are not on sale and/or are out of stock.';
// The ended offer opens the dialog although no product is affected. The timeslot case runs with
// catering enabled because only other types of change are skipped for catering. In the last case
// the rule covers "price" but not "stock", and one uncovered change is enough to ask.
test.each<[string, 'Continue Anyway' | 'Cancel', string, Case]>([
  ['prices change', 'Continue Anyway', CHANGES, { reply: price }],
  ['prices change', 'Cancel', CHANGES, { reply: price }],
  ['products become unavailable', 'Cancel', LOSSES, { reply: unavailable }],
  [
    'offers end',
    'Continue Anyway',
    'The following offers will no longer be available.',
    { reply: { offers: [{ id: 501 }] } },
  ],
  [
    'a timeslot is too early for a catering product',
    'Cancel',
    CHANGES,
    {
      type: 'timeslot',
      params: { fulfillment_type: 'pickup' },
      config: { eComLight: { enabled: true, fulfillmentType: 'pickup' } },
      reply: { configurable_product_leadtime: [{ id: 101, message: 'It takes longer' }] },
    },
  ],
  [
    'a rule doesn’t cover all changes',
    'Cancel',
    LOSSES,
    { ...toDelivery, config: rules(['price']), reply: { ...price, ...unavailable } },
  ],
])('`compareCart` asks for confirmation if %s, and handles "%s"', async (_, button, notice, options) => {
  const { result } = await compare(options);
  await screen.findByText(notice);
  await userEvent.click(await screen.findByRole('button', { name: button }));
  // A confirmed change resolves to an object, a declined one to `undefined`.
  expect(Boolean(await result)).toBe(button === 'Continue Anyway');
});

test('the dialog lists the effects on each product, unavailable ones first', async () => {
  const lost = { product_blackout: [{ id: 112, message: 'Not sold there' }], product_inventory: [{ id: 112 }] };
  await compare({ reply: { ...price, ...lost } });
  const dialog = within(await screen.findByRole('dialog', { name: 'Warning' }));
  await dialog.findByText(CHANGES);
  // Skips the row of column headings and the category row. Bananas come second in the cart but
  // first here, because they are unavailable.
  const [, , bananas, apples] = dialog.getAllByRole('row').map((row) => row.textContent);
  expect(bananas).toMatch(/Bananas each.*Out of Stock.*Not sold there/);
  expect(apples).toMatch(/Apple.*Pricing Change.*\$0\.99.*Was: \$0\.69/);
});

test('the dialog includes items that another device has added to the cart', async () => {
  // Only product 112 is in the cart at first.
  const shopper = { intent: 'pickup', signedIn: true, cart: cart.slice(1) } as const;
  const { sandbox, services } = openShop('/no-such-page', { shopper });
  const { cartService, compareCartService, http } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // The request bypasses `cartService`, so its items still lack product 101. The reply names that
  // product, which makes `compareCart` fetch the cart again before it opens the dialog.
  await http.request('PUT', ['cart'], { body: { items: [{ store_product: { id: 101 }, quantity: 1 }] } });
  // A list may also be null in a reply and then counts as empty.
  sandbox.fail('POST /cart/compare/store', 200, 1, { ...price, product_blackout: null });
  void compareCartService.compareCart('store', { store_id: 205 });
  const dialog = within(await screen.findByRole('dialog', { name: 'Warning' }));
  await dialog.findByText(/Apple/);
});

test('the change is rejected if another device has started an order edit while the dialog was open', async () => {
  const shopper = { intent: 'pickup', signedIn: 'olivia', cart } as const;
  const { sandbox, services } = openShop('/no-such-page', { shopper });
  const { cartService, compareCartService, http } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  sandbox.fail('POST /cart/compare/timeslot', 200, 1, price);
  const result = compareCartService.compareCart('timeslot');
  // Once the button is there, `compareCart` has already noted which order was being edited. The
  // edit has to start after that to be noticed as a change.
  const button = await screen.findByRole('button', { name: 'Continue Anyway' });
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await userEvent.click(button);
  expect(await result).toBeUndefined();
  await screen.findByText(/One of your orders is being changed/);
});

// The first case has no prepared reply: the sandbox itself rejects the store id 999.
test.each([
  ['Store not found.', { params: { store_id: 999 } }],
  ['Something went wrong.', { failure: 500 }],
])('a failed comparison shows a single message, "%s", and cancels the change', async (message, options) => {
  const { result } = await compare(options);
  expect(await result).toBeUndefined();
  await screen.findByText(message);
  // `compareCart` only logs the failure, so the message must not appear in a second dialog.
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
});

test('the comparison page changes the store', async () => {
  const { services } = openShop('/cart_compare?updatedStoreId=205', { shopper: { cart } });
  const button = await screen.findByRole('button', { name: 'Continue Anyway' });
  expect(document.title).toMatch('Cart Compare');
  expect(services.auth.getContext().intent).toBe('pickup');
  // The page shows the comparison itself, so `compareCart` must not open the dialog on top of it.
  expect(screen.queryByRole('dialog')).toBeNull();
  await userEvent.click(button);
  // The URL contains no page to return to.
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  expect(services.auth.getStore()).toBe(205);
});

test('the comparison page keeps the store of an order that another device has started to edit', async () => {
  const shopper = { intent: 'pickup', signedIn: 'olivia', storeId: 312, cart } as const;
  const { http, userApi } = openShop('/cart_compare?updatedStoreId=205', { shopper }).services;
  const button = await screen.findByRole('button', { name: 'Continue Anyway' });
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await userEvent.click(button);
  await screen.findByText(/One of your orders is being changed/);
  // Reads the user from the server, to prove that store 205 wasn't saved there either.
  expect((await userApi.user.get()).store?.id).toBe(312);
});
