import type { Services } from '../../../shell/services';
import { getEditedOrderId } from '../../cart/core/optimisticList';
import { refreshCart } from '../../cart/core/refreshCart';
import { texts as cartTexts } from '../../cart/texts';
import { texts } from '../selector/texts';
import { CHECKOUT_PAGE } from '../timeslots/timeslotService';

/**
 * Re-fetches the cart before a change of context. Resolves to false, after an error message, if another device has
 * started or ended an order edit: the change would affect the wrong cart.
 */
export async function verifyEditedOrder(
  services: Services,
  expectedOrderId = getEditedOrderId(services.cartStoreService.fields),
) {
  const { auth, cartStoreService: cart, errorModalService, router } = services;
  // Guests have no orders.
  if (!cart.fields || auth.user?.status === 'trial') return true;
  await refreshCart(services);
  const currentOrderId = getEditedOrderId(cart.fields);
  if (currentOrderId === expectedOrderId) return true;
  // The checkout page shows its own message.
  if (router.globals.current.name !== CHECKOUT_PAGE)
    void errorModalService.showMessage(currentOrderId ? texts.orderIsChanged : cartTexts.orderChangeEnded);
  return false;
}
