/*
 * Makes the last checks before the payment page, in a fixed order: delivery by the store,
 * completeness of the contact, then comparison of the cart. Each failed check ends the attempt,
 * and the address is handed to `CheckoutService` only after all have passed. If the store has to
 * change, the shopper returns to the confirmation step instead of going on to the payment.
 */
import { hasContactInfo } from '../../../../platform/session/orderAddress';
import type { UserAddress } from '../../../../shared/records/user';
import type { Services } from '../../../../shell/services';
import { CheckoutService } from '../../core/checkoutService';
import { confirmStoreChange, showMessage } from './confirmDeliveryAddress';
import { texts } from './texts';

/** Opens the payment page if the order can be delivered and the contact is complete. */
export async function goToPayment(services: Services, address: UserAddress = {}) {
  const { addressList, auth, compareCartService, config, get, reservationService, router } = services;
  // This check runs only for deliveries with `gigya` enabled. It also returns `false` after a
  // successful change of store, so navigation to the payment stops here in that case too.
  if (config.gigya.enabled && auth.intent.delivery() && !(await checkDeliveryStore(services, address))) return;
  const hasAddressBook = auth.intent.delivery() && config.enableMultipleDeliveryAddresses;
  // An address book entry is checked as a whole. Otherwise the contact is checked in the profile,
  // by the fulfillment type of the reservation.
  const isComplete = hasAddressBook
    ? addressList.isDeliveryAddressComplete(address)
    : hasContactInfo(config, reservationService.reservation?.timeslot.fulfillment_type, auth.user);
  if (!isComplete) return void (await showMessage(services, texts.completeContact));
  if (!(await compareCartService.compareCart('reservation'))) return;
  // The address of the profile isn't part of the address book, so its id is invalid here.
  get(CheckoutService).setDeliveryAddress(hasAddressBook ? address : { ...address, id: undefined });
  await router.stateService.go('main.checkout.payment');
}

/** Suggests another store if the current one doesn't deliver to the address. */
async function checkDeliveryStore(services: Services, { postal_code = '' }: UserAddress) {
  const { auth, compareCartService, rootScope, router, storesService } = services;
  const { isValid, errorType } = await storesService.validateDelivery(postal_code, auth.getStore() ?? 0);
  if (isValid) return true;
  // Read after `validateDelivery` has finished; the first entry is the store that is suggested.
  const [store] = storesService.stores;
  if (errorType === 'NO_STORES_FOUND' || !store) {
    await showMessage(services, texts.noDeliveryToPostalCodeError);
    return false;
  }
  if (!(await confirmStoreChange(services, store.name))) return false;
  const { delivery_address } = auth.user ?? {};
  const change = { store_id: store.id, delivery_postal_code: delivery_address?.postal_code };
  if (!(await compareCartService.compareCart('store', change))) return false;
  // Both updates must finish before the state is reloaded, so that the page is built with the new
  // store and postal code.
  await Promise.all([
    auth.update({ store_id: store.id }),
    auth.setContext({ deliveryPostalCode: delivery_address?.postal_code }),
  ]);
  await rootScope.reloadState();
  await router.stateService.go('main.checkout.reservation.confirmation');
  // The store is different now, so the shopper confirms the refreshed page and continues from
  // there.
  return false;
}
