import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { storeSupportsIntent } from '../../context/model/shoppingModes';
import { changeStore } from '../context/changeStore';

/** Takes the shopper to a store of another brand, if he can shop there as he does now. */
export async function chooseStore(services: Services, store: Store | AssociatedStore) {
  const { appEventBus, auth, router } = services;
  if (!storeSupportsIntent(store, auth.getContext().intent)) {
    appEventBus.emit('open-fulfillment-not-available-modal');
    return;
  }
  void router.stateService.go('main.home');
  if (await changeStore(services, store.id)) appEventBus.emit('reload-angular-state');
}
