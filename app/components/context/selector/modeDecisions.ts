import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import type { SelectorStage, SelectorTransition } from './stages';

/** Next step of the selector: a stage, "close" or a page. */
export interface StageDecision {
  transition: SelectorTransition;
  destination: SelectorStage | 'close' | PageState;
}
type PageState = `main.${string}`;

export const isState = (destination: string): destination is PageState => destination.includes('.');

const TO_STORES: StageDecision = { transition: 'shoppingSelector', destination: 'storeSelector' };
const compareThen = (destination: StageDecision['destination']): StageDecision => ({
  transition: 'cartCompare',
  destination,
});

const decisions: Record<ShoppingMode, (services: Services, current?: ShoppingMode) => StageDecision> = {
  pickup(services, current) {
    const store = services.auth.user?.store;
    const keepsStore = store?.show_pickup && services.config.shoppingContextProcess.pickup?.hideStoreSelector;
    const comesFromOtherCart = (current === 'instore' || current === 'catering') && store?.has_pickup;
    if (!keepsStore && !comesFromOtherCart) return TO_STORES;
    return compareThen(services.timeslotService.isSkipped('pickup') ? 'close' : 'timeslot');
  },
  delivery(services) {
    const keepsAddress = services.config.shoppingContextProcess.delivery?.hideStoreSelector;
    if (!keepsAddress || !services.auth.getContext().deliveryPostalCode) return TO_STORES;
    return compareThen(services.timeslotService.isSkipped('delivery') ? 'close' : 'timeslot');
  },
  instore({ auth, router }, current) {
    if (current === 'instore') return TO_STORES;
    return compareThen(auth.user?.store && isInCheckout(router) ? 'main.home' : 'close');
  },
  catering({ auth }) {
    const isNew = auth.user?.store?.has_catering && auth.getContext().shopping_mode !== 'catering';
    return isNew ? compareThen('close') : TO_STORES;
  },
};

const isInCheckout = ({ globals }: Services['router']) => Boolean(globals.$current.includes['main.checkout']);

/** Returns the next step after the selection of a shopping mode. */
export const decideNextStep = (services: Services, mode: ShoppingMode) =>
  decisions[mode](services, services.shoppingContextService.getIntentFromContext());
