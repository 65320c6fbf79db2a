import type { Services } from '../../../shell/services';
import { getEditedOrderId } from '../../cart/core/optimisticList';
import { refreshCart } from '../../cart/core/refreshCart';
import { texts as ordering } from '../../checkout/core/texts';
import { texts } from '../selector/texts';
import { CHECKOUT_PAGE } from '../timeslots/timeslotService';

/**
 * What is chosen is for the cart that shows. Another device may have put a placed order in its place since, or taken that
 * out: then the shopper is told, and nothing is to change.
 */
export async function verifyEditedOrder(services: Services, expectedOrderId = getEditedOrderId(services.cartStoreService.fields)) {
  const { auth, cartStoreService: cart, errorModalService, router } = services;
  // Guests have no orders.
  if (!cart.fields || auth.user?.status === 'trial') return true;
  await refreshCart(services);
  const currentOrderId = getEditedOrderId(cart.fields);
  if (currentOrderId === expectedOrderId) return true;
  // The checkout tells it by itself.
  if (router.globals.current.name !== CHECKOUT_PAGE)
    void errorModalService.showMessage(currentOrderId ? texts.orderIsChanged : ordering.orderChangeEnded);
  return false;
}
