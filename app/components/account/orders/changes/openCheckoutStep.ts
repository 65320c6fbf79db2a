import type { Order } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { CHECKOUT_PAGE } from '../../../context/timeslots/timeslotService';
import { reloadOrderPage } from './reloadOrderPage';

export type CheckoutStep = 'schedule' | 'payment';

/** Opens the checkout with the order that is in the cart. */
export async function openCheckoutStep(services: Services, order: Order, initialStep: CheckoutStep) {
  // The navigation is cancelled if it leads to the hosted checkout.
  await services.router.stateService.go(CHECKOUT_PAGE, { initialStep }).catch(() => {});
  // The phone app shows the hosted checkout on top of the order page. The reload also ends an edit that is bound to the
  // checkout.
  if (services.mobileService.isMobileApp()) await reloadOrderPage(services, order).catch(() => {});
}
