/*
 * Maps a chosen shopping mode to the step that follows it. `decideNextStep` passes the mode from
 * the current context along, and each rule checks whether the saved store or address can be kept.
 */
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';

/** `storeSelector` saves the mode together with the store. For all other steps, the mode is saved first. */
type NextStep = 'storeSelector' | 'timeslot' | 'close' | 'main.home';

const decisions: Record<ShoppingMode, (services: Services, current?: ShoppingMode) => NextStep> = {
  // The store is kept if configured so, or if the shopper comes from an in-store or catering cart
  // and the store has pickup.
  pickup({ auth, config, timeslotService }, current) {
    const store = auth.user?.store;
    const keepsStore = store?.show_pickup && config.shoppingContextProcess.pickup?.hideStoreSelector;
    const comesFromOtherCart = (current === 'instore' || current === 'catering') && store?.has_pickup;
    if (!keepsStore && !comesFromOtherCart) return 'storeSelector';
    return timeslotService.isSkipped('pickup') ? 'close' : 'timeslot';
  },
  delivery({ auth, config, timeslotService }) {
    const keepsAddress = config.shoppingContextProcess.delivery?.hideStoreSelector;
    // Without a saved postal code there is no address to keep.
    if (!keepsAddress || !auth.getContext().deliveryPostalCode) return 'storeSelector';
    return timeslotService.isSkipped('delivery') ? 'close' : 'timeslot';
  },
  instore({ auth, router }, current) {
    // Choosing in-store again means changing the store.
    if (current === 'instore') return 'storeSelector';
    return auth.user?.store && router.globals.$current.includes['main.checkout'] ? 'main.home' : 'close';
  },
  catering({ auth }) {
    // Catering chosen a second time opens the store selection, even if the store offers it.
    const isNew = auth.user?.store?.has_catering && auth.getContext().shopping_mode !== 'catering';
    return isNew ? 'close' : 'storeSelector';
  },
};

/** Returns the next step after the selection of a shopping mode. */
export const decideNextStep = (services: Services, mode: ShoppingMode) =>
  decisions[mode](services, services.shoppingContextService.getIntentFromContext());
