import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

/** While a placed order is being changed. */
export const texts = wording(
  {
    modifyingOrderInstructions: 'Complete checkout to update your order',
    modifyingOrderNumber: 'Modifying Order #${orderId}',
  },
  above,
);
