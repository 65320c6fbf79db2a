import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { texts as checkout } from '../../checkout/core/texts';
import { texts } from './texts';

/** What a shopper reads about an order that can't be changed any more. In the cart it doesn't say why. */
export async function getUnmodifiableText({ get }: Services, id: Id) {
  const order = await get(Orders)
    .fetch(id, true)
    .catch(() => undefined);
  return order?.status === 'cancelled' ? checkout.orderCancelled : texts.orderModifyUnavailable;
}
