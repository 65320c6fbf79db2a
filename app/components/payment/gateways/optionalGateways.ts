import type { PaymentGatewayRegistration } from '../core/paymentGateway';
import { authorizeNetGateway } from './authorizeNet/authorizeNetGateway';
import { braintreeGateway } from './braintree/braintreeGateway';
import { colpayGateway } from './colpay/colpayGateway';
import { firstDataGateway } from './firstData/firstDataGateway';
import { firstDataV2Gateway } from './firstDataV2/firstDataV2Gateway';
import { stripeGateways } from './stripe/stripeGateways';
import { vantivGateway } from './vantiv/vantivGateway';

/**
 * Gateways of the payment providers, by their name in `optionalComponents` of the build. Each has its own folder with
 * the registration, the service and the lazy-loaded form.
 */
export const optionalGateways: Record<string, readonly PaymentGatewayRegistration[]> = {
  Authorize: [authorizeNetGateway],
  Braintree: [braintreeGateway],
  Colpay: [colpayGateway],
  FirstData: [firstDataGateway],
  FirstDataV2: [firstDataV2Gateway],
  Stripe: stripeGateways,
  Vantiv: [vantivGateway],
};
