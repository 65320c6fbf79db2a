import { withPageOverlay } from '../../../../shared/modals/pageOverlay';
import { sameId } from '../../../../shared/records/common';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { isItemMatching } from '../../../cart/core/cartItems';
import { getMissingChanges } from '../../../cart/flows/orderedLines';
import { isReadyTooLate } from '../../../context/timeslots/leadTime';
import { getProductLabel } from '../../../product/record/products';
import { texts } from './texts';

type Lines = readonly OrderItem[];

/**
 * Returns the names of added products that can't be ready at the time of the order. The store has accepted those that
 * were ordered before.
 */
export function getLateProducts({ fulfillment_date, timeslot }: Order, ordered: Lines, edited: Lines) {
  if (!fulfillment_date || !timeslot) return [];
  const late = edited.flatMap((line) => {
    const { store_product: product } = line;
    const isNew = !ordered.some((one) => isItemMatching(one, line));
    return isNew && product && isReadyTooLate(product, { fulfillment_date, timeslot }) ? getProductLabel(product) : [];
  });
  return [...new Set(late)];
}

/**
 * Moves the order with its unsaved changes to the cart, where its time can be changed, too. Resolves to false after a
 * failure, which is shown to the shopper.
 */
export function moveToCart(services: Services, order: Order, ordered: Lines, edited: Lines): Promise<boolean> {
  const { cartService, cartStoreService: cart, errorInspector } = services;
  async function move() {
    await cartService.enterModifyState(order, false);
    if (!sameId(cart.fields?.order?.id, order.id)) return false;
    try {
      await cart.moveItemsHere(getMissingChanges(ordered, edited, cart.items));
      return true;
    } catch (failure) {
      await cartService.cancelOrderModification(null).catch(() => {});
      errorInspector.showError(failure);
      return false;
    }
  }
  return withPageOverlay(services, texts.openingOrder, move());
}
