import type { Services } from '../../../shell/services';
import type { CartCompareType } from '../model/shoppingModes';
import type { CartCompareParams } from './compareCartService';
import type { CartCompareReply } from './comparison';

/** Fetches the effects of a change on the cart or, for in-store shopping, on the default list. */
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
    isRepeatable: true,
    waitsForRetry: !quiet,
  });
