import { CheckoutAnalytics } from '../../../analytics/flows/checkoutAnalytics';
import type { Order } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { CART_CHANGED_KEY } from '../../cart/core/cartSync';
import { OrderEditMode } from '../../cart/flows/orderEditMode';
import { RegularCart } from '../../cart/flows/regularCart';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { OrderOverlay } from './orderOverlay';
import { OrderSubmission } from './orderSubmission';

/** Clears the checkout. Never rejects, because the order is placed. */
export async function finishOrder(services: Services, order: Order, onPlaced?: (order: Order) => void) {
  const { errorReporting, get, legacyStorage, promoCodeService } = services;
  get(OrderOverlay).close();
  try {
    // Makes other tabs re-fetch the cart, whose items are ordered.
    legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
    get(AlcoholValidation).clearDateOfBirth();
    promoCodeService.clearSuccessMessage();
    get(CheckoutService).handleOrderPlaced(order);
    onPlaced?.(order);
    const submission = get(OrderSubmission);
    const { submittedCart } = submission;
    get(CheckoutAnalytics).orderComplete({ order, ...(submittedCart && { cart: submittedCart }) });
    submission.submittedCart = undefined;
    // After an order edit, the next page needs the regular cart.
    if (get(RegularCart).state === 'backedUp') await get(OrderEditMode).sync();
  } catch (failure) {
    errorReporting.captureException(failure);
  }
}
