import { fetchOptional } from '../../../platform/http/fetchOptional';
import type { CartItem } from '../../../shared/records/cart';
import type { Store } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { isItemMatching } from '../../cart/core/cartItems';
import { compare } from '../../context/compare/compareApi';
import { isTransferable } from '../../context/compare/comparison';
import { getProductLabel } from '../../product/record/products';
import { texts } from './texts';

/**
 * Switches the account to the guest's store. A message on the next page lists items of the account's cart that this
 * store doesn't sell.
 */
export async function switchToGuestStore(
  services: Services,
  guestItems: readonly CartItem[],
  store: Store,
  mode: ShoppingMode,
) {
  const unavailable = (await fetchOptional(() => findUnavailableItems(services, store, mode))) ?? [];
  await services.auth.update({ store_id: store.id });
  // The guest has selected the other items in this store.
  const accountItems = unavailable.filter((item) => !includesItem(guestItems, item));
  showUnavailableMessage(services, accountItems, store);
}

/**
 * Lists the guest's items that the account's store doesn't sell, in a message on the next page. Requires the cart of the
 * account.
 */
export function reportUnavailableItems(services: Services, guestItems: readonly CartItem[]) {
  const { auth, cartStoreService } = services;
  const { serverState: cart } = cartStoreService;
  // In order edit mode the items are added to the regular cart later.
  if (!cart || cart.order) return;
  const unavailable = guestItems.filter((item) => !includesItem(cart.items, item));
  showUnavailableMessage(services, unavailable, auth.user?.store);
}

const includesItem = (items: readonly CartItem[], item: CartItem) => items.some((line) => isItemMatching(line, item));

function showUnavailableMessage(
  { errorModalService, lang, router }: Services,
  unavailable: readonly CartItem[],
  store?: Store,
) {
  const names = unavailable.flatMap(({ store_product }) => (store_product ? getProductLabel(store_product) : []));
  if (!names.length) return;
  const message = lang.templateAsString(texts.notSoldThere, { names: names.join(', '), storeName: store?.name });
  router.transitionService.onSuccess({}, () => void errorModalService.showMessage(message), { invokeLimit: 1 });
}

async function findUnavailableItems(services: Services, { id: store_id }: Store, mode: ShoppingMode) {
  const fulfillment_type = mode === 'catering' ? 'pickup' : mode;
  const [reply, { items }] = await Promise.all([
    compare(services, false, 'store', { store_id, fulfillment_type }, true),
    services.cartApi.get(true),
  ]);
  return items.filter((item) => !isTransferable(reply, item));
}
