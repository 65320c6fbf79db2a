import type { Transition } from '@uirouter/core';
import type { AssociatedStore, Store } from '../../../shared/records/store';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { storeSupportsIntent } from '../../context/model/shoppingModes';
import { changeStore } from '../context/changeStore';

/** Takes the shopper to a store of another brand, if he can shop there as he does now. */
export async function chooseStore(services: Services, store: Store | AssociatedStore) {
  const { appEventBus, auth, router } = services;
  const { stateService, transitionService } = router;
  if (!storeSupportsIntent(store, auth.getContext().intent)) {
    appEventBus.emit('open-fulfillment-not-available-modal');
    return;
  }
  const custom = { storeId: store.id };
  if (await succeeds(stateService.go('main.home', {}, { custom }))) {
    await changeStore(services, store);
    return;
  }
  // The page has asked first whether to give up what was changed on it. Who says yes gets home after all.
  const isDelayedTransition = (_: unknown, transition?: Transition) => transition?.options().custom === custom;
  transitionService.onSuccess({ to: isDelayedTransition }, () => void changeStore(services, store), { invokeLimit: 1 });
}
