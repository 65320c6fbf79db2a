import { inAppCheckout } from './inAppCheckout';
import type { Profile } from './profile';

const paidBy = (company: string): Profile => ({ ...inAppCheckout, optionalComponents: [company] });

/** The shop's own checkout with each of the optional payment providers. The default one is Stripe. */
export const paymentProviders = {
  authorizeNet: paidBy('Authorize'),
  braintree: paidBy('Braintree'),
  colpay: paidBy('Colpay'),
  firstData: paidBy('FirstData'),
  firstDataV2: paidBy('FirstDataV2'),
  vantiv: paidBy('Vantiv'),
};
