import { useEffect, useEffectEvent } from 'react';
import type { PaymentType } from '../../../shared/records/payment';
import type { UserContext } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import { trackCheckout } from '../../checkout/core/trackCheckout';
import { CartPaymentStore } from './cartPayment';
import type { GatewayFormHost } from './paymentGateway';
import { getPaymentTypeLabel } from './paymentTypes';

/** Milliseconds after which a new card is told of. */
const ANALYTICS_DELAY = 250;

const USER_ACTION = { user_action: 'PAYMENT_CHANGE' } as const;

/** How the shopper pays for his cart, by one of the ways that his store takes: what both pages for it have in common. */
export function useCartPayment(types: readonly PaymentType[], way?: UserContext['intent']) {
  const services = useServices();
  const store = services.get(CartPaymentStore);
  const { payment } = store;
  const type = types.find((one) => one === payment?.payment_type);
  const only = types.length === 1 ? types[0] : undefined;

  /** The store may not take the chosen way any more, or take only one. */
  const settle = useEffectEvent(() => {
    if (payment && !type && payment.payment_type !== (only ?? '')) store.update({ payment_type: only ?? '' });
  });
  useEffect(() => settle(), [payment, type, only]);

  const host: GatewayFormHost = {
    payment,
    updatePayment: (changes) => store.update(changes),
    paymentContext: 'checkout',
    onShowCardForm: () => trackCheckout(services, (analytics) => analytics.addCreditCardOpen()),
    checkoutNewCreditCard(success) {
      const told = () => ({ payment: store.payment, success, ...USER_ACTION });
      setTimeout(() => trackCheckout(services, (analytics) => analytics.addPaymentOption(told())), ANALYTICS_DELAY);
    },
  };

  return {
    payment,
    type,
    only,
    host,
    choose(payment_type: PaymentType) {
      store.update({ payment_type });
      const paymentLabel = getPaymentTypeLabel(services, payment_type, way);
      const told = { payment: store.payment, paymentLabel, success: true, ...USER_ACTION };
      trackCheckout(services, (analytics) => analytics.editPaymentOptions(told));
    },
  };
}
