import { ShopperError } from '../../../platform/http/apiFailure';
import { sameId } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';
import type { UserAddress, UserContext } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { CartCompareParams } from '../../context/compare/compareCartService';
import { compareForCurrentCart } from '../../context/compare/compareForCurrentCart';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

// These functions first show how the change affects the cart. They resolve to `undefined` if the shopper cancels.

export async function changePickupStore(services: Services, { id: store_id }: Store) {
  const { auth } = services;
  const isOtherStore = !sameId(store_id, auth.user?.store?.id);
  if (!(await confirmChange(services, { store_id }))) return undefined;
  await auth.update({ store_id, has_changed_store: true });
  auth.sendUserUpdatedStore();
  auth.sendAvailableStoreContexts();
  await refetchCart(services, isOtherStore);
  return true;
}

/** Keeps the current store if it delivers to the address, otherwise selects another one of the same banner. */
export async function changeDeliveryAddress(services: Services, address: UserAddress) {
  const { auth, config } = services;
  const { store: current } = auth.user ?? {};
  const stores = await fetchDeliveryStores(services, address, current?.store_banner?.key);
  const store = stores.find(({ id }) => sameId(id, current?.id)) ?? stores[0];
  if (!store) throw new ShopperError(texts.noDeliveryToPostalCodeError);
  const { id: store_id } = store;
  if (!(await confirmChange(services, { store_id, delivery_postal_code: address.postal_code }))) return undefined;
  const context: UserContext = {
    ...auth.getContext(),
    ...auth.getContextFromAddress(address),
    storeNumber: store_id,
  };
  const change = { delivery_address: address, context, store, store_id };
  await auth.setContext(context);
  await auth.update(change);
  if (config.saveAddressUserProfile) await auth.updateProfile({ delivery_address: address });
  const hasStoreChanged = !sameId(store_id, current?.id);
  if (hasStoreChanged) await refetchCart(services);
  return { hasStoreChanged };
}

/** Selects a store of another banner. */
export async function changeBanner(services: Services, bannerSlug: string, address: UserAddress) {
  const { auth } = services;
  const [store] = await fetchDeliveryStores(services, address, bannerSlug);
  if (!store) throw new ShopperError(texts.noDeliveryToPostalCodeError);
  const { id: store_id, store_banner } = store;
  const change = { ...auth.getUrlParamsFromAddress(address), store_id, delivery_address: address };
  if (!(await confirmChange(services, change))) return undefined;
  await auth.setContext({
    ...auth.getContextFromAddress(address),
    ...(store_banner?.key && { retailer_slug: store_banner.key }),
  });
  await auth.update({ store_id, has_changed_store: true });
  auth.sendUserUpdatedStore();
  auth.sendAvailableStoreContexts();
  await refetchCart(services);
  return true;
}

/** Releases the reservation of the previous store first, because the fetched cart is validated immediately. */
async function refetchCart(services: Services, isOtherStore = true) {
  if (isOtherStore) await releaseReservation(services);
  await services.cartService.fetch();
}

/** A reservation is only valid for one store and address. */
export async function releaseReservation({ cartService, reservationService }: Services) {
  const cart_id = cartService.getCartId();
  if (reservationService.reservation) await reservationService.deleteReservation({ cart_id });
}

/** Stores that deliver to the address. */
export const fetchDeliveryStores = (
  { config, storesService }: Services,
  { postal_code }: UserAddress,
  retailer_slug?: string,
) =>
  storesService.fetch({
    delivery_postal_code: postal_code,
    show_delivery: true,
    // Without separate banners the store selector offers the stores of all banners.
    ...(config.multipleBanners.enabled && retailer_slug && { retailer_slug }),
  });

async function confirmChange(services: Services, change: CartCompareParams) {
  const comparison = await compareForCurrentCart(services, 'store', change);
  if (comparison) services.get(CheckoutService).handleCartCompareChange(comparison.shouldRecalculateFees);
  return Boolean(comparison);
}
