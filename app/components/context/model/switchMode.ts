import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { verifyEditedOrder } from './verifyEditedOrder';

/** Changes the way of shopping. A change that can't be made is told, undone and answered with false. */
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
    auth.updateUser({ context });
    errorInspector.showError(failure);
    return false;
  }
}

/**
 * The shop for catering has times of its own: who has gone there or come back gives up the one that he holds. So does who has
 * a placed order fetched or brought elsewhere.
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
