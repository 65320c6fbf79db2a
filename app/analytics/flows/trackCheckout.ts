import type { Services } from '../../shell/services';
import { CheckoutAnalytics } from './checkoutAnalytics';

/** Sends a checkout analytics event, except in order edit mode. */
export function trackCheckout(services: Services, event: (checkout: CheckoutAnalytics) => void) {
  if (!services.rootScope.modifyingOrder) event(services.get(CheckoutAnalytics));
}

/** `success`: whether the store or address was changed. */
export const trackFulfillmentEdit = (services: Services, success: boolean) =>
  trackCheckout(services, (analytics) => analytics.editFulfillmentOptions({ success }));
