/*
 * Checks how the cart leads into the checkout and how its page behaves on the way. Some tests call
 * `checkoutCartContinue` directly through `openCart`, where navigation is replaced by a spy, so
 * the target state can be read without loading a page. Others open a complete cart page with
 * `openShop` and work with it like a shopper, or render a single component with the services of a
 * started shop. Config profiles select between the older and the newer checkout.
 */
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { openShop, putOrderInCart, type ShopOptions, startServices } from '../../../testing';
import { formatConfigForCart } from '../../product/options/configuration';
import { fetchProduct } from '../../product/record/productsApi';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { PromoCodeValidationService } from '../promoCodes/promoCodeValidationService';
import { ManualUpsellService } from '../upsell/manualUpsellService';
import { CartUpsell } from './CartUpsell';
import { checkoutCartContinue } from './continueToCheckout';
import { ContextRows } from './FulfillmentRows';

/**
 * A single one stays below the minimum order value in the test of the old cart page.
 */
const APPLE = { id: 101, quantity: 1 };
/**
 * Has options, so the same product can be in the cart twice with different configurations.
 */
const HAM = 301;
const PAPER = { id: 1204, quantity: 1 };
/**
 * Counts as alcohol and therefore triggers the age check.
 */
const WINE = { id: 1101, quantity: 2 };

const OLDER = { oneCart: { enabled: false } };
const SUGGESTS = { ...OLDER, enableCheckoutManualUpsell: true };

/**
 * Starts a shop with a filled cart but no cart page. `shopper` is merged key by key, so `{ cart:
 * [WINE] }` keeps the pickup intent and the signed-in shopper, while an explicit `signedIn:
 * undefined` replaces the default and gives a guest. Other options, such as `profile`, replace
 * their default as a whole.
 */
async function openCart({ shopper, ...options }: ShopOptions = {}) {
  const shop = startServices('/404', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [PAPER], ...shopper },
    ...options,
  });
  const { cartService, router } = shop.services;
  // `checkoutCartContinue` returns early without a cart, so a test that didn't wait could see no
  // navigation for the wrong reason.
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // The stub resolves at once, because the code under test awaits the navigation.
  const go = vi.spyOn(router.stateService, 'go').mockResolvedValue(undefined as never);
  const continueToCheckout = () => checkoutCartContinue(shop.services, 'cart top continue button');
  return { ...shop, go, continueToCheckout };
}

test.each<[case_: string, state: string, options?: ShopOptions]>([
  ['the new checkout page', 'main.checkout.checkoutPage'],
  ['the old address page', 'main.checkout.reservation.address', { profile: 'olderCheckout' }],
  ['the old upsell page', 'main.checkout.manualUpsell', { profile: { config: SUGGESTS } }],
  [
    'the new upsell page',
    'main.checkout.customUpsell',
    { profile: { config: { ...SUGGESTS, newCheckoutFlow: { upsellPage: { enabled: true } } } } },
  ],
])('the continue button of the cart opens %s', async (_, state, options) => {
  const { go, continueToCheckout, services } = await openCart(options);
  // The next state depends on the number of products already loaded. Without this call, the two
  // upsell cases would go straight to the checkout.
  await services.get(ManualUpsellService).getUpsellProducts();
  await continueToCheckout();
  expect(go).toHaveBeenCalledExactlyOnceWith(state);
});

test('alcohol requires the date of birth on each checkout and can’t be left at the door', async () => {
  const { go, continueToCheckout, services } = await openCart({ shopper: { cart: [WINE] } });
  const { auth, get } = services;
  const validation = get(AlcoholValidation);
  // The first dialog is confirmed and the second one dismissed.
  const ask = vi.spyOn(validation, 'open').mockResolvedValueOnce().mockRejectedValueOnce(undefined);
  await continueToCheckout();
  await continueToCheckout();
  // Two questions but one navigation: an earlier confirmation isn't reused, and the dismissed
  // dialog stops the second attempt.
  expect(ask).toHaveBeenCalledTimes(2);
  expect(go).toHaveBeenCalledOnce();

  // Sets up the combination that is refused outright: an existing order, left unattended, for
  // delivery.
  putOrderInCart(services, { id: 1, leave_unattended: true });
  auth.updateLocalUser({ context: { intent: 'delivery' } });
  const openError = vi.spyOn(validation, 'openError');
  await continueToCheckout();
  expect(openError).toHaveBeenCalledOnce();
  // Still the one call from the first attempt, since the count covers the whole test.
  expect(go).toHaveBeenCalledOnce();
});

test('guests with alcohol log in before they are asked for the date of birth', async () => {
  const { go, continueToCheckout, services } = await openCart({ shopper: { signedIn: undefined, cart: [WINE] } });
  const ask = vi.spyOn(services.get(AlcoholValidation), 'open');
  await continueToCheckout();
  // A guest passes the age check without a question, and the next line confirms that the checkout
  // still opens.
  expect(ask).not.toHaveBeenCalled();
  expect(go).toHaveBeenCalledExactlyOnceWith('main.checkout.checkoutPage');
});

test('the continue button first applies the entered promo code', async () => {
  const { go, continueToCheckout, services } = await openCart({
    profile: 'olderCheckout',
    shopper: { cart: [{ ...PAPER, quantity: 3 }] },
  });
  const { cartService, get, modals } = services;
  const validation = get(PromoCodeValidationService);
  validation.setInput('GUESS');
  await continueToCheckout();
  // The rejected code opens a dialog and stops the navigation.
  expect([go.mock.calls.length, modals.dialogs.length]).toEqual([0, 1]);
  validation.setInput('WELCOME5');
  await continueToCheckout();
  // The accepted code is in the cart by the time the checkout opens, so the single navigation
  // belongs to this second attempt.
  expect([go.mock.calls.length, cartService.cart?.promo_codes]).toEqual([1, ['WELCOME5']]);
});

test('old cart page: the minimum order value disables the top button and is shown above the other one, row ids are unique, rejected promo codes stay in their field', async () => {
  const { services } = openShop('/checkout/cart', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [APPLE] },
  });
  const top = await screen.findByRole('button', { name: /^Checkout/ });
  // Reads the attribute anew on each call, because the same button is checked before and after the
  // cart grows.
  const isDisabled = () => top.getAttribute('aria-disabled');
  expect(isDisabled()).toBe('true');
  // The other button ignores the minimum, so it has no `aria-disabled` at all.
  expect(screen.getByRole('button', { name: 'Continue' }).getAttribute('aria-disabled')).toBeNull();
  await screen.findByRole('link', { name: 'Add more items' });

  const { cartService } = services;
  const ham = await fetchProduct(services, HAM);
  const slices = ham.product_config?.options[0]?.items ?? [];
  // Adds two configurations of the same product without waiting in between. Together with the
  // apple, this makes three rows.
  for (const slice of slices.slice(0, 2)) void cartService.addItem(ham, 2, formatConfigForCart(ham, slice));
  await waitFor(() => expect(isDisabled()).toBeNull());
  const rows = [...document.querySelectorAll('.review-line')].map(({ id }) => id);
  // A set drops duplicates, so the size is 3 only if no two ids are equal.
  expect(new Set(rows).size).toBe(3);
  expect(rows).toContain(`checkout-cart-item-${HAM}`);
  // One row of the product has the plain id and the other a suffix. The trailing hyphen in the
  // search picks the one with the suffix.
  const removeId = `${rows.find((id) => id.startsWith(`checkout-cart-item-${HAM}-`))}-remove`;
  fireEvent.click(document.getElementById(removeId) as HTMLElement);
  fireEvent.click(await screen.findByRole('button', { name: 'Cancel' }));
  // Cancelling the removal has to return the focus to the button that opened the dialog. A
  // duplicate id could send it to the wrong row.
  await waitFor(() => expect(document.activeElement?.id).toBe(removeId));

  const [field] = screen.getAllByPlaceholderText<HTMLInputElement>('Enter Promo Code');
  // The submit event bubbles from the field to its form, so no button is needed.
  const enter = (code: string) => {
    fireEvent.change(field as HTMLInputElement, { target: { value: code } });
    fireEvent.submit(field as HTMLInputElement);
  };
  enter('GUESS');
  fireEvent.click(await screen.findByRole('button', { name: 'OK' }));
  // A rejected code remains for correction, whereas the accepted one below clears the field.
  expect(field?.value).toBe('GUESS');
  enter('WELCOME5');
  await waitFor(() => expect(field?.value).toBe(''));
  await waitFor(() => expect(cartService.cart?.promo_codes).toEqual(['WELCOME5']));
  // The pattern is anchored at the start, so the coupons must be the first line of the totals and
  // have a negative amount.
  expect(document.querySelector('.review-totals dl')?.textContent).toMatch(/^Coupons:-\$/);
});

test('the new cart page links to `/shop`, including on phones', async () => {
  openShop('/checkout/cart', {
    profile: 'inAppCheckout',
    phone: true,
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [PAPER] },
  });
  const link = await screen.findByRole('link', { name: 'Continue Ordering' });
  expect(link.getAttribute('href')).toBe('/shop');
});

test('the cart page shows a delivery address that isn’t in the address book', async () => {
  const { services } = await openCart();
  // Only the context is changed. The address book has no such entry, so the row has to fall back
  // to `getAddressFromContext()`.
  services.auth.updateLocalUser({
    context: { intent: 'delivery', deliveryPostalCode: '27514', street_address: '420 Westwood Drive' },
  });
  render(
    <ServicesContext value={services}>
      <ContextRows />
    </ServicesContext>,
  );
  await screen.findByText('420 Westwood Drive, 27514');
});

test('product suggestions are re-fetched after a change of the store', async () => {
  const { services } = await openCart();
  render(
    <ServicesContext value={services}>
      <CartUpsell />
    </ServicesContext>,
  );
  // The first price must be visible before the store changes. Otherwise the test wouldn't prove
  // that the suggestions were fetched a second time.
  await screen.findByText('$5.99');
  await services.auth.update({ store_id: 205, has_changed_store: true });
  await screen.findByText('$6.19');
});

test('choosing to clip coupons focuses the offers of the cart; Back only closes the dialog', async () => {
  openShop('/checkout/v2/cart', {
    profile: 'inAppCheckout',
    shopper: { signedIn: 'emma', intent: 'pickup', cart: [{ id: 428, quantity: 2 }] },
  });
  // The continue step finds this element by its id, so it has to be rendered before the dialog is
  // answered.
  await waitFor(() => expect(document.getElementById('cart-offers')).toBeTruthy());
  const ask = async () => {
    // After the dialog is closed, the button still ignores clicks for a moment.
    const [button] = await screen.findAllByRole('button', { name: 'Checkout', busy: false });
    fireEvent.click(button as HTMLElement);
    return screen.findByRole('dialog', { name: 'Unclipped Coupons' });
  };
  await ask();
  // The dialog is rejected with the reason "back", which ends the step without navigating. The
  // second `ask()` confirms this, as it needs the checkout button of the same page.
  history.back();
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  const choice = within(await ask());
  fireEvent.click(await choice.findByRole('button', { name: 'Clip' }));
  // The focus moves in a timeout after the dialog has closed, so it can't be checked right away.
  await waitFor(() => expect(document.activeElement?.textContent).toMatch(/^Offers and Savings/));
});

test('each click on the cart page is tracked once, including clicks on labels', async () => {
  const { services } = openShop('/checkout/cart', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: 'emma', cart: [PAPER] },
  });
  const log = vi.spyOn(services.analytics, 'logEvent');
  // A click on a label makes the browser send a second click to its control. A handler that
  // counted both would log the event twice.
  await userEvent.click(await screen.findByText('Substitution'));
  await userEvent.click(screen.getByText('Allow?'));
  await userEvent.click(screen.getByRole('button', { name: /^Add to Save for Later/ }));
  await userEvent.click(await screen.findByRole('button', { name: 'Weekly basics' }));
  // Compares the complete list, so a duplicate, a missing event or a different order fails the
  // test.
  expect(log.mock.calls.map(([category]) => category)).toEqual([
    'cart allow all substitutions checkbox',
    'cart product substitution checkbox',
    'cart add to list button',
    'add product/s to list',
  ]);
});
