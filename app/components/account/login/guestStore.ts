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

/** Takes the member to the guest's store. What he had in his cart before may not be sold there: the next page says so. */
export async function switchToGuestStore(services: Services, store: Store, way: ShoppingMode) {
  const missing = (await fetchOptional(() => findUnavailableItems(services, store, way))) ?? [];
  await services.auth.update({ store_id: store.id });
  showUnavailableMessage(services, missing, store);
}

/** The same for the guest's goods where the member's store stays. */
export async function reportUnavailableItems(services: Services, brought: readonly CartItem[]) {
  const { auth, cartApi } = services;
  const { items, order } = await cartApi.get(true);
  // They come into his own cart later.
  if (order) return;
  const missing = brought.filter((item) => !items.some((line) => isItemMatching(line, item)));
  showUnavailableMessage(services, missing.flatMap(getProductName), auth.user?.store);
}

function showUnavailableMessage(
  { errorModalService, lang, router }: Services,
  missing: readonly string[],
  store?: Store,
) {
  if (!missing.length) return;
  const message = lang.templateAsString(texts.notSoldThere, { names: missing.join(', '), storeName: store?.name });
  router.transitionService.onSuccess({}, () => void errorModalService.showMessage(message), { invokeLimit: 1 });
}

const getProductName = ({ store_product }: CartItem) => (store_product ? getProductLabel(store_product) : []);

async function findUnavailableItems(services: Services, { id: store_id }: Store, way: ShoppingMode) {
  const fulfillment_type = way === 'catering' ? 'pickup' : way;
  const [reply, { items }] = await Promise.all([
    compare(services, false, 'store', { store_id, fulfillment_type }, true),
    services.cartApi.get(true),
  ]);
  return items.filter((item) => !isTransferable(reply, item)).flatMap(getProductName);
}
