/*
 * Runs `cartService.validateCart` against the sandbox server and answers its dialogs by clicking,
 * as a shopper would. A test starts the check without awaiting it, clicks the button, and only
 * then awaits the outcome: the promise stays pending while a dialog is open, so awaiting it first
 * would hang. Outcomes are true, false, the time slot error or the server's failure.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';

/** By default two products, of which the second is unavailable in the store. */
async function openCart(cart = [1204, 139]) {
  const shop = openShop('/', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', cart: cart.map((id) => ({ id, quantity: 1 })) },
  });
  const { cartApi, cartService } = shop.services;
  await waitFor(() => expect(cartService.cart).toBeDefined());
  // The spy passes calls on to the real method, so the sandbox still answers and the tests can
  // count requests.
  return { ...shop, cartService, validateCart: vi.spyOn(cartApi, 'validateCart') };
}

/**
 * `findByRole` waits for the button, which appears only after the server's answer and the loading
 * of the dialog's code.
 */
const click = async (name: string) => fireEvent.click(await screen.findByRole('button', { name }));

test('`validateCart` removes unavailable items after confirmation and resolves all parallel calls', async () => {
  const { validateCart, cartService } = await openCart();
  // The second call joins the check that is under way, so its own empty payload isn't used.
  const results = [cartService.validateCart({ with_fees: true }), cartService.validateCart()];
  await click('Remove & Continue');
  await expect(Promise.all(results)).resolves.toEqual([true, true]);
  // Two requests for two calls, but not one each: the first is rejected because of 139, the second
  // repeats the same payload after the removal.
  expect(validateCart.mock.calls).toEqual([[{ with_fees: true }], [{ with_fees: true }]]);
  expect(cartService.getItems()).toMatchObject([{ id: 1204 }]);
  expect(Number(cartService.getCartFinalTotal())).toBeGreaterThan(12.99);
  expect(cartService.isValidatingCart).toBeUndefined();
});

// With 139 alone, removal leaves a count of 0, so `confirmRemoval` goes to the cart instead of
// validating again. Cancelling ends the same way with both products kept.
test.each([
  { button: 'Cancel & Back to Cart', cart: [1204, 139], left: 2 },
  { button: 'Remove & Continue', cart: [139], left: 0 },
])('"$button" opens the cart with $left products if nothing valid is left to order', async ({ button, cart, left }) => {
  const { validateCart, cartService, services } = await openCart(cart);
  const result = cartService.validateCart();
  await click(button);
  await expect(result).rejects.toBe(false);
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.cartV2'));
  expect(cartService.getItems()).toHaveLength(left);
  expect(validateCart).toHaveBeenCalledOnce();
});

test.each([
  { why: 'the time slot', status: 400, body: { error: 40308 }, says: 'Full', button: 'OK', isTimeslot: true },
  { why: 'another reason', status: 400, body: { data: { message: 'Too heavy' } }, says: 'Too heavy', button: 'OK' },
  { why: 'alcohol', status: 400, body: { error: 40307 }, says: /unable to hand out the alcohol/, button: 'Close' },
])('`validateCart` shows a message about $why and rejects', async ({ status, body, says, button, isTimeslot }) => {
  const { cartService, sandbox } = await openCart([1204]);
  // `body` is spread last but sets no top-level `message`, so "Full" remains for the time slot.
  // For "Too heavy", `data.message` takes precedence over it.
  sandbox.fail('POST /cart/validate', status, 1, { message: 'Full', ...body });
  const result = cartService.validateCart();
  await screen.findByText(says);
  await click(button);
  await expect(result).rejects.toBe(isTimeslot ? cartService.TIMESLOT_UNAVAILABLE_ERROR : false);
  // The rejected check has cleared `isValidatingCart`, so this call starts a new one.
  await expect(cartService.validateCart()).resolves.toBe(true);
});

test.each([
  ['is removed for pickup', 'pickup', '0.00'],
  ['is kept if another tab has switched to delivery', 'delivery', '1.00'],
] as const)('a tip for a delivery %s', async (_, intent, tip_total) => {
  const { cartService, services } = await openCart([1204]);
  const { http } = services;
  await http.request('PATCH', ['user', 'context'], { body: { intent, deliveryPostalCode: '27701' } });
  // The intent was changed by a plain request, so the page still assumes pickup. It finds the tip
  // of 1, asks `auth.fetch`, and then either sets the tip to 0 or, on hearing "delivery", leaves
  // it.
  await http.request('PUT', ['cart'], { body: { items: [], tip_total: '1' } });
  await cartService.fetch();
  await cartService.validateCart();
  expect(cartService.cart).toMatchObject({ tip_percent: null, tip_total });
});

test('`validateCart` rejects with a server error and shows no message', async () => {
  const { cartService, sandbox } = await openCart([1204]);
  sandbox.fail('POST /cart/validate', 502, 2);
  // A status of 500 or more is rethrown before any dialog is chosen.
  await expect(cartService.validateCart()).rejects.toMatchObject({ status: 502 });
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('a late validation response does not change the in-store list', async () => {
  const { cartService, sandbox, services } = await openCart([1204]);
  sandbox.delay('POST /cart/validate', 300);
  const result = cartService.validateCart();
  // Switches while the answer is still delayed; awaiting `result` afterwards makes sure that it
  // has arrived before the list is checked.
  await services.auth.setContext({ intent: 'instore' });
  await result;
  expect(cartService.items).toHaveLength(0);
});
