/*
 * Prepares what a confirmation page shows after an order: heading, place, time, a remaining cart
 * and an offer to join the membership. On mount it starts fetching the cart and the reservation,
 * and the membership if it is offered, without making the page wait. The order starts as the
 * placed one and lives in state, because it is fetched again after subscribing; heading, fee and
 * offer are derived from it on each render.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { phoneNumber } from '../../../platform/session/userSelectors';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Order } from '../../../shared/records/order';
import type { User } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';
import { handleSubscribe } from '../../membership/express/handleSubscribe';
import { Membership } from '../../membership/express/membership';
import { getMissingAmount } from '../../membership/placements/getMissingAmount';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/**
 * Adds the event to the type of the root scope, so that the `broadcast` below is checked against
 * it.
 */
declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The confirmation page was opened. */
    orderConfirmation: [order: Order];
  }
}

/** State and actions of both confirmation pages. */
export function useConfirmation(placed: Order) {
  const services = useServices();
  const [order, setOrder] = useState(placed);
  const { auth, canvas, cartService, config, express, get, lang, mobileService } = services;
  const { placementsService, rateApp, reservationService, rootScope, router, utilService } = services;
  const { isMobile } = mobileService;
  const isPickup = order.fulfillment_type !== 'delivery';
  const isSubscriptionOffered = express.isPlacementConfigEnabled('postCheckout');
  const [isSubscribing, setSubscribing] = useState(false);
  const [isSubscribed, setSubscribed] = useState(false);
  const [hasCart, setHasCart] = useState(false);

  const start = useEffectEvent(() => {
    if (isSubscriptionOffered) void get(Membership).refresh();
    // The cart types count only after this fetch succeeds, since the cart known before could still
    // hold the ordered items. If it fails, no remaining cart is offered.
    cartService.fetch(true).then(
      () => setHasCart(true),
      () => {},
    );
    reservationService.fetch().catch(() => {});
    if (config.mobileAppRate.callOnCheckout) void rateApp.promptAppReview();
    // Listeners get a copy, so changes they make don't reach the React state.
    rootScope.broadcast('orderConfirmation', structuredClone(order));
  });
  useEffect(() => start(), []);

  const { value: placement } = useFetched('placement', async () => {
    const [first] = await placementsService.getOrderConfirmationPlacement(isMobile);
    if (first) canvas.logImpression(first);
    return first;
  });

  const { delivery_address, ext_data, fulfillment_date = '', store, timeslot } = order;
  /** Like a profile, the address may name the field that contains the phone number. */
  const phone_number = phoneNumber(delivery_address as Partial<User>) ?? delivery_address?.phone_number;
  // For an order from the grocery cart and the cart types grocery and catering, the remaining type
  // is catering.
  const sourceType = ext_data?.source_cart_type;
  /** Type of another cart that still has items. */
  const remainingCartType = hasCart ? cartService.getCartTypes().find((type) => type !== sourceType) : undefined;

  async function openRemainingCart() {
    // A failed change of intent is ignored and the checkout opens anyway.
    await auth.setIntent(remainingCartType === 'catering' ? 'catering' : 'pickup').catch(() => {});
    void router.stateService.go('main.checkout.checkoutPage');
  }

  async function subscribe() {
    setSubscribing(true);
    await handleSubscribe(services, get(CheckoutService).lastUsedPaymentInstrument, order.id);
    setSubscribing(false);
    // The outcome is read from the membership, not from a result of `handleSubscribe`. Without a
    // subscription the offer stays and can be clicked again.
    if (!get(Membership).hasSubscription) return;
    setSubscribed(true);
    // The heading confirms the membership.
    utilService.scrollToTop();
    // The benefits of the membership change the order.
    await get(Orders)
      .fetch(order.id)
      .then(setOrder, () => {});
  }

  const values = { retailer: texts.clientName, expressName: config.tlExpress.name };
  const isCancelled = order.status === 'cancelled';
  const fee = getFulfillmentFee(order, isPickup);
  const productTotal = order.estimated_totals?.[config.cartTotalKey as 'total'];
  // An empty string means that no amount is missing, so the offer stays possible.
  const isBelowMinimum = getMissingAmount(get(Membership).settings.minimumOrderAmount, productTotal) !== '';

  return {
    order,
    isMobile,
    isPickup,
    isCancelled,
    /** Replaces the heading if something has happened since the order was placed. */
    headingOverride: isCancelled
      ? texts.orderCancelled
      : isSubscribed && lang.templateAsString(texts.orderSuccessNewExpressDelivery, values),
    placement,
    remainingCartType,
    openRemainingCart: () => void openRemainingCart(),
    time: timeslot ? getMainLabel({ fulfillment_date, timeslot }, { verboseLevel: 2 }, services) : '',
    place: isPickup
      ? { title: store?.name, address: { ...store?.address, phone_number: store?.phone_number } }
      : { title: delivery_address?.address1, address: { ...delivery_address, phone_number } },
    /** Offers to refund the fulfillment fee of this order, if the membership covers it. */
    subscriptionOffer: isSubscriptionOffered &&
      Number(fee) > 0 &&
      !isBelowMinimum &&
      !isCancelled &&
      !isSubscribed && { isSubscribing, deliveryFee: fee, onClick: () => void subscribe() },
  };
}

/** The server returns the fees in `fees` or next to the totals. */
function getFulfillmentFee({ estimated_totals: totals }: Order, isPickup: boolean) {
  // A fee of 0 is kept by `??`: for a delivery with `fees.delivery_fee` 0 and `delivery_fee` 5.99
  // the result is 0, and no offer is made. If both are missing, `Number(undefined)` is NaN, which
  // also fails the `> 0` check.
  const name = isPickup ? 'pickup_fee' : 'delivery_fee';
  return totals?.fees?.[name] ?? totals?.[name];
}
