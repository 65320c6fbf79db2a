/*
 * Moves the store with the given id to the start of a copied list.
 */
import { type Id, sameId } from '../../../shared/records/common';
import type { Store } from '../../../shared/records/store';

/** The others keep their order. */
export function moveStoreToFront<List extends readonly Store[] | undefined>(id: Id | null | undefined, stores: List) {
  const first = stores?.find((store) => sameId(store.id, id));
  // With an unknown id the same list is returned, and `undefined` stays `undefined`.
  return first && stores ? [first, ...stores.filter((store) => store !== first)] : stores;
}
