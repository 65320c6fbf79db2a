/*
 * Connects the payment store with the forms that show it. The hook derives the valid type from the
 * stored one, corrects the store when the two don't fit, and hands out a `host` through which
 * gateway forms write their changes back. Choices of the shopper are also reported to analytics.
 */
import { useEffect, useEffectEvent } from 'react';
import { trackCheckout } from '../../../../analytics/flows/trackCheckout';
import type { PaymentType } from '../../../../shared/records/payment';
import type { UserContext } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { CartPaymentStore } from '../../../payment/core/cartPayment';
import type { GatewayFormHost } from '../../../payment/core/paymentGateway';
import { getPaymentTypeLabel } from '../../../payment/core/paymentTypes';

/** In milliseconds: delay of the event for a new card. */
const ANALYTICS_DELAY = 250;

const USER_ACTION = { user_action: 'PAYMENT_CHANGE' } as const;

/** Selected payment type and card. Shared by the payment step and the old payment page. */
export function useCartPayment(types: readonly PaymentType[], fulfillmentType?: UserContext['intent']) {
  const services = useServices();
  const store = services.get(CartPaymentStore);
  const { payment } = store;
  const type = types.find((one) => one === payment?.payment_type);
  const onlyType = types.length === 1 ? types[0] : undefined;

  /** Resets a type that the store doesn't accept (any more), and selects the only available one. */
  const normalizeType = useEffectEvent(() => {
    // With types ['cash'] and a stored 'paypal', `type` is undefined and 'cash' is written. With
    // several types '' is written instead. The comparison ends the cycle, since the effect runs
    // again after the update.
    if (payment && !type && payment.payment_type !== (onlyType ?? ''))
      store.update({ payment_type: onlyType ?? '' }, true);
  });
  useEffect(() => normalizeType(), [payment, type, onlyType]);

  const host: GatewayFormHost = {
    payment,
    updatePayment: (changes, isAutomatic) => store.update(changes, isAutomatic),
    paymentContext: 'checkout',
    onShowCardForm: () => trackCheckout(services, (analytics) => analytics.addCreditCardOpen()),
    checkoutNewCreditCard(success) {
      // The payment is read when the timer fires, so the event has the state after the card was
      // stored.
      const getEventData = () => ({ payment: store.payment, success, ...USER_ACTION });
      setTimeout(
        () => trackCheckout(services, (analytics) => analytics.addPaymentOption(getEventData())),
        ANALYTICS_DELAY,
      );
    },
  };

  return {
    payment,
    type,
    onlyType,
    host,
    choose(payment_type: PaymentType) {
      store.update({ payment_type });
      const paymentLabel = getPaymentTypeLabel(services, payment_type, fulfillmentType);
      // Reads `store.payment` again, because `payment` is still the value from before the update.
      const eventData = { payment: store.payment, paymentLabel, success: true, ...USER_ACTION };
      trackCheckout(services, (analytics) => analytics.editPaymentOptions(eventData));
    },
  };
}
