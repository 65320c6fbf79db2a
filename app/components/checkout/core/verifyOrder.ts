import { ApiFailure, isRejected } from '../../../platform/http/apiFailure';
import { fetchOptional } from '../../../platform/http/fetchOptional';
import { type Id, sameId } from '../../../shared/records/common';
import { toCents } from '../../../shared/records/money';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { refreshCart } from '../../cart/core/refreshCart';
import { hasOrderedLines } from '../../cart/flows/orderEditTab';
import { CartBackup } from '../../cart/flows/cartBackup';
import { applyOrderUpdates } from '../../cart/flows/orderedLines';
import { getUnmodifiableText } from '../../cart/flows/unmodifiableText';
import { CheckoutService } from './checkoutService';
import { OrderSubmission } from './orderSubmission';
import {
  createEditEndedError,
  getChangedFields,
  OrderStopped,
  createOrderChangedError,
  createOrderedElsewhereError,
  type OrderSnapshot,
  createOrderSnapshot,
} from './orderSnapshot';
import { texts } from './texts';

/**
 * Looks anew at all that an order is made from, before anything is bought: other devices change it too. Rejects when it
 * isn't what the shopper has seen. False when it has left the cart: then it is ordered already.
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
  // Another device may look for more goods there.
  if (shown.order && !hasOrderedLines(auth.getContext().isTemporaryModify)) throw createEditEndedError(services, shown.order);
  if (shown.order && !cartStoreService.fields?.order?.can_modify) throw await createNotModifiableError(services, shown.order);
  if (!shown.order && now.order) throw await createCartReplacedError(services, shown);
  if (!now.items) return false;
  if (shown.order) {
    get(CartBackup).storeIfMissing();
    await applyOrderUpdates(services, shown.order).catch(throwOrderStopped);
    now = createOrderSnapshot(services);
  }
  const changed = getChangedFields(shown, now);
  if (!changed.length && addresses && (await updateSelectedAddress(services, addresses))) changed.push('address');
  if (changed.length) {
    // The total beside them is still the earlier one.
    get(CheckoutService).setCartValidated(false);
    // It may have been ordered already.
    throw isCartKnown ? createOrderChangedError(changed) : new OrderStopped(texts.orderUnsent);
  }
  if (await hasTotalChanged(services, shown)) throw createOrderChangedError(['total']);
  return true;
}

/** A check that has just been made holds for as long as the cart says the same total. */
async function hasTotalChanged(services: Services, { total }: OrderSnapshot) {
  const { cartService, get } = services;
  const isSame = String(toCents(cartService.getCartTotals().total)) === total;
  if (!total || (isSame && get(CheckoutService).isRecentlyValidated())) return false;
  try {
    return total !== (await fetchValidatedTotal(services));
  } catch (failure) {
    // Without an answer what he has seen holds.
    if (failure instanceof OrderStopped && failure.cause instanceof ApiFailure) return false;
    throw failure;
  }
}

/** The store has begun with the order, or it was cancelled: its change ends once the shopper has read that. */
const createNotModifiableError = async (services: Services, order: Id) =>
  new OrderStopped(await getUnmodifiableText(services, order), () =>
    services.cartService.cancelOrderModification().catch(() => {}),
  );

/** A placed order has taken the place of the shopper's own cart, which may have been ordered before. */
async function createCartReplacedError(services: Services, shown: OrderSnapshot) {
  const { get } = services;
  const [checkout, placing] = [get(CheckoutService), get(OrderSubmission)];
  checkout.setCartValidated(false);
  const order = await placing.findPlacedOrder(shown).catch(() => undefined);
  if (!order) return new OrderStopped(texts.otherOrderChanging);
  if (!placing.hasSentCart) return createOrderedElsewhereError(services, order.id);
  checkout.handleOrderPlaced(order);
  return new OrderStopped('', () => placing.showConfirmation(order));
}

const getAddressKey = ({ address1, address2, city, postal_code }: UserAddress) =>
  [address1, address2, city, postal_code].join();

/** It may have been corrected or deleted in the address book meanwhile. Answers whether there is something to look at. */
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
  // Its instructions go along, unless the shopper has written others here.
  if ((comment ?? '') === (shown.instructions ?? '') && instructions !== (comment ?? '')) {
    cartService.updateFields({ comment: instructions });
    await cartService.sync();
  }
  return true;
}

function throwOrderStopped(cause: unknown): never {
  throw isRejected(cause) ? cause : new OrderStopped(texts.orderUnsent, undefined, { cause });
}

/** Only a check has all fees and taxes in it. Who was told why the cart can't be ordered reads nothing more. */
export async function fetchValidatedTotal({ cartService, get }: Services) {
  try {
    // A page that was loaded anew may not know any more what the server has been told.
    const isChecked = await get(CheckoutService).validateCart(true);
    if (!isChecked) await cartService.validateCart({ cart_id: cartService.getCartId(), with_fees: true });
  } catch (cause) {
    throw new OrderStopped(cause instanceof ApiFailure ? texts.orderUnsent : '', undefined, { cause });
  }
  return String(toCents(cartService.cartFinalTotal));
}
