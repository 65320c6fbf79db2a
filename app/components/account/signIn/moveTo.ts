/*
 * Switches a member's account to another store and names the cart products that can't come along.
 * The comparison runs before the update, and its result is shown after the next page change.
 */
import type { Store } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { compare } from '../../context/compare/compareApi';
import { isTransferable } from '../../context/compare/comparison';
import { spokenName } from '../../product/record/products';
import { texts } from './texts';

/** Takes the member to the guest's store. What he had in his cart before may not be sold there: the next page says so. */
export async function moveTo(services: Services, store: Store, way: ShoppingMode) {
  const { auth, errorModalService, lang, router } = services;
  // A failed comparison counts as nothing missing: it must not keep the member from moving.
  const missing = await findMissing(services, store, way).catch(() => []);
  await auth.update({ store_id: store.id });
  if (!missing.length) return;
  const message = lang.templateAsString(texts.notSoldThere, { names: missing.join(', '), storeName: store.name });
  // `invokeLimit: 1` removes the hook after one successful page change, so the message isn't
  // repeated on later pages.
  router.transitionService.onSuccess({}, () => void errorModalService.tell(message), { invokeLimit: 1 });
}

async function findMissing(services: Services, { id: store_id }: Store, way: ShoppingMode) {
  // Catering is compared as pickup; other ways are passed on unchanged.
  const fulfillment_type = way === 'catering' ? 'pickup' : way;
  const [reply, { items }] = await Promise.all([
    compare(services, false, 'store', { store_id, fulfillment_type }, true),
    services.cartApi.get(true),
  ]);
  // An empty array adds nothing to the result: of three items with one not transferable, one name
  // remains. Items without a `store_product` are skipped.
  return items.flatMap((item) =>
    item.store_product && !isTransferable(reply, item) ? spokenName(item.store_product) : [],
  );
}
