import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { switchMode } from '../model/switchMode';

/**
 * Switches the mode and then opens the store selection, because the mode may not be available at the current store.
 * Resolves to false if the mode was not changed.
 */
export async function switchModeAndStore(services: Services, mode: ShoppingMode): Promise<boolean> {
  if (!(await switchMode(services, mode))) return false;
  await services.shoppingSelectorService.open('storeSelector').catch(() => {});
  return true;
}
