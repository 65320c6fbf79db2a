import type { Services } from '../../../shell/services';
import type { CartCompareType } from '../model/shoppingModes';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import type { CartCompareParams } from './compareCartService';

/** Like `compareCart`, but also resolves to `undefined` if another device has started or ended an order edit. */
export async function compareForCurrentCart(
  services: Services,
  changeType: CartCompareType,
  params: CartCompareParams,
) {
  const [comparison, isSame] = await Promise.all([
    services.compareCartService.compareCart(changeType, params),
    verifyEditedOrder(services),
  ]);
  return isSame ? comparison : undefined;
}
