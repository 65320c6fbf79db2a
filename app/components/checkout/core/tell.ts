import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Services } from '../../../shell/services';

/** Analytics aren't told of an order that is being changed. */
export function tell(services: Services, event: (checkout: CheckoutAnalytics) => void) {
  if (!services.rootScope.modifyingOrder) event(services.get(CheckoutAnalytics));
}

/** Whether another place was taken. */
export const tellOfPlace = (services: Services, success: boolean) =>
  tell(services, (analytics) => analytics.editFulfillmentOptions({ success }));
