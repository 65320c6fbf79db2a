import type { PaymentGatewayRegistration } from '../core/paymentGateway';
import { stripeGateways } from './stripe/stripeGateways';

/**
 * The gateways of card companies, by the names that `optionalComponents` of a build gives them. Each stands in a folder
 * here: what it registers, the service that places orders, and the form, which comes when it shows.
 */
export const optionalGateways: Record<string, readonly PaymentGatewayRegistration[]> = {
  Stripe: stripeGateways,
};
