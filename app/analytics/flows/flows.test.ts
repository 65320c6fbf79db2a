import { expect, onTestFinished, test, vi } from 'vitest';
import type { Offer } from '../../shared/records/offer';
import { openWithAnalytics } from '../testing';
import { CheckoutAnalytics } from './checkoutAnalytics';
import { OfferAnalytics } from './offerAnalytics';

async function openWithCart() {
  const shop = await openWithAnalytics('/', { shopper: { intent: 'pickup', cart: [{ id: 112, quantity: 2 }] } });
  await shop.services.cartService.fetch();
  return { ...shop, checkout: shop.services.get(CheckoutAnalytics) };
}

const names = (events: [string, unknown][]) => events.map(([name]) => name);

test('one checkout begins once and ends once, however the shopper goes to and fro', async () => {
  const { checkout, takeEvents } = await openWithCart();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  checkout.enterCheckoutFlow();
  checkout.exitCheckoutFlow();
  await vi.advanceTimersByTimeAsync(400);
  checkout.enterCheckoutFlow();
  const id = checkout.checkoutUUID;
  await vi.advanceTimersByTimeAsync(600);
  checkout.exitCheckoutFlow();
  await vi.advanceTimersByTimeAsync(600);
  checkout.enterCheckoutFlow();
  expect(checkout.checkoutUUID).not.toBe(id);
  vi.useRealTimers();
  const told = await takeEvents();
  expect(names(told)).toEqual(['checkout.start', 'checkout.exit', 'checkout.start']);
  expect(told[0]?.[1]).toMatchObject({ checkout_id: id, fulfillment: 'pickup', success: true });
  expect(told[1]?.[1]).toMatchObject({ checkout_id: id });
});

test('a checkout goes on after a reload of the page, if it does so soon', async () => {
  const { checkout, services } = await openWithCart();
  checkout.enterCheckoutFlow();
  const { checkoutUUID } = checkout;
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const reloaded = new CheckoutAnalytics(services);
  reloaded.enterCheckoutFlow();
  const left = new CheckoutAnalytics(services);
  await vi.advanceTimersByTimeAsync(600);
  expect([reloaded.checkoutUUID, left.checkoutUUID]).toEqual([checkoutUUID, null]);
  vi.setSystemTime(Date.now() + 360_000);
  expect(new CheckoutAnalytics(services).checkoutUUID).toBeNull();
});

test('the steps of a checkout, with what is known of each', async () => {
  const { checkout, takeEvents, takeRecords } = await openWithCart();
  checkout.cartView();
  checkout.addPromo({ promoCode: { promo_code: 'SAVE' } });
  checkout.viewFulfillmentOptions();
  checkout.viewPaymentOptions({ payment: { payment_type: 'card', gift_cards: [{ amount: 5 }] } });
  const steps = (await takeRecords()).map(({ ecommerce }) => (ecommerce as { checkout: object }).checkout);
  expect(steps).toMatchObject([1, 3, 5].map((step) => ({ actionField: { step, option: null } })));
  checkout.placeOrderClick({ order: null, success: false });
  checkout.editTimeslotOptions({ reservation: null, success: false });
  const told = Object.fromEntries(await takeEvents());
  expect(told['checkout.placed_order_click']).toMatchObject({ order: null, success: false });
  expect(told['checkout.edit_timeslot']).toMatchObject({ success: false });
  expect(told['cart.view']).toMatchObject({
    cart: { cart_items_count: 1, cart_route: 'cart' },
    display_name: 'Review Cart',
    item_details: [{ name: 'Bananas', quantity: 2 }],
    timeslot: null,
  });
  expect(told['cart.add_promo']).toMatchObject({ promo_code: 'SAVE', offer: null });
  expect(told['checkout.view_payment']).toMatchObject({
    payment: { payment_type: 'card', gift_cards: [{ amount: 5 }] },
  });
  // Where he shops, but not where he lives.
  expect(told['checkout.view_fulfillment']?.context).not.toHaveProperty('street_address');
});

test('an event that lacks what it tells of isn’t sent', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { checkout, takeEvents } = await openWithCart();
  checkout.editTipOptions();
  expect(await takeEvents()).toEqual([]);
  expect(warn).toHaveBeenCalledWith('Empty analytics payload passed for checkout.edit_tip');
});

test('offers are told one by one or as a list, which may be empty', async () => {
  const { takeEvents, services } = await openWithCart();
  const offer = {
    id: 1,
    name: 'Five off',
    reward: { type: 'discount', value: 3 },
    offer_progress: { reward: { value: 5 }, completion_count: 1 },
  } as unknown as Offer;
  const offers = services.get(OfferAnalytics);
  offers.addOffer({ offer });
  offers.viewOffers({ offers: [], offerOrigin: null, offerPageMeta: { count: 0 } });
  const [[, added], [, seen]] = (await takeEvents()) as [[string, object], [string, object]];
  expect(added).toMatchObject({ offer: { id: 1, completion_count: 1, reward: { type: 'discount', value: 5 } } });
  expect(seen).toMatchObject({ offers: [], offerPageMeta: { count: 0 }, is_modal: false });
});
