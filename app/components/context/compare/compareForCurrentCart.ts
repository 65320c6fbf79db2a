import type { Services } from '../../../shell/services';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import type { CartCompareType } from '../model/shoppingModes';
import type { CartCompareParams } from './compareCartService';

/** Compares for the cart that shows. Nothing comes back either when another one has come in its place. */
export async function compareForCurrentCart(services: Services, changeType: CartCompareType, params: CartCompareParams) {
  const [comparison, isSame] = await Promise.all([
    services.compareCartService.compareCart(true, changeType, params),
    verifyEditedOrder(services),
  ]);
  return isSame ? comparison : undefined;
}
