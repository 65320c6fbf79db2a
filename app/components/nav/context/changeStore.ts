import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { compareForCurrentCart } from '../../context/compare/compareForCurrentCart';

/** Takes the shopper to another store, unless he stays when he has seen what that would do to his cart. */
export async function changeStore(services: Services, { id: store_id }: Store | AssociatedStore) {
  const { auth, errorInspector } = services;
  if (!(await compareForCurrentCart(services, 'store', { store_id }))) return false;
  try {
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.showError(failure);
    return false;
  }
  return true;
}
