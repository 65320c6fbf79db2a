/*
 * Runs `submitCheckoutPage` against a started shop and checks how buying the membership and
 * placing the order affect each other. `openPage` waits for the checkout page, loads what the
 * submit reads, opts in and selects a stored card; a test then changes the part it is about, such
 * as the payment type or the placements. The outcome is read from the router state, the opt-in
 * flag, the membership status or the order returned by the server.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { membership } from '../../../../sandbox/profiles/membership';
import type { Order } from '../../../shared/records/order';
import { mergeConfigs } from '../../../shell/config/layers';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { Orders } from '../../account/orders/orders';
import { Membership } from '../../membership/express/membership';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { CheckoutService } from '../core/checkoutService';
import { MembershipNotice } from './MembershipNotice';
import './orderPages';
import { submitCheckoutPage } from './submitCheckoutPage';

/** Opens the checkout for a shopper who has opted in to the membership. */
async function openPage(
  tlExpress: object = {},
  shopper: object = { signedIn: 'emma', intent: 'pickup', storeId: 205 },
) {
  // The config may be a function or a plain object; it is resolved first, so that the `tlExpress`
  // values of the test can be merged in.
  const { config } = membership;
  const shop = startServices('/checkout/v2/review', {
    profile: { config: mergeConfigs(typeof config === 'function' ? config('') : config, { tlExpress }) },
    shopper: { hasTimeslot: true, cart: [{ id: 1204, quantity: 4 }], ...shopper },
  });
  const { express, get, reservationService, router, storedCards } = shop.services;
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  // The submit reads the payment and the membership status synchronously, so both must be loaded
  // before it runs.
  await Promise.all([reservationService.fetch(), get(CartPaymentStore).fetch(), get(Membership).refresh()]);
  express.isTlExpressOptedIn = true;
  const [card] = await storedCards.fetch({ payment_type: 'auth_capture' });
  // With `auth_capture` the submit can start the membership before the order, using the ids of
  // this card.
  get(CartPaymentStore).update({ payment_type: 'auth_capture', auth_capture: { payment_instrument: card } });
  return { ...shop, ...shop.services, submit: () => submitCheckoutPage(shop.services, () => {}) };
}

test('a membership started with a failed order is shown above the steps until an order is placed', async () => {
  const { express, modals, submit, router, sandbox, services } = await openPage();
  render(
    <ServicesContext value={services}>
      <MembershipNotice />
    </ServicesContext>,
  );
  sandbox.fail('POST /orders', 402, 1, { message: 'Your card was declined.' });
  await submit();
  await waitFor(() => expect(modals.dialogs).toHaveLength(1));
  const link = await screen.findByRole('link', { name: /membership/ });
  expect(link.getAttribute('href')).toContain('/account/');
  // If the shopper cancels the membership, the next attempt must not start another one.
  expect(express.isTlExpressOptedIn).toBe(false);
  // The same cart and payment are submitted again; the link must disappear once this order is
  // placed.
  await submit();
  expect(router.globals.current.name).toBe('main.checkout.confirmation');
  expect(screen.queryByRole('link')).toBeNull();
});

test('a membership is not bought if the current shopping mode doesn’t offer it', async () => {
  const off = { pickup: { enabled: false } };
  // Both placements must be off, because one enabled placement is enough for the membership to
  // count as offered.
  const { express, submit, router } = await openPage({ placements: { checkout: off, timeslot: off } });
  await submit();
  expect(router.globals.current.name).toBe('main.checkout.confirmation');
  // Still eligible means that nothing was bought, although the shopper had opted in.
  expect(express.getMembershipStatus()).toMatch('ELIGIBLE');
  expect(express.isTlExpressOptedIn).toBe(false);
});

test('the membership opt-in of the regular cart is not applied in order edit mode', async () => {
  const { cartService, express, get } = await openPage();
  // Entering the edit mode hides the opt-in and cancelling brings it back, so it must not be lost
  // in between.
  await cartService.enterModifyState(await get(Orders).fetch(7001), false, 'main.checkout');
  expect(express.isTlExpressOptedIn).toBe(false);
  await cartService.cancelOrderModification();
  expect(express.isTlExpressOptedIn).toBe(true);
});

test('after a cash payment the shopper is asked for a card for the membership', async () => {
  const { get, submit, router } = await openPage();
  // Without a card payment the submit doesn't subscribe first, but passes the route that asks for
  // a card afterwards.
  get(CartPaymentStore).update({ payment_type: 'cash' });
  await submit();
  expect(router.globals.current.name).toBe('main.checkout.tlExpressOrderConfirmation');
});

test('gift cards don’t pay a fee that the new membership removes', async () => {
  const { cartService, get, http, submit } = await openPage(
    {},
    { signedIn: 'olivia', intent: 'delivery', membership: 'never', cart: [{ id: 1026, quantity: 5 }] },
  );
  get(CheckoutService).setDeliveryAddress({ address1: '1 Elm St', postal_code: '27705' });
  await get(CheckoutService).validateCart(true);
  // Taken after validation with the delivery address but before the membership starts, so it is
  // the total to undercut.
  const before = Number(cartService.getCartFinalTotal());
  // The gift card offers 100; the last assertion expects the order to take only its own reduced
  // total from it.
  get(CartPaymentStore).update({ gift_cards: [{ card_number: '6011222233334444', amount: '100' }] });
  await submit();
  const { items } = await http.request<{ items: Order[] }>('GET', ['orders'], { query: { limit: 1 } });
  const total = items[0]?.estimated_totals?.total;
  expect(Number(total)).toBeLessThan(before);
  expect(items[0]?.gift_cards).toMatchObject([{ amount: total }]);
});
