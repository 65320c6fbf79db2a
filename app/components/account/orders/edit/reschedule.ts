import { withPageOverlay } from '../../../../shared/modals/pageOverlay';
import { sameId } from '../../../../shared/records/common';
import type { Order, OrderItem } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { isItemMatching } from '../../../cart/core/cartItems';
import { getMissingChanges } from '../../../cart/flows/orderedLines';
import { isReadyTooLate } from '../../../context/timeslots/leadTime';
import { getProductLabel } from '../../../product/record/products';
import { openCheckoutStep } from '../changes/openCheckoutStep';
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
 * Moves the order with its unsaved changes to the cart, whose checkout can also change its time. `leaveEditor` is called
 * once the cart has the changes. If the order can't be moved, the editor stays open and the shopper sees the reason.
 */
export function reschedule(
  services: Services,
  order: Order,
  changes: { ordered: Lines; edited: Lines },
  leaveEditor: () => Promise<void>,
) {
  const { cartService, cartStoreService: cart } = services;
  async function move() {
    await cartService.enterModifyState(order, false);
    if (!sameId(cart.fields?.order?.id, order.id)) return;
    cart.addItems(getMissingChanges(changes.ordered, changes.edited, cart.items));
    await leaveEditor();
    await openSchedule(services, order);
  }
  return withPageOverlay(services, texts.openingOrder, move());
}

/** Sends the changes first, because the hosted checkout places the order as the server has it. */
async function openSchedule(services: Services, order: Order): Promise<void> {
  const isSent = await services.cartService.sync({ retry: () => openSchedule(services, order) });
  if (isSent) await openCheckoutStep(services, order, 'schedule');
}
