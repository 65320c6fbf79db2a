import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Services } from '../../../shell/services';

/** Analytics aren't told of an order that is being changed. */
export function trackCheckout(services: Services, event: (checkout: CheckoutAnalytics) => void) {
  if (!services.rootScope.modifyingOrder) event(services.get(CheckoutAnalytics));
}

/** Whether another place was taken. */
export const trackFulfillmentEdit = (services: Services, success: boolean) =>
  trackCheckout(services, (analytics) => analytics.editFulfillmentOptions({ success }));
