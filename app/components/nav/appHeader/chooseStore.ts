import type { Transition } from '@uirouter/react';
import type { AssociatedStore, Store } from '../../../shared/records/store';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { storeSupportsIntent } from '../../context/model/shoppingModes';
import { offerDelivery } from '../../context/prompts/offerDelivery';
import { changeStore } from '../context/changeStore';

/** Opens the home page, then changes the store. Shows a dialog if the store doesn't support the shopping mode. */
export async function chooseStore(services: Services, store: Store | AssociatedStore) {
  const { auth, router } = services;
  const { stateService, transitionService } = router;
  if (!storeSupportsIntent(store, auth.getContext().intent)) {
    offerDelivery(services);
    return;
  }
  const custom = { storeId: store.id };
  if (await succeeds(stateService.go('main.home', {}, { custom }))) {
    await changeStore(services, store);
    return;
  }
  // A guard has cancelled the transition to ask about unsaved changes. If the shopper discards them, the same
  // transition runs again.
  const isDelayedTransition = (_: unknown, transition?: Transition) => transition?.options().custom === custom;
  transitionService.onSuccess({ to: isDelayedTransition }, () => void changeStore(services, store), { invokeLimit: 1 });
}
