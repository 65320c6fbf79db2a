import type { AssociatedStore, Store } from '../../../shared/records/store';
import { succeeds } from '../../../shared/util/succeeds';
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
  // The page may ask first whether to give up what was changed on it.
  if (await succeeds(router.stateService.go('main.home'))) await changeStore(services, store);
}
