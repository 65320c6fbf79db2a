import { sameId } from '../../../shared/records/common';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { CheckoutService } from '../core/checkoutService';
import type { NoteOptions } from './stepOrder';

/** Instructions for the driver. */
export interface DeliveryNote {
  comment: string;
  leaveUnattended: boolean;
}

/** From the cart, or the configured default. */
export function getDeliveryNote({ cartService }: Services, options: NoteOptions = {}): DeliveryNote {
  const { comment, leaveUnattended } = cartService.getOrderDeliveryInstruction();
  const defaultValue = Boolean(options.initialUnattendedDelivery) && !cartService.getHasAlcohol();
  return { comment: comment ?? '', leaveUnattended: leaveUnattended ?? defaultValue };
}

/** Rejects if the server doesn't accept the note. The cart shows the error. */
export async function saveDeliveryNote({ cartService }: Services, { comment, leaveUnattended }: DeliveryNote) {
  const before = cartService.getOrderDeliveryInstruction();
  if (comment === before.comment && leaveUnattended === before.leaveUnattended) return;
  if (!(await cartService.updateOrderDeliveryInstruction(comment, leaveUnattended)))
    throw new Error('The delivery instructions could not be saved');
}

/**
 * Takes "leave at door" from the cart or the edited order. Keeps the question open if the shopper has not answered it.
 */
export function applyCartNote({ cartService, get, rootScope }: Services) {
  const checkout = get(CheckoutService);
  // The cart is empty for a moment while order edit mode ends on another device.
  const isUnanswered = checkout.orderDeliveryInstructions?.leaveUnattended === null || !cartService.countItems();
  if (isUnanswered && !rootScope.modifyingOrder) return;
  const { leaveUnattended } = rootScope.modifyingOrder
    ? cartService.getModifyOrderDeliveryInstruction()
    : cartService.getOrderDeliveryInstruction();
  checkout.setOrderDeliveryInstructions(leaveUnattended ?? null);
}

/** True if the note was copied from another address, or from a previous version of this one. */
const isFromAnotherAddress = (
  { addressList }: Services,
  note: string,
  { id, instructions = '' }: UserAddress,
  before?: UserAddress,
) =>
  note !== instructions &&
  ((before && note === (before.instructions ?? '')) ||
    (note && addressList.addressItems.some((other) => other.instructions === note && !sameId(other.id, id))));

/** Removes instructions that were copied from an address, so that they don't become part of a pickup order. */
export async function removeAddressNote(services: Services) {
  const { addressList, cartService } = services;
  await addressList.getAddresses();
  const { comment } = cartService.getOrderDeliveryInstruction();
  if (!comment || !isFromAnotherAddress(services, comment, {})) return;
  cartService.updateFields({ comment: null });
  await cartService.sync();
}

/**
 * Copies the instructions of the address to the order, unless the shopper has written others. The step stays incomplete
 * unless they can be saved without a question.
 */
export function applyAddressNote(
  services: Services,
  address: UserAddress,
  options: NoteOptions = {},
  before?: UserAddress,
) {
  const { cartService, get } = services;
  const checkout = get(CheckoutService);
  const { comment: current } = cartService.getOrderDeliveryInstruction();
  const isCustom = current != null && !isFromAnotherAddress(services, current, address, before);
  // Order edit mode is ending: the regular cart is about to return with its own note.
  if (!cartService.countItems()) return;
  if (!address.id || (isCustom && !options.syncSelectedAddress)) return;
  const note = { ...getDeliveryNote(services, options), comment: address.instructions ?? '' };
  if (!options.autoSaveInitially || isCustom || !note.comment) {
    // "Leave at door" stays unanswered: the default was not confirmed by the shopper.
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
