import { ShopperError } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { texts as cartTexts } from '../../cart/flows/texts';
import type { SnapshotField } from '../../cart/order/orderSnapshot';
import { texts } from './texts';

/**
 * The shop stopped the order itself. `message` is shown to the shopper; it is empty if the reason was already shown.
 */
export class OrderStopped extends ShopperError {
  constructor(
    message: string,
    /** Called after the shopper has closed the message. */
    readonly onDismissed: () => unknown = () => {},
    options?: ErrorOptions,
  ) {
    super(message, options);
  }
}

/** "the store, the way you get your groceries and the time" */
export function joinFieldNames(fields: readonly SnapshotField[]) {
  const names = fields.map((field) => texts.orderFacts[field]);
  return [names.slice(0, -1).join(', '), ...names.slice(-1)].filter(Boolean).join(` ${texts.and} `);
}

export const createOrderChangedError = (fields: readonly SnapshotField[]) =>
  new OrderStopped(texts.orderChanged.replace('${changes}', joinFieldNames(fields)));

/** Leads to the page of the order. */
const createErrorWithOrderPage = (message: string, { router }: Services, id: Id) =>
  new OrderStopped(message, () => router.stateService.go('main.account.orderHistory.order', { id }));

/** Order edit mode has ended, so the cart is the shopper's regular cart again. */
export const createEditEndedError = (services: Services, id: Id) =>
  createErrorWithOrderPage(cartTexts.orderChangeEnded, services, id);

export const createOrderedElsewhereError = (services: Services, id: Id) =>
  createErrorWithOrderPage(cartTexts.cartOrdered, services, id);

/** Emptied on another device or in another tab, without an order. */
export const createCartEmptyError = ({ router }: Services) =>
  new OrderStopped(texts.noItemsInCart, () => router.stateService.go('main.checkout.cart'));
