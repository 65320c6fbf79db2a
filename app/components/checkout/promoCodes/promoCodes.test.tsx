/*
 * Runs promo codes through the dialog and through `PromoCodeValidationService` against a sandbox
 * server. The dialog tests type into the rendered form, while the others call the service directly
 * through `get`. Each test waits for `cartService.cart` before it starts, because the checks need
 * a loaded cart. The tests differ in what goes wrong between the server accepting a code and the
 * cart showing it: a rejection, a lost response, a failed or late offer, or an order that is
 * edited elsewhere.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop, startServices } from '../../../testing';
import { PromoCodeValidationService } from './promoCodeValidationService';

// Covers a rejection and a success in one dialog, so it also shows that the field stays usable
// after the error.
test('the promo code dialog rejects an inapplicable code and adds an accepted one before `onClose`', async () => {
  const shopper = { signedIn: true, intent: 'pickup', cart: [{ id: 801, quantity: 2 }] } as const;
  // `as const` keeps literal types such as 'pickup', but makes the cart a readonly tuple. The
  // spread turns it into a mutable array again.
  const { services } = openShop('/no-such-page', { phone: true, shopper: { ...shopper, cart: [...shopper.cart] } });
  const { cartService, promoCodeService } = services;
  await screen.findByRole('heading', { level: 1 });
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // Gets one entry for each call of `onClose`, so the comparison with a single entry below also
  // proves that the callback ran exactly once.
  const codes: unknown[] = [];
  void promoCodeService.open({
    newVersion: true,
    disableOfferModal: true,
    // Reads the codes at the moment of closing. If the dialog closed before the code was added,
    // the entry would lack it.
    onClose: () => void codes.push(cartService.cart?.promo_codes),
  });

  const dialog = await screen.findByRole('dialog', { name: 'Promo Code' });
  const field = await within(dialog).findByLabelText(/^Enter your promo code/);
  await userEvent.type(field, 'welcome5');
  await userEvent.click(within(dialog).getByRole('button', { name: 'Apply' }));
  await within(dialog).findByText(/is not applicable to your order/);
  // The focus has to be back in the field after the click on the button, because the Enter key
  // below goes to the focused element.
  expect(document.activeElement).toBe(field);

  // The code was rejected with 2 units in the cart. With 8 more, the same text in the field is
  // accepted without being typed again.
  await cartService.addItem(await services.productsService.getProduct(801), 8);
  await userEvent.keyboard('{Enter}');
  await waitFor(() => expect(dialog.isConnected).toBe(false));
  // The local cart holds the code as it was typed. The spelling of the server, WELCOME5, arrives
  // with the sync below.
  expect(codes).toEqual([['welcome5']]);
  expect(await cartService.sync()).toMatchObject({ promo_codes: ['WELCOME5'], promo_codes_total: '5.00' });
  expect(promoCodeService.successMessage).toBe('The promo code was added to your cart.');
});

test('the promo code dialog stays open if the offer of an accepted code can’t be loaded', async () => {
  const shopper = { signedIn: true, intent: 'pickup', cart: [{ id: 801, quantity: 10 }] } as const;
  const { sandbox, services } = openShop('/no-such-page', { shopper: { ...shopper, cart: [...shopper.cart] } });
  const { cartService, promoCodeService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // A mock function, so that the test can wait for the moment when the offer is requested.
  const fail = vi.fn(() => new Response(null, { status: 500 }));
  sandbox.respondWith('GET /offers/:id', fail);
  void promoCodeService.open();
  const field = await screen.findByLabelText<HTMLInputElement>(/^Enter your promo code/);
  await userEvent.type(field, 'WELCOME5{Enter}');
  // Has to come before the check of the button. Before the request starts, the button isn't busy
  // either, and that check could pass too early.
  await waitFor(() => expect(fail).toHaveBeenCalledOnce());
  await waitFor(() => expect(screen.getByRole('button', { name: 'Submit' }).ariaBusy).not.toBe('true'));
  // Although the POST was accepted, the local cart gets no code here, and the text stays in the
  // field for another try.
  expect([field.isConnected, field.value, cartService.cart?.promo_codes]).toEqual([true, 'WELCOME5', []]);
});

test('the promo code dialog accepts a code whose response was lost', async () => {
  const shopper = { signedIn: true, intent: 'pickup', cart: [{ id: 801, quantity: 10 }] } as const;
  const { sandbox, services } = openShop('/no-such-page', { shopper: { ...shopper, cart: [...shopper.cart] } });
  const { cartService, promoCodeService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // The server handles the request, but the client sees a failure. The code and the total of 5.00
  // can therefore only come from a cart that was fetched afterwards.
  sandbox.loseResponse('POST /cart/promo_codes');
  void promoCodeService.open();
  const field = await screen.findByLabelText(/^Enter your promo code/);
  await userEvent.type(field, 'WELCOME5{Enter}');
  await waitFor(() => expect(field.isConnected).toBe(false));
  expect(cartService.cart).toMatchObject({ promo_codes: ['WELCOME5'], promo_codes_total: '5.00' });
});

test('a promo code for the regular cart is not applied to an order that another device has started to edit', async () => {
  const shopper = { signedIn: 'emma', intent: 'pickup', cart: [{ id: 801, quantity: 10 }] } as const;
  const { services } = openShop('/no-such-page', { shopper: { ...shopper, cart: [...shopper.cart] } });
  const { cartApi, cartService, http, promoCodeService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  void promoCodeService.open();
  const field = await screen.findByLabelText(/^Enter your promo code/);
  // Sent past `cartService` and after the dialog has opened, so the page still holds the regular
  // cart when the code is submitted.
  await http.request('POST', ['cart', 'modify_order'], { body: { order: { id: 7001 } } });
  await userEvent.type(field, 'WELCOME5{Enter}');
  await screen.findByText(/is being changed/);
  // Asks the API instead of the local cart, to prove that the code didn't reach the order on the
  // server.
  expect(await cartApi.get(true)).toMatchObject({ order: { id: 7001 }, promo_codes: [] });
});

test('a promo code is added once, even if the cart is fetched before the offer', async () => {
  const shopper = { signedIn: true, intent: 'pickup', cart: [{ id: 801, quantity: 10 }] } as const;
  const { sandbox, services } = openShop('/no-such-page', { shopper: { ...shopper, cart: [...shopper.cart] } });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // Holds `applyInput` between the accepted POST and `addToCart`, which is where a fetched cart
  // can already contain the code.
  const release = sandbox.holdRequest('GET /offers/:id');
  get(PromoCodeValidationService).setInput('welcome5');
  // Not awaited yet: the promise can't settle before `release` is called, so awaiting it here
  // would block the test.
  const isApplied = get(PromoCodeValidationService).applyInput();
  // Fetches again until the server has handled the POST. From then on the local cart contains
  // WELCOME5, while the service still works with welcome5.
  await waitFor(async () => expect(await cartService.fetch()).toMatchObject({ promo_codes: ['WELCOME5'] }));
  release();
  await isApplied;
  // `isInCart` ignores case, so welcome5 matches WELCOME5 and no second entry is added.
  expect(await cartService.sync()).toMatchObject({ promo_codes: ['WELCOME5'] });
});

test.each([
  ['is invalid', 'NOPE', undefined],
  ['can’t be checked', 'WELCOME5', 'POST /cart/promo_codes'],
])(
  'a promo code that %s stops the continue button only once, until the items change',
  async (_, code, failingRoute) => {
    const { sandbox, services } = startServices('/404', { shopper: { cart: [{ id: 801, quantity: 10 }] } });
    const { cartService, errorModalService, get, productsService } = services;
    await waitFor(() => expect(cartService.cart).toBeTruthy());
    // The rejected promise stands for a dialog that is dismissed. `apply` has to catch it, or the
    // test run would report an unhandled rejection.
    const openDialog = vi.spyOn(errorModalService, 'open').mockRejectedValue(undefined);
    const validation = get(PromoCodeValidationService);
    if (failingRoute) sandbox.fail(failingRoute, 500, 2);
    validation.setInput(code);
    // The elements are evaluated in order. The first call is rejected and stores the attempt; the
    // second finds the same code and items and returns true without applying the code again.
    expect([await validation.applyInputOnce(), await validation.applyInputOnce()]).toEqual([false, true]);
    expect(openDialog).toHaveBeenCalledOnce();
    // Changes the key of the cart lines, so the stored attempt no longer matches and the code is
    // tried again.
    await cartService.addItem(await productsService.getProduct(104));
    expect(await validation.applyInputOnce()).toBe(false);
  },
);

test('a promo code applied on the cart page is added even if its offer can’t be loaded', async () => {
  const { sandbox, services } = startServices('/404', { shopper: { cart: [{ id: 801, quantity: 10 }] } });
  const { cartService, get } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  sandbox.fail('GET /offers/:id', 500);
  const validation = get(PromoCodeValidationService);
  validation.setInput('WELCOME5');
  // `input` is read after the first element has been awaited, so it shows the field after `apply`
  // has cleared it.
  expect([await validation.applyInput(), validation.input]).toEqual([true, '']);
  expect(cartService.cart).toMatchObject({ promo_codes: ['WELCOME5'], promo_codes_total: '5.00' });
});
