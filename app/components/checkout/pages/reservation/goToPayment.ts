import type { UserAddress } from '../../../../shared/records/user';
import type { Services } from '../../../../shell/services';
import { CheckoutService } from '../../core/checkoutService';
import { confirmStoreChange, showMessage } from './confirmDeliveryAddress';
import { texts } from './texts';

/** Leads on to the payment, once the order can be brought and its shopper be reached. */
export async function goToPayment(services: Services, address: UserAddress = {}) {
  const { addressList, auth, compareCartService, config, get, reservationService, router } = services;
  if (config.gigya.enabled && auth.intent.delivery() && !(await checkDeliveryStore(services, address))) return;
  const hasBook = auth.intent.delivery() && config.enableMultipleDeliveryAddresses;
  const isComplete = hasBook
    ? addressList.isDeliveryAddressComplete(address)
    : auth.validateFulfillmentContactInfo(reservationService.reservation?.timeslot.fulfillment_type, auth.user);
  if (!isComplete) return void (await showMessage(services, texts.completeContact));
  if (!(await compareCartService.compareCart(true, 'reservation'))) return;
  // The profile's own address is no entry of the book.
  get(CheckoutService).setDeliveryAddress(hasBook ? address : { ...address, id: undefined });
  await router.stateService.go('main.checkout.payment');
}

/** Offers the store that brings the order there, if the shopper's own doesn't. */
async function checkDeliveryStore(services: Services, { postal_code = '' }: UserAddress) {
  const { auth, compareCartService, rootScope, router, storesService } = services;
  const { isValid, errorType } = await storesService.validateDelivery(postal_code, auth.getStore() ?? 0);
  if (isValid) return true;
  const [store] = storesService.stores;
  if (errorType === 'NO_STORES_FOUND' || !store) {
    await showMessage(services, texts.noDeliveryToPostalCodeError);
    return false;
  }
  if (!(await confirmStoreChange(services, store.name))) return false;
  const { delivery_address } = auth.user ?? {};
  const change = { store_id: store.id, delivery_postal_code: delivery_address?.postal_code };
  if (!(await compareCartService.compareCart(true, 'store', change))) return false;
  await Promise.all([
    auth.update({ store_id: store.id }),
    auth.setContext({ deliveryPostalCode: delivery_address?.postal_code }),
  ]);
  await rootScope.reloadState();
  await router.stateService.go('main.checkout.reservation.confirmation');
  return false;
}
