import type { UserAddress } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { refreshCart } from '../../cart/core/refreshCart';
import { isAddressComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import { applyAddressNote, applyCartNote, removeAddressNote } from './deliveryNote';
import { fetchDeliveryStores } from './fulfillmentChanges';
import { withProfileContact } from './profileContact';
import type { StepsState } from './stepsState';
import { texts } from './texts';

/** Loads the data of all steps. Steps without data are left to the shopper. Rejects with the first failure. */
export async function loadSteps(services: Services, steps: StepsState) {
  const { auth, cartService, get, reservationService } = services;
  const [checkout, payments] = [get(CheckoutService), get(CartPaymentStore)];
  const cart_id = cartService.getCartId();

  async function loadPayment() {
    try {
      await payments.fetch(cart_id);
    } catch (failure) {
      if (!payments.payment) payments.startEmpty(cart_id ?? '');
      throw failure;
    }
  }

  // For an order edited from another device the context on this page may have another fulfillment type.
  const { fulfillment_type: fulfillmentType } = cartService.getCartOrder() ?? {};
  if (fulfillmentType && fulfillmentType !== auth.intent.toString()) await auth.fetch().catch(() => {});

  const contact = checkout.fetchContact();
  const loads = await Promise.allSettled([
    // The cart may have been ordered on another device.
    refreshCart(services),
    contact,
    loadPayment(),
    auth.intent.delivery()
      ? loadDeliveryAddress(services, steps, contact)
      : removeAddressNote(services).catch(() => {}),
    // If the request fails, the shopper has to choose a timeslot.
    reservationService.fetch({ cart_id }).catch(() => {}),
  ]);
  const failed = loads.find((load) => load.status === 'rejected');
  if (failed) throw failed.reason;
}

/** Sets the delivery address and checks whether a store delivers there. */
async function loadDeliveryAddress(services: Services, steps: StepsState, contact: Promise<unknown>) {
  const { auth, cartService, get } = services;
  const checkout = get(CheckoutService);
  const order = cartService.getCartOrder();
  const hasNoteStep = steps.names.includes(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS);
  if (hasNoteStep) applyCartNote(services);
  const before = checkout.deliveryAddress ?? undefined;
  const selected = await checkout.getSelectedDeliveryAddress(!order);
  await contact.catch(() => {});
  const isFromOrder = selected && selected === order?.delivery_address;
  const found: UserAddress | undefined = isFromOrder
    ? { ...selected, phone_number: order.ext_data?.phone_number ?? selected.phone_number }
    : selected;
  // Without an entry in the address book the context address is used. It has no contact, so the shopper has to complete
  // it.
  const address = found ? withProfileContact(services, found) : auth.getAddressFromContext();
  checkout.setDeliveryAddress(address);
  if (!isAddressComplete(address)) return;
  await checkDeliveryArea(services, steps, address);
  // An order keeps its own note, also an empty one, until another address is selected.
  if (hasNoteStep && !isFromOrder)
    applyAddressNote(services, address, steps.getOptions(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS), before);
}

/** Sets `addressError` if no store delivers to the address. */
export async function checkDeliveryArea(services: Services, steps: StepsState, address: UserAddress) {
  try {
    const stores = await fetchDeliveryStores(services, address, services.auth.user?.store?.store_banner?.key);
    steps.addressError = stores.length ? undefined : texts.noDeliveryToPostalCodeError;
  } catch {
    steps.addressError = texts.defaultErrorMessage;
  }
}

/**
 * Asks for the date of birth and the account link if the order requires them. Resolves to `false` if the shopper
 * declines.
 */
export async function askForRequirements(services: Services, isActive: () => boolean) {
  const { auth, config, get, trelliscoCustomerLinkModalService: link } = services;
  const validation = get(AlcoholValidation);
  const needsAccount = config.trellisco.enableAccountLinking && !auth.user?.tl_linked;
  const isAccountMissing = needsAccount && !(await succeeds(link.hasAccountBeenCreated()));
  if (!isActive()) return false;
  const results = await Promise.allSettled([
    validation.shouldShowModal() && validation.open(),
    isAccountMissing && link.openModal({ linkLater: false }),
  ]);
  return results.every(({ status }) => status === 'fulfilled');
}
