/*
 * Runs the cart summary, both tip pickers and the totals list against a simulated shop. Each test
 * opens a pickup cart through `openCart`, renders one component together with the modal host, and
 * acts as the shopper would. Results are checked on the screen and in `cartService.cart`, which
 * shows what was really saved. Since saving and loading are asynchronous, most steps wait for a
 * visible result before the next one starts.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { ModalHost } from '../../../shared/modals/ModalHost';
import { ServicesContext } from '../../../shell/services';
import { clickButton, type ShopOptions, startServices } from '../../../testing';
import { CheckoutService } from '../core/checkoutService';
import { CartSummary } from './CartSummary';
import { CartTotals } from './CartTotals';
import { TipPicker } from './TipPicker';
import { TipPickerModal } from './TipPickerModal';

/** One apple is below the minimum order value; the paper towels are above it. */
const [APPLES, PAPER] = [101, 1204];
const PAPERS = [{ id: PAPER, quantity: 1 }];

/**
 * Options replace the defaults as a whole and aren't merged. A caller that passes `shopper` must
 * therefore repeat the intent and the cart.
 */
async function openCart(cart = PAPERS, options: ShopOptions = {}) {
  const { sandbox, services } = startServices('/', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', cart },
    ...options,
  });
  const { auth, cartService } = services;
  // The cart loads asynchronously, and the tests read it right after this function returns.
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // Enables tips for pickup at this store.
  auth.updateLocalUser({ store: { ...auth.user?.store, tipping_pickup: true } as never });
  return { sandbox, services, cartService };
}

/**
 * `ModalHost` has to share the services with the content, because the tip dialog is opened through
 * `services.modals` and appears there, not inside the button's component.
 */
const renderContent = (services: Awaited<ReturnType<typeof openCart>>['services'], content: React.ReactNode) =>
  render(
    <ServicesContext value={services}>
      {content}
      <ModalHost />
    </ServicesContext>,
  );

/** Labels (without descriptions) and amounts of all lines. */
const lines = () =>
  screen
    .getAllByRole('term')
    .map((term) => `${term.firstChild?.textContent} ${term.nextElementSibling?.textContent?.trim()}`);

/**
 * `as const` keeps "pickup" a literal type instead of a plain string. Tests add the remaining
 * props themselves.
 */
const summary = {
  fulfillmentType: 'pickup',
  isPlacingOrder: false,
  onPlaceOrder: () => {},
  onChange: () => {},
} as const;

test('the summary shows an estimate until the cart is validated, then taxes, fees and tip', async () => {
  const { cartService, services } = await openCart();
  const checkout = services.get(CheckoutService);
  renderContent(services, <CartSummary {...summary} isPlaceOrderEnabled={false} currentEditStep="schedule" />);
  screen.getByText('Please select your Pickup time');
  screen.getByText('Excludes taxes and fees');
  // The rewards line appears even at $0.00, because `getCartSummaryLines` doesn't pass rewards
  // through `omitZeros`. Tax and fees are absent until validation.
  expect(lines()).toEqual(['Item Total $12.99', 'Gather & Gain Rewards $0.00']);
  expect(screen.queryByRole('heading', { name: 'Tip' })).toBeNull();

  // Validation brings the tax and fee amounts, and the flag then reveals them. Setting the flag
  // first could show lines without their final amounts.
  await cartService.validateCart({ with_fees: true });
  checkout.setCartValidated(true);
  await screen.findByRole('heading', { name: 'Tip' });
  // Skips the two lines checked above. The pattern accepts any tax below one dollar, so the test
  // doesn't depend on an exact tax rate.
  expect(lines().slice(2)).toEqual([expect.stringMatching(/^Tax \$0\.\d\d$/), 'Bag Fee $0.10']);
  expect(screen.getByText('Total').nextElementSibling?.textContent).toBe(`$${cartService.cartFinalTotal}`);
});

test('below the minimum order value the summary shows only the item total and a link to more products', async () => {
  const { services } = await openCart([{ id: APPLES, quantity: 1 }]);
  renderContent(services, <CartSummary {...summary} isPlaceOrderEnabled currentEditStep={null} />);
  await screen.findByRole('link', { name: 'Add more items' });
  expect(lines()).toEqual(['Item Total $0.69']);
  // The button is disabled although `isPlaceOrderEnabled` is true, so the minimum order value
  // overrides that prop.
  expect(screen.getByRole('button', { name: 'Place Order' }).hasAttribute('disabled')).toBe(true);
});

// A row without `tip` expects a rejection. 500.01 is too high by one cent, and "much" turns into
// NaN. `byKey` submits with Enter instead of the button, to cover both ways into `applyTip`.
test.each([
  { amount: '3.5', tip: { tip_percent: null, tip_total: '3.50' } },
  { amount: '7', tip: { tip_percent: null, tip_total: '7.00' }, byKey: true },
  { amount: '500.01' },
  { amount: 'much' },
])('the tip dialog saves valid custom tips and rejects others: "$amount"', async ({ amount, tip, byKey }) => {
  const { cartService, services } = await openCart();
  const onTipApplied = vi.fn();
  renderContent(services, <TipPickerModal label="Change" fulfillmentType="pickup" onTipApplied={onTipApplied} />);
  fireEvent.click(screen.getByRole('button', { name: 'Change Tip' }));
  fireEvent.click(await screen.findByRole('radio', { name: 'Other amount' }));
  // The field takes the focus when it appears, because the dialog didn't start with a custom tip.
  expect(document.activeElement).toBe(screen.getByRole('textbox'));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: amount } });
  if (byKey) fireEvent.keyDown(screen.getByRole('textbox'), { key: 'Enter' });
  else fireEvent.click(screen.getByRole('button', { name: 'Apply' }));
  // The anchor matters: the field's label contains the same message after its own name, so the
  // pattern finds the alert and not the label.
  if (!tip) return void (await screen.findByText(/^Not a valid tip/));
  await waitFor(() => expect(onTipApplied).toHaveBeenCalledOnce());
  // The amounts come back with two decimals, so "3.5" is compared with "3.50". The percentage must
  // be null, or the custom amount would not be recognized as one.
  expect(cartService.cart).toMatchObject(tip);
});

// Both variants must end alike: the retry belongs to the save, not to the dialog, so dismissing
// the dialog must not lose the tip or its callback.
test.each(['still open', 'closed'])('after lost requests a retry applies the tip (dialog %s)', async (end) => {
  const { cartService, sandbox, services } = await openCart();
  const onTipApplied = vi.fn();
  renderContent(services, <TipPickerModal label="Change" fulfillmentType="pickup" onTipApplied={onTipApplied} />);
  await clickButton('Change Tip');
  fireEvent.click(await screen.findByRole('radio', { name: /^15%/ }));
  sandbox.loseRequest('PUT /cart', 2);
  await clickButton('Apply');
  const retry = await screen.findByRole('button', { name: 'Retry' });
  // Dismissing through the service happens outside a user event, so `act` is needed to apply the
  // resulting React updates before the next check.
  if (end === 'closed') act(() => services.modals.dialogs[0]?.dismiss());
  expect(onTipApplied).not.toHaveBeenCalled();
  await userEvent.click(retry);
  // Exactly one call is expected, although the request was sent more than once.
  await waitFor(() => expect(onTipApplied).toHaveBeenCalledOnce());
  expect(cartService.cart?.tip_percent).toBe('15');
  // Holds for both variants: the successful save closes the open dialog, and a dismissed one
  // doesn't come back.
  expect(services.modals.dialogs).toEqual([]);
});

test('without a default tip the cart has no tip until the shopper chooses one', async () => {
  // Replaces the profile that `openCart` uses otherwise. With a default of null the dialog starts
  // without a checked option.
  const profile = { config: { tipDefault: null, oneCart: { enabled: false } } };
  const { cartService, services } = await openCart(undefined, { profile, shopper: { intent: 'pickup', cart: PAPERS } });
  renderContent(services, <TipPickerModal label="Change" fulfillmentType="pickup" onTipApplied={() => {}} />);
  fireEvent.click(screen.getByRole('button', { name: 'Change Tip' }));
  fireEvent.click(await screen.findByRole('button', { name: 'Apply' }));
  // Applying without a choice sends a percentage of null and a total of "0", which the cart
  // returns as "0.00".
  await waitFor(() => expect(cartService.cart).toMatchObject({ tip_percent: null, tip_total: '0.00' }));
});

test('a cart without a tip gets the default one; an invalid amount is rejected', async () => {
  const { cartService, services } = await openCart();
  const tipIsValidCallback = vi.fn();
  const onTipApplied = vi.fn();
  renderContent(services, <TipPicker {...{ tipIsValidCallback, onTipApplied }} />);
  // No click precedes this: rendering the picker is enough to save the default tip of 5%.
  await waitFor(() => expect(cartService.cart?.tip_percent).toBe('5'));
  expect(screen.getByRole<HTMLInputElement>('radio', { name: '5%' }).checked).toBe(true);
  fireEvent.click(screen.getByRole('radio', { name: 'Custom Amount' }));
  const field = await screen.findByRole('textbox');
  // `userEvent.keyboard` types into the focused element, so typing before the field has the focus
  // would lose the input.
  await waitFor(() => expect(document.activeElement).toBe(field));
  await userEvent.keyboard('501');
  fireEvent.blur(field);
  await screen.findByText(/Not a valid tip/);
  // A second blur with the same invalid text must not clear the message. It is read at once,
  // without waiting, so a brief disappearance would be noticed.
  fireEvent.blur(field);
  screen.getByText(/Not a valid tip/);
  expect(tipIsValidCallback).toHaveBeenLastCalledWith({ isValid: false });
  // The rejected 501 doesn't bring back the earlier 5%: the cart is left without a tip.
  await waitFor(() => expect(cartService.cart).toMatchObject({ tip_percent: null, tip_total: '0.00' }));
  fireEvent.change(field, { target: { value: '4' } });
  fireEvent.blur(field);
  await waitFor(() => expect(cartService.cart?.tip_total).toBe('4.00'));
  expect(tipIsValidCallback).toHaveBeenLastCalledWith({ isValid: true });
  // Counts the calls of the whole sequence, from the default tip to the amount of 4. A superfluous
  // or missing notification changes the number.
  expect(onTipApplied).toHaveBeenCalledTimes(4);

  // A change by another device.
  await services.http.request('PUT', ['cart'], { body: { tip_percent: 15, items: [] } });
  // The request above bypasses `cartService`, so its cart is outdated until this fetch. The picker
  // must then follow the cart and leave the custom amount.
  await cartService.fetch();
  await waitFor(() => expect(screen.getByRole<HTMLInputElement>('radio', { name: '15%' }).checked).toBe(true));
});

// The rows add up: 12.00 - 0.75 = 11.25, 52.00 - 2.50 = 49.50 and 12.00 + 0.50 + 3.99 + 0.10 =
// 16.59. In the last case the subfees 1.50 and 3.99 make up the 5.49 and get no rows of their own.
test.each<[case_: string, totals: object, shown: { showFees: boolean }, rows: string[]]>([
  [
    'a cart',
    { pre_discount_product_total: '12.00', product_total: '11.25', offer_total: '0.75' },
    { showFees: false },
    ['Item Total $12.00', 'Coupons & Credits -$0.75', 'Est. Total $11.25'],
  ],
  [
    'a cart with a reward',
    { pre_discount_product_total: '52.00', product_total: '49.50', reward_discounts: { gatherandgain: '2.50' } },
    { showFees: false },
    ['Item Total $52.00', 'Gather & Gain Rewards -$2.50', 'Est. Total $49.50'],
  ],
  [
    'an order, whose fees have another name',
    {
      pre_discount_product_total: '12.00',
      fees: { delivery_fee: '3.99', bags_fee: '0.10' },
      tax_total: '0.50',
      tip_total: '0.00',
      total: '16.59',
    },
    { showFees: true },
    [
      'Item Total $12.00',
      'Credits Applied $0.00',
      'Tax $0.50',
      'Pickup Fee $3.99',
      'Bag Fee $0.10',
      'Est. Total $16.59',
    ],
  ],
  [
    'a fee with subfees',
    {
      pre_discount_product_total: '12.00',
      additional_fees: { service_fee: '5.49', alcohol_service_fee: '1.50', in_store_service_fee: '3.99' },
      total: '17.49',
    },
    { showFees: true },
    ['Item Total $12.00', 'Credits Applied $0.00', 'Tax $0.00', 'Service Fee $5.49', 'Est. Total $17.49'],
  ],
])('`CartTotals` shows the totals of %s', async (_, totals, shown, rows) => {
  const { services } = await openCart();
  renderContent(services, <CartTotals cartTotals={totals} {...shown} />);
  // `toEqual` compares the whole list, so the order of the lines and the absence of others are
  // checked too.
  expect(lines()).toEqual(rows);
});
