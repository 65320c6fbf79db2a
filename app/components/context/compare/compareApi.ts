import type { Services } from '../../../shell/services';
import type { CartCompareType } from '../model/shoppingModes';
import type { CartCompareParams } from './compareCartService';
import type { CartCompareReply } from './comparison';

/** What the change would do to the cart, or to the list for the store. */
export const compare = (
  { http }: Services,
  isList: boolean,
  changeType: CartCompareType,
  body: CartCompareParams,
  quiet = false,
) =>
  http.request<CartCompareReply>('POST', [...(isList ? ['user_lists', 'default'] : ['cart']), 'compare', changeType], {
    body,
    quiet,
  });
