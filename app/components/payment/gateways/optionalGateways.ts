import type { PaymentGatewayRegistration } from '../core/paymentGateway';
import { authorizeNetGateway } from './authorizeNet/authorizeNetGateway';
import { braintreeGateway } from './braintree/braintreeGateway';
import { colpayGateway } from './colpay/colpayGateway';
import { firstDataGateway } from './firstData/firstDataGateway';
import { firstDataV2Gateway } from './firstDataV2/firstDataV2Gateway';
import { stripeGateways } from './stripe/stripeGateways';
import { vantivGateway } from './vantiv/vantivGateway';

/**
 * The gateways of card companies, by the names that `optionalComponents` of a build gives them. Each stands in a folder
 * here: what it registers, the service that places orders, and the form, which comes when it shows.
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
