import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { storeSupportsIntent } from '../../context/model/shoppingModes';

/** Takes the shopper to a store of another brand, if he can shop there as he does now. */
export async function chooseStore(services: Services, store: Store | AssociatedStore) {
  const { appEventBus, auth, router } = services;
  if (!storeSupportsIntent(store, auth.getContext().intent)) {
    appEventBus.emit('open-fulfillment-not-available-modal');
    return;
  }
  void router.stateService.go('main.home');
  await updateCurrentStore(services, store.id);
}

/** When it fails, the shopper is told, and all stays as it was. */
async function updateCurrentStore(services: Services, store_id: number) {
  const { appEventBus, auth, catalogCategoriesService, errorInspector } = services;
  try {
    await auth.update({ store_id, has_changed_store: true });
  } catch (failure) {
    errorInspector.tell(failure);
    return;
  }
  await catalogCategoriesService.fetchCategories(true).catch(() => {});
  appEventBus.emit('reload-angular-state');
}
