import type { PaymentType } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { texts } from '../texts';

declare global {
  interface Window {
    /** The shop runs in the phone app's own browser. */
    inAppBrowser?: boolean;
  }
}

type FulfillmentType = 'pickup' | 'delivery' | 'instore' | 'catering_pickup';

/** How orders can be paid that the shopper's store hands over in that way. */
export function getPaymentTypes(
  { auth, mobileService }: Services,
  way: FulfillmentType | null | undefined,
): readonly PaymentType[] {
  const types = (way && auth.user?.store?.payment_types?.[way]) || [];
  // PayPal's page doesn't find the way back into the app.
  const isInApp = mobileService.isMobileApp() || window.inAppBrowser;
  return isInApp ? types.filter((type) => type !== 'paypal') : types;
}

/** The same for the way in which he shops now. Catering is paid in cash where the store says nothing else. */
export function getOfferedPaymentTypes(services: Services): readonly PaymentType[] {
  const isCatering = services.cartService.getCurrentCartType() === 'catering';
  const types = getPaymentTypes(services, isCatering ? 'catering_pickup' : services.auth.getContext().intent);
  return types.length || !isCatering ? types : ['cash'];
}

/** "Cash - At Pickup" */
export function getPaymentTypeLabel({ auth }: Services, type: PaymentType | '' = '', way = auth.getContext().intent) {
  const labels = type && texts.paymentTypes[type];
  return (labels && (way === 'pickup' || way === 'delivery') && labels[way]) || '';
}
