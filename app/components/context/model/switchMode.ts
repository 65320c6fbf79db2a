import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { verifyEditedOrder } from './verifyEditedOrder';

/** Saves the shopping mode. After a failure it shows the error, restores the context and resolves to false. */
export async function switchMode(services: Services, mode: ShoppingMode): Promise<boolean> {
  const { auth, errorInspector, rootScope } = services;
  const context = auth.getContext();
  const before = auth.getCurrentShoppingMode();
  const isOrderMoved = rootScope.modifyingOrder && before !== mode;
  if (!(await verifyEditedOrder(services))) return false;
  try {
    await auth.setIntent(mode);
    releaseOutdatedTimeslot(services, before, isOrderMoved);
    return true;
  } catch (failure) {
    auth.updateLocalUser({ context });
    if (await errorInspector.askToRetry(failure)) return switchMode(services, mode);
    errorInspector.showError(failure);
    return false;
  }
}

/**
 * Releases the reserved timeslot if it can't be used any more: after a switch to or from the catering shop, which has
 * its own timeslots, or if an edited order is moved to another store, address or mode.
 */
export function releaseOutdatedTimeslot(
  { auth, config, reservationService }: Services,
  before?: ShoppingMode,
  isOrderMoved = false,
) {
  const currentMode = auth.getCurrentShoppingMode();
  const hasChangedShop = config.eComLight.enabled && (before === 'catering') !== (currentMode === 'catering');
  const source = currentMode === 'catering' ? 'tl_timeslot' : 'internal';
  if (isOrderMoved || (hasChangedShop && reservationService.reservation?.timeslot.source === source))
    void reservationService.deleteReservation();
}
