import { ApiFailure, isRejected } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { type Id, sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { refreshCart } from '../../cart/core/refreshCart';
import { hasOrderedLines } from '../../cart/flows/orderEditTab';
import { applyOrderUpdates } from '../../cart/flows/orderedLines';
import { RegularCart } from '../../cart/flows/regularCart';
import { getUnmodifiableText } from '../../cart/flows/unmodifiableText';
import { createOrderSnapshot, getChangedFields, type OrderSnapshot } from '../../cart/order/orderSnapshot';
import { CheckoutService } from '../core/checkoutService';
import {
  createEditEndedError,
  createOrderChangedError,
  createOrderedElsewhereError,
  OrderStopped,
} from './orderStopped';
import { OrderSubmission } from './orderSubmission';
import { texts } from './texts';

/**
 * Re-fetches everything that the order consists of, because other devices can change it. Rejects if it differs from the
 * snapshot. Resolves to `false` if the cart is already ordered.
 */
export async function verifyOrder(services: Services, shown: OrderSnapshot): Promise<boolean> {
  const { addressList, auth, cartService, cartStoreService, get, reservationService } = services;
  const isSavedAddress = !shown.order && auth.intent.delivery() && get(CheckoutService).deliveryAddress?.id;
  const [addresses, isCartKnown] = await Promise.all([
    isSavedAddress ? fetchOptional(() => addressList.fetchAddresses()) : undefined,
    refreshCart(services),
    fetchOptional(() => auth.fetch()),
    shown.time && fetchOptional(() => reservationService.fetch({ cart_id: cartService.getCartId() })),
  ]);
  let now = createOrderSnapshot(services);
  if (shown.order && shown.order !== now.order) {
    if (get(OrderSubmission).hasSentEditOf(shown.order)) return false;
    throw createEditEndedError(services, shown.order);
  }
  // While another device adds items to the order, the cart contains only those, not the lines of the order.
  if (shown.order && !hasOrderedLines(auth.getContext().isTemporaryModify))
    throw createEditEndedError(services, shown.order);
  if (shown.order && !cartStoreService.fields?.order?.can_modify)
    throw await createNotModifiableError(services, shown.order);
  if (!shown.order && now.order) {
    get(CheckoutService).setCartValidated(false);
    throw (await findOrderedError(services, shown)) ?? new OrderStopped(texts.otherOrderChanging);
  }
  if (!now.items) return false;
  if (shown.order) {
    get(RegularCart).backUp();
    await applyOrderUpdates(services, shown.order).catch(throwOrderStopped);
    now = createOrderSnapshot(services);
  }
  const changed = getChangedFields(shown, now);
  if (!changed.length && addresses && (await updateSelectedAddress(services, addresses))) changed.push('address');
  if (changed.length) {
    // The validated total belongs to the previous state.
    get(CheckoutService).setCartValidated(false);
    // Another device may have ordered the cart and added items to the next one.
    const orderedError = !shown.order && changed.includes('items') && (await findOrderedError(services, shown));
    if (orderedError) throw orderedError;
    // If the cart could not be fetched, it may be ordered already.
    throw isCartKnown ? createOrderChangedError(changed) : new OrderStopped(texts.orderUnsent);
  }
  if (await hasTotalChanged(services, shown)) throw createOrderChangedError(['total']);
  return true;
}

/** Skips the validation if the last one is recent and the total is unchanged. */
async function hasTotalChanged(services: Services, { total }: OrderSnapshot) {
  const { cartService, get } = services;
  const isSame = String(toCents(cartService.getCartTotals().total)) === total;
  if (!total || (isSame && get(CheckoutService).isRecentlyValidated())) return false;
  try {
    return total !== (await fetchValidatedTotal(services));
  } catch (failure) {
    // Without a response the total shown is accepted.
    if (failure instanceof OrderStopped && failure.cause instanceof ApiFailure) return false;
    throw failure;
  }
}

/** Order edit mode ends after the shopper has closed the message. */
const createNotModifiableError = async (services: Services, order: Id) =>
  new OrderStopped(await getUnmodifiableText(services, order), () =>
    services.cartService.cancelOrderModification().catch(() => {}),
  );

/** Resolves to `undefined` if the shown cart has not been ordered. */
async function findOrderedError(services: Services, shown: OrderSnapshot) {
  const { get } = services;
  const submission = get(OrderSubmission);
  const order = await fetchOptional(() => submission.findPlacedOrder(shown));
  if (!order) return undefined;
  if (!submission.hasSentCart) return createOrderedElsewhereError(services, order.id);
  get(CheckoutService).handleOrderPlaced(order);
  return new OrderStopped('', () => submission.showConfirmation(order));
}

const getAddressKey = ({ address1, address2, city, postal_code }: UserAddress) =>
  [address1, address2, city, postal_code].join();

/** Applies changes made in the address book. Resolves to whether the shopper has to review the address. */
async function updateSelectedAddress({ cartService, get }: Services, addresses: readonly UserAddress[]) {
  const checkout = get(CheckoutService);
  const { deliveryAddress: shown } = checkout;
  if (!shown?.id) return false;
  const saved = addresses.find(({ id }) => sameId(id, shown.id));
  if (!saved) {
    checkout.setDeliveryAddress(null);
    return true;
  }
  if (getAddressKey(saved) === getAddressKey(shown)) return false;
  checkout.setDeliveryAddress({ ...shown, ...saved });
  const { instructions = '' } = saved;
  const { comment } = cartService.getOrderDeliveryInstruction();
  // Also updates the delivery instructions, unless the shopper has changed them for this order.
  if ((comment ?? '') === (shown.instructions ?? '') && instructions !== (comment ?? '')) {
    cartService.updateFields({ comment: instructions });
    await cartService.sync();
  }
  return true;
}

function throwOrderStopped(cause: unknown): never {
  throw isRejected(cause) ? cause : new OrderStopped(texts.orderUnsent, undefined, { cause });
}

/** Only a validation includes all fees and taxes. The error has no message if the validation has shown the reason. */
export async function fetchValidatedTotal({ cartService, get }: Services) {
  try {
    // After a reload the payload of `validateCart` may be incomplete although the server has the data.
    const isValidated = await get(CheckoutService).validateCart(true);
    if (!isValidated) await cartService.validateCart({ cart_id: cartService.getCartId(), with_fees: true });
  } catch (cause) {
    throw new OrderStopped(cause instanceof ApiFailure ? texts.orderUnsent : '', undefined, { cause });
  }
  return String(toCents(cartService.cartFinalTotal));
}
