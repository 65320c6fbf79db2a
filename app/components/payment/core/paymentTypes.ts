import type { PaymentType } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

declare global {
  interface Window {
    /** Set in the in-app browser of the phone app. */
    inAppBrowser?: boolean;
  }
}

type FulfillmentType = 'pickup' | 'delivery' | 'instore' | 'catering_pickup';

/** Payment types that the store accepts for a fulfillment type. */
export function getPaymentTypes(
  { auth, mobileService }: Services,
  fulfillmentType: FulfillmentType | null | undefined,
): readonly PaymentType[] {
  const types = (fulfillmentType && auth.user?.store?.payment_types?.[fulfillmentType]) || [];
  // PayPal can't redirect back into the app.
  const isInApp = mobileService.isMobileApp() || window.inAppBrowser;
  return isInApp ? types.filter((type) => type !== 'paypal') : types;
}

/** Payment types for the current shopping mode. Catering defaults to cash. */
export function getOfferedPaymentTypes(services: Services): readonly PaymentType[] {
  const isCatering = services.cartService.getCurrentCartType() === 'catering';
  const types = getPaymentTypes(services, isCatering ? 'catering_pickup' : services.auth.getContext().intent);
  return types.length || !isCatering ? types : ['cash'];
}

/** "Cash - At Pickup" */
export function getPaymentTypeLabel(
  { auth }: Services,
  type: PaymentType | '' = '',
  fulfillmentType = auth.getContext().intent,
) {
  const labels = type && texts.paymentTypes[type];
  return (labels && (fulfillmentType === 'pickup' || fulfillmentType === 'delivery') && labels[fulfillmentType]) || '';
}
