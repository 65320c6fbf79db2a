import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { CheckoutService } from '../core/checkoutService';
import type { NoteOptions } from './stepOrder';

/** What the driver is told, and whether he may leave the order at the door. */
export interface DeliveryNote {
  comment: string;
  leaveUnattended: boolean;
}

/** As the cart has it, or as the shop proposes it. */
export function getDeliveryNote({ cartService }: Services, options: NoteOptions = {}): DeliveryNote {
  const { comment, leaveUnattended } = cartService.getOrderDeliveryInstruction();
  const proposed = Boolean(options.initialUnattendedDelivery) && !cartService.getHasAlcohol();
  return { comment: comment ?? '', leaveUnattended: leaveUnattended ?? proposed };
}

/** Rejects when the server hasn't taken it; the cart tells the shopper why. */
export async function saveDeliveryNote({ cartService }: Services, { comment, leaveUnattended }: DeliveryNote) {
  const before = cartService.getOrderDeliveryInstruction();
  if (comment === before.comment && leaveUnattended === before.leaveUnattended) return;
  if (!(await cartService.updateOrderDeliveryInstruction(comment, leaveUnattended)))
    throw new Error('The delivery instructions are not saved');
}

/** What the cart or the placed order says already: only a shopper who was asked and hasn't answered is asked again. */
export function applyCartNote({ cartService, get, rootScope }: Services) {
  const checkout = get(CheckoutService);
  // The shopper's own cart is empty for a moment when the change of an order ends elsewhere.
  const saysNothing = checkout.orderDeliveryInstructions?.leaveUnattended === null || !cartService.countItems();
  if (saysNothing && !rootScope.modifyingOrder) return;
  const { leaveUnattended } = rootScope.modifyingOrder
    ? cartService.getModifyOrderDeliveryInstruction()
    : cartService.getOrderDeliveryInstruction();
  checkout.setOrderDeliveryInstructions(leaveUnattended ?? null);
}

/** It stood with the address before, or stands with another one, and is nothing that the shopper wants to say here. */
const isFromAnotherAddress = (
  { addressList }: Services,
  note: string,
  { id, instructions = '' }: UserAddress,
  before?: UserAddress,
) =>
  note !== instructions &&
  ((before && note === (before.instructions ?? '')) ||
    (note && addressList.addressItems.some((other) => other.instructions === note && !sameId(other.id, id))));

/**
 * The instructions that stand with an address are those of the order, as long as the shopper has written none. He is
 * asked unless they say everything.
 */
export function applyAddressNote(
  services: Services,
  address: UserAddress,
  options: NoteOptions = {},
  before?: UserAddress,
) {
  const { cartService, get } = services;
  const checkout = get(CheckoutService);
  const { comment: written } = cartService.getOrderDeliveryInstruction();
  const isOwn = written != null && !isFromAnotherAddress(services, written, address, before);
  // The shopper's own cart is about to come back, with what he has written.
  if (!cartService.countItems()) return;
  if (!address.id || (isOwn && !options.syncSelectedAddress)) return;
  const note = { ...getDeliveryNote(services, options), comment: address.instructions ?? '' };
  if (!options.autoSaveInitially || isOwn || !note.comment) {
    // The proposed choice is nobody's yet.
    cartService.updateFields({ comment: note.comment });
    void cartService.sync();
    return checkout.setOrderDeliveryInstructions(null);
  }
  void saveDeliveryNote(services, note).catch((failure) => {
    checkout.logCheckoutErrorAnalytics(failure);
    checkout.clearOrderDeliveryInstructions();
  });
  checkout.setOrderDeliveryInstructions(note.leaveUnattended);
}
