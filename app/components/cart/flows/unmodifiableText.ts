import type { Id } from '../../../shared/records/common';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { texts as checkoutTexts } from '../../checkout/core/texts';
import { texts } from './texts';

/**
 * Returns the message for an order that can no longer be modified. Fetches the order, because its copy in the cart has
 * no reason.
 */
export async function getUnmodifiableText({ get }: Services, id: Id) {
  const order = await get(Orders)
    .fetch(id, true)
    .catch(() => undefined);
  return order?.status === 'cancelled' ? checkoutTexts.orderCancelled : texts.orderModifyUnavailable;
}
