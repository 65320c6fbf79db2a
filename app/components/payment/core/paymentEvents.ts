import type { PaymentType } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { tell } from '../../checkout/core/entering';
import { CartPaymentStore } from './cartPayment';

/** Milliseconds after which a new card is told of. */
const PAUSE = 250;

const USER_ACTION = { user_action: 'PAYMENT_CHANGE' } as const;

/** What analytics hear while the shopper settles how he pays. */
export const paymentEvents = (services: Services) => {
  const store = services.get(CartPaymentStore);
  return {
    /** The shopper has chosen another way to pay. */
    choose(payment_type: PaymentType, paymentLabel: string) {
      store.update({ payment_type });
      const told = { payment: store.payment, paymentLabel, success: true, ...USER_ACTION };
      tell(services, (analytics) => analytics.editPaymentOptions(told));
    },
    onShowCardForm: () => tell(services, (analytics) => analytics.addCreditCardOpen()),
    checkoutNewCreditCard(success: boolean) {
      const told = () => ({ payment: store.payment, success, ...USER_ACTION });
      setTimeout(() => tell(services, (analytics) => analytics.addPaymentOption(told())), PAUSE);
    },
  };
};
