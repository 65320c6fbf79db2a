/*
 * Drives the checkout and offer analytics in an opened shop and checks which events come out, in
 * which order and with which fields. The tests get their shop from `openWithCart`, call the
 * analytics methods directly and then collect what was sent with `takeEvents` or `takeRecords`.
 * Tests about timing switch to fake timers only once the shop is open, and register a callback
 * that brings the real ones back.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Offer } from '../../shared/records/offer';
import { openWithAnalytics } from '../testing';
import { CheckoutAnalytics } from './checkoutAnalytics';
import { OfferAnalytics } from './offerAnalytics';

async function openWithCart() {
  // One cart line with a quantity of 2, which is why a later test expects `cart_items_count: 1`
  // but an item with `quantity: 2`.
  const shop = await openWithAnalytics('/', { shopper: { intent: 'pickup', cart: [{ id: 112, quantity: 2 }] } });
  // The cart has to be there before any event is logged, since the expected item details come from
  // it.
  await shop.services.cartService.fetch();
  return { ...shop, checkout: shop.services.get(CheckoutAnalytics) };
}

const names = (events: [string, unknown][]) => events.map(([name]) => name);

test('`CheckoutAnalytics` logs an exit only if the shopper doesn’t return within 500 ms', async () => {
  const { checkout, takeEvents } = await openWithCart();
  vi.useFakeTimers();
  // Registered up front so that the real timers return even if an expectation fails before the end
  // of the test.
  onTestFinished(() => void vi.useRealTimers());
  checkout.enterCheckoutFlow();
  checkout.exitCheckoutFlow();
  await vi.advanceTimersByTimeAsync(400);
  // 400 ms is within the 500 ms limit, so this return must cancel the pending exit. The id read
  // next is therefore still that of the first start.
  checkout.enterCheckoutFlow();
  const id = checkout.checkoutUUID;
  // Runs past the moment at which the first exit would have been logged, to show that it was
  // dropped and not just delayed.
  await vi.advanceTimersByTimeAsync(600);
  checkout.exitCheckoutFlow();
  // This time 600 ms pass without a return: the exit is logged, and the next entry starts a
  // checkout with a new id.
  await vi.advanceTimersByTimeAsync(600);
  checkout.enterCheckoutFlow();
  expect(checkout.checkoutUUID).not.toBe(id);
  vi.useRealTimers();
  const eventFields = await takeEvents();
  expect(names(eventFields)).toEqual(['checkout.start', 'checkout.exit', 'checkout.start']);
  expect(eventFields[0]?.[1]).toMatchObject({ checkout_id: id, fulfillment: 'pickup', success: true });
  expect(eventFields[1]?.[1]).toMatchObject({ checkout_id: id });
});

test('`checkoutUUID` survives a reload if the checkout continues within 500 ms, and expires after 5 minutes', async () => {
  const { checkout, services } = await openWithCart();
  checkout.enterCheckoutFlow();
  const { checkoutUUID } = checkout;
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  // A second instance with the same services plays the page after a reload. It has no memory of
  // the first, so it can only know the id from what that one stored.
  const reloaded = new CheckoutAnalytics(services);
  reloaded.enterCheckoutFlow();
  // Never enters the checkout, so it must have lost the id after 600 ms, while `reloaded` keeps
  // it.
  const left = new CheckoutAnalytics(services);
  await vi.advanceTimersByTimeAsync(600);
  expect([reloaded.checkoutUUID, left.checkoutUUID]).toEqual([checkoutUUID, null]);
  // Moves the clock without running timers. 360,000 ms are 6 minutes, which is beyond the 5
  // minutes that a stored id may last.
  vi.setSystemTime(Date.now() + 360_000);
  expect(new CheckoutAnalytics(services).checkoutUUID).toBeNull();
});

test('checkout events contain step numbers, cart, payment and context', async () => {
  const { checkout, takeEvents, takeRecords } = await openWithCart();
  checkout.cartView();
  checkout.addPromo({ promoCode: { promo_code: 'SAVE' } });
  checkout.viewFulfillmentOptions();
  checkout.viewPaymentOptions({ payment: { payment_type: 'card', gift_cards: [{ amount: 5 }] } });
  const steps = (await takeRecords()).map(({ ecommerce }) => (ecommerce as { checkout: object }).checkout);
  // Four events were logged, but `cart.add_promo` has no entry in `CHECKOUT_STEP_NUMBERS`, so only
  // steps 1, 3 and 5 are expected.
  expect(steps).toMatchObject([1, 3, 5].map((step) => ({ actionField: { step, option: null } })));
  // `null` counts as a given source, so the event is still sent, with `order: null`. Leaving the
  // key out would hold it back.
  checkout.placeOrderClick({ order: null, success: false });
  checkout.editTimeslotOptions({ reservation: null, success: false });
  // Keeps the last event of each name. Each name is logged once here, so nothing gets lost.
  const eventFields = Object.fromEntries(await takeEvents());
  expect(eventFields['checkout.placed_order_click']).toMatchObject({ order: null, success: false });
  expect(eventFields['checkout.edit_timeslot']).toMatchObject({ success: false });
  expect(eventFields['cart.view']).toMatchObject({
    cart: { cart_items_count: 1, cart_route: 'cart' },
    display_name: 'Review Cart',
    item_details: [{ name: 'Bananas', quantity: 2 }],
    timeslot: null,
  });
  expect(eventFields['cart.add_promo']).toMatchObject({ promo_code: 'SAVE', offer: null });
  expect(eventFields['checkout.view_payment']).toMatchObject({
    payment: { payment_type: 'card', gift_cards: [{ amount: 5 }] },
  });
  // The context must not contain the street address.
  expect(eventFields['checkout.view_fulfillment']?.context).not.toHaveProperty('street_address');
});

test('an event is not sent if a field lacks its source', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { checkout, takeEvents } = await openWithCart();
  // Called without a `tip`, which the tip field needs. The outcome must be a warning and no event,
  // not an exception in the caller.
  checkout.editTipOptions();
  expect(await takeEvents()).toEqual([]);
  expect(warn).toHaveBeenCalledWith('Empty analytics payload passed for checkout.edit_tip');
});

test('offer events contain one offer or a list, which may be empty', async () => {
  const { takeEvents, services } = await openWithCart();
  const offer = {
    id: 1,
    name: 'Five off',
    reward: { type: 'discount', value: 3 },
    offer_progress: { reward: { value: 5 }, completion_count: 1 },
  } as unknown as Offer;
  // The offer's own reward is worth 3 and the one in its progress 5. The merged record must keep
  // the type `discount` and take the 5.
  const offers = services.get(OfferAnalytics);
  offers.addOffer({ offer });
  // An empty list must still be sent as a list. `is_modal` is left out on purpose, as it should
  // arrive as `false`.
  offers.viewOffers({ offers: [], offerOrigin: null, offerPageMeta: { count: 0 } });
  const [[, added], [, viewed]] = (await takeEvents()) as [[string, object], [string, object]];
  expect(added).toMatchObject({ offer: { id: 1, completion_count: 1, reward: { type: 'discount', value: 5 } } });
  expect(viewed).toMatchObject({ offers: [], offerPageMeta: { count: 0 }, is_modal: false });
});
