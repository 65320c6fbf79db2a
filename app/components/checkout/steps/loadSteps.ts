import type { UserAddress } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { isAddressComplete } from '../../context/addressRules/addressRules';
import { CartPaymentStore } from '../../payment/core/cartPayment';
import { AlcoholValidation } from '../alcohol/alcoholValidation';
import { CheckoutService } from '../core/checkoutService';
import { CHECKOUT_STEPS } from '../core/steps';
import { takeNoteOfAddress, takeNoteOfCart } from './deliveryNote';
import type { OpenSteps } from './openSteps';
import { storesFor } from './placeChanges';
import { texts } from './texts';
import { withPerson } from './withPerson';

/** Asks for all that the steps begin with. What can't be had the shopper fills in himself. Rejects with the first failure. */
export async function loadSteps(services: Services, steps: OpenSteps) {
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
    auth.intent.delivery() && findAddress(services, steps, person),
    // Without an answer he chooses a time.
    reservationService.fetch({ cart_id }).catch(() => {}),
  ]);
  const lost = loads.find((load) => load.status === 'rejected');
  if (lost) throw lost.reason;
}

/** Where the order goes, unless nobody brings orders there. */
async function findAddress(services: Services, steps: OpenSteps, person: Promise<unknown>) {
  const { auth, cartService, get } = services;
  const checkout = get(CheckoutService);
  const order = cartService.getCartOrder();
  const hasNote = steps.names.includes(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS);
  if (hasNote) takeNoteOfCart(services);
  const before = checkout.deliveryAddress ?? undefined;
  const selected = await checkout.getSelectedDeliveryAddress(!order);
  await person.catch(() => {});
  const isOrdered = selected && selected === order?.delivery_address;
  const found: UserAddress | undefined = isOrdered
    ? { ...selected, phone_number: order.ext_data?.phone_number ?? selected.phone_number }
    : selected;
  // What isn't in the address book, or not any more, the shopper looks over first.
  const address = found ? withPerson(services, found) : auth.getAddressFromContext();
  checkout.setDeliveryAddress(address);
  if (!isAddressComplete(address)) return;
  await checkPlace(services, steps, address);
  if (hasNote)
    takeNoteOfAddress(services, address, steps.optionsOf(CHECKOUT_STEPS.ORDER_DELIVERY_INSTRUCTIONS), before);
}

/** Whether orders can be brought there. */
export async function checkPlace(services: Services, steps: OpenSteps, address: UserAddress) {
  try {
    const stores = await storesFor(services, address, services.auth.user?.store?.store_banner?.key);
    steps.placeRefusal = stores.length ? undefined : texts.noDeliveryToPostalCodeError;
  } catch {
    steps.placeRefusal = texts.defaultErrorMessage;
  }
}

/** Who wouldn't say how old he is, or have an account that the order needs, has no order. */
export async function askWhatIsRequired(services: Services, isStillThere: () => boolean) {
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
