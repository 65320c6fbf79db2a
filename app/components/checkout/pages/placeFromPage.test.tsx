/*
 * Tests how `placeFromPage` treats a wish for the membership: once when the order is refused after
 * the membership has begun, and once when the configuration offers it nowhere in the checkout.
 * Both tests open the shop on the review page, load what the order needs, set the opt-in by hand
 * and pay with a stored card. The function is called directly, without a click on a page.
 */
import { render, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { membership } from '../../../../sandbox/profiles/membership';
import { mergeConfigs } from '../../../shell/config/layers';
import { ServicesContext } from '../../../shell/services';
import { openServices } from '../../../testing';
import { Membership } from '../../membership/express/membership';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { MembershipNotice } from './MembershipNotice';
import './orderPages';
import { placeFromPage } from './placeFromPage';

const off = { pickup: { enabled: false } };

test('a membership that has begun before an order was refused is told above the steps, until there is one', async () => {
  const { sandbox, services } = openServices('/checkout/v2/review', {
    profile: 'membership',
    shopper: { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: [{ id: 1204, quantity: 4 }] },
  });
  const { express, get, modals, reservationService, router, storedCards } = services;
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  // `placeFromPage` reads the payment and the membership status from these services, so they have
  // to be loaded before the opt-in is set.
  await Promise.all([reservationService.fetch(), get(CartPaymentStore).fetch(), get(Membership).refresh()]);
  express.isTlExpressOptedIn = true;
  // The notice is rendered on its own, with the same services, so that it reacts to what placing
  // the order changes.
  render(
    <ServicesContext value={services}>
      <MembershipNotice />
    </ServicesContext>,
  );
  // Only the order is refused; the membership comes before it and succeeds. That leaves a shopper
  // with a membership but no order.
  sandbox.fail('POST /orders', 402, 1, { message: 'Your card was declined.' });
  const [card] = await storedCards.fetch({ payment_type: 'auth_capture' });
  get(CartPaymentStore).update({ payment_type: 'auth_capture', auth_capture: { payment_instrument: card } });
  const place = () => placeFromPage(services, () => {});
  await place();
  await waitFor(() => expect(modals.windows).toHaveLength(1));
  const link = await screen.findByRole('link', { name: /membership/ });
  expect(link.getAttribute('href')).toContain('/account/');
  // Whoever ends it there doesn't begin another one with the order.
  expect(express.isTlExpressOptedIn).toBe(false);
  // The second attempt goes through with the membership already begun, and the notice disappears
  // once there is an order.
  await place();
  expect(router.globals.current.name).toBe('main.checkout.confirmation');
  expect(screen.queryByRole('link')).toBeNull();
});

test('a membership that was wanted with a delivery isn’t bought with an order for which nothing offers it', async () => {
  const { config } = membership;
  // A profile may give its configuration as an object or as a function that returns one, so both
  // are turned into an object before merging.
  const own = typeof config === 'function' ? config('') : config;
  const { services } = openServices('/checkout/v2/review', {
    profile: { config: mergeConfigs(own, { tlExpress: { placements: { checkout: off, timeslot: off } } }) },
    shopper: { signedIn: 'emma', intent: 'pickup', storeId: 205, hasTimeslot: true, cart: [{ id: 1204, quantity: 4 }] },
  });
  const { express, get, reservationService, router, storedCards } = services;
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.checkoutPage'));
  await Promise.all([reservationService.fetch(), get(CartPaymentStore).fetch(), get(Membership).refresh()]);
  // Plays a wish left over from an earlier choice, which nothing in this checkout would let the
  // shopper see or undo.
  express.isTlExpressOptedIn = true;
  const [card] = await storedCards.fetch({ payment_type: 'auth_capture' });
  get(CartPaymentStore).update({ payment_type: 'auth_capture', auth_capture: { payment_instrument: card } });
  await placeFromPage(services, () => {});
  expect(router.globals.current.name).toBe('main.checkout.confirmation');
  // Matches both eligible states, for a trial and for a paid membership. Being still eligible
  // shows that none was bought.
  expect(express.getMembershipStatus()).toMatch('ELIGIBLE');
  expect(express.isTlExpressOptedIn).toBe(false);
});
