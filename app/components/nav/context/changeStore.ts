import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { compareForCurrentCart } from '../../context/compare/compareForCurrentCart';

/** Resolves to `false` if the change failed, or if the shopper cancelled because of its effects on the cart. */
export async function changeStore(services: Services, { id: store_id }: Store | AssociatedStore) {
  const { auth, errorInspector } = services;
  try {
    if (!(await compareForCurrentCart(services, 'store', { store_id }))) return false;
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.showError(failure);
    return false;
  }
  return true;
}
