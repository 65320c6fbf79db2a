import type { UserAddress } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { isAddressComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import { applyAddressNote, applyCartNote } from './deliveryNote';
import type { StepsState } from './stepsState';
import { fetchDeliveryStores } from './fulfillmentChanges';
import { texts } from './texts';
import { withProfileContact } from './profileContact';

/** Asks for all that the steps begin with. What can't be had the shopper fills in himself. Rejects with the first failure. */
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

  // An order that another device has put there may be got in another way than this page knows.
  const { fulfillment_type: way } = cartService.getCartOrder() ?? {};
  if (way && way !== auth.intent.toString()) await auth.fetch().catch(() => {});

  const person = checkout.fetchContact();
  const loads = await Promise.allSettled([
    // Another device may have ordered it meanwhile.
    cartService.fetch(true).catch(() => {}),
    person,
    loadPayment(),
    auth.intent.delivery() && loadDeliveryAddress(services, steps, person),
    // Without an answer he chooses a time.
    reservationService.fetch({ cart_id }).catch(() => {}),
  ]);
  const lost = loads.find((load) => load.status === 'rejected');
  if (lost) throw lost.reason;
}

/** Where the order goes, unless nobody brings orders there. */
async function loadDeliveryAddress(services: Services, steps: StepsState, person: Promise<unknown>) {
  const { auth, cartService, get } = services;
  const checkout = get(CheckoutService);
  const order = cartService.getCartOrder();
  const hasNote = steps.names.includes(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS);
  if (hasNote) applyCartNote(services);
  const before = checkout.deliveryAddress ?? undefined;
  const selected = await checkout.getSelectedDeliveryAddress(!order);
  await person.catch(() => {});
  const isOrdered = selected && selected === order?.delivery_address;
  const found: UserAddress | undefined = isOrdered
    ? { ...selected, phone_number: order.ext_data?.phone_number ?? selected.phone_number }
    : selected;
  // What isn't in the address book, or not any more, the shopper looks over first.
  const address = found ? withProfileContact(services, found) : auth.getAddressFromContext();
  checkout.setDeliveryAddress(address);
  if (!isAddressComplete(address)) return;
  await checkDeliveryArea(services, steps, address);
  if (hasNote)
    applyAddressNote(services, address, steps.getOptions(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS), before);
}

/** Whether orders can be brought there. */
export async function checkDeliveryArea(services: Services, steps: StepsState, address: UserAddress) {
  try {
    const stores = await fetchDeliveryStores(services, address, services.auth.user?.store?.store_banner?.key);
    steps.addressError = stores.length ? undefined : texts.noDeliveryToPostalCodeError;
  } catch {
    steps.addressError = texts.defaultErrorMessage;
  }
}

/** Who wouldn't say how old he is, or have an account that the order needs, has no order. */
export async function askForRequirements(services: Services, isStillThere: () => boolean) {
  const { auth, config, get, trelliscoCustomerLinkModalService: link } = services;
  const validation = get(AlcoholValidation);
  const needsAccount = config.trellisco.enableAccountLinking && !auth.user?.tl_linked;
  const isAccountMissing = needsAccount && !(await succeeds(link.hasAccountBeenCreated()));
  if (!isStillThere()) return false;
  const answers = await Promise.allSettled([
    validation.shouldShowModal() && validation.open(),
    isAccountMissing && link.openModal({ linkLater: false }),
  ]);
  return answers.every(({ status }) => status === 'fulfilled');
}
