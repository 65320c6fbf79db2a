import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { isForShown } from '../../context/model/isForShown';

/** Takes the shopper to another store, unless he stays when he has seen what that would do to his cart. */
export async function changeStore(services: Services, { id: store_id }: Store | AssociatedStore) {
  const { auth, compareCartService, errorInspector } = services;
  if (!(await isForShown(services)) || !(await compareCartService.compareCart(true, 'store', { store_id })))
    return false;
  try {
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.tell(failure);
    return false;
  }
  return true;
}
