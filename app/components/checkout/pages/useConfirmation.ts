import { useEffect, useEffectEvent, useState } from 'react';
import { phoneNumber } from '../../../platform/session/authSelectors';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Order } from '../../../shared/records/order';
import type { User } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { getMainLabel } from '../../context/timeslots/timeslotLabels';
import { handleSubscribe } from '../../membership/express/handleSubscribe';
import { Membership } from '../../membership/express/membership';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The shopper sees that his order is placed. */
    orderConfirmation: [order: Order];
  }
}

/** What the page of a placed order knows and does, in both of its looks. */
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
    cartService.fetch(true).then(
      () => setHasCart(true),
      () => {},
    );
    reservationService.fetch().catch(() => {});
    if (config.mobileAppRate.callOnCheckout) void rateApp.promptAppReview();
    rootScope.broadcast('orderConfirmation', structuredClone(order));
  });
  useEffect(() => start(), []);

  const { value: placement } = useFetched('placement', async () => {
    const [first] = await placementsService.getOrderConfirmationPlacement(isMobile);
    if (first) canvas.logImpression(first);
    return first;
  });

  const { delivery_address, ext_data, fulfillment_date = '', store, timeslot } = order;
  /** An address may name the field that holds its number, as a profile does. */
  const phone_number = phoneNumber(delivery_address as Partial<User>) ?? delivery_address?.phone_number;
  const sourceType = ext_data?.source_cart_type;
  /** Another cart still waits. */
  const remainingCartType = hasCart ? cartService.getCartTypes().find((type) => type !== sourceType) : undefined;

  async function orderRemaining() {
    await auth.setIntent(remainingCartType === 'catering' ? 'catering' : 'pickup').catch(() => {});
    void router.stateService.go('main.checkout.checkoutPage');
  }

  async function subscribe() {
    setSubscribing(true);
    await handleSubscribe(services, get(CheckoutService).getLastUsedPaymentInstrument(), order.id);
    setSubscribing(false);
    if (!get(Membership).hasSubscription) return;
    setSubscribed(true);
    // The page's heading says so.
    utilService.scrollToTop();
    // The membership counts for it.
    await get(Orders)
      .fetch(order.id)
      .then(setOrder, () => {});
  }

  const values = { retailer: texts.clientName, expressName: config.tlExpress.name };
  const isCancelled = order.status === 'cancelled';
  const fee = getFulfillmentFee(order, isPickup);

  return {
    order,
    isMobile,
    isPickup,
    isCancelled,
    /** What has happened since the order was placed, in place of the heading. */
    news: isCancelled
      ? texts.orderCancelled
      : isSubscribed && lang.templateAsString(texts.orderSuccessNewExpressDelivery, values),
    placement,
    remainingCartType,
    orderRemaining: () => void orderRemaining(),
    time: timeslot ? getMainLabel({ fulfillment_date, timeslot }, { verboseLevel: 2 }, services) : '',
    place: isPickup
      ? { title: store?.name, address: { ...store?.address, phone_number: store?.phone_number } }
      : { title: delivery_address?.address1, address: { ...delivery_address, phone_number } },
    /** It promises the order's fee back, where there is one. */
    subscriptionOffer: isSubscriptionOffered &&
      Number(fee) > 0 &&
      !isCancelled &&
      !isSubscribed && { isSubscribing, deliveryFee: fee, onClick: () => void subscribe() },
  };
}

/** Fees stand apart, or beside the totals. */
function getFulfillmentFee({ estimated_totals: totals }: Order, isPickup: boolean) {
  const name = isPickup ? 'pickup_fee' : 'delivery_fee';
  return totals?.fees?.[name] ?? totals?.[name];
}
