import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/** While a placed order is being changed. */
export const texts = defineTexts(
  {
    modifyingOrderInstructions: 'Complete checkout to update your order',
    modifyingOrderNumber: 'Modifying Order #${orderId}',
  },
  parentTexts,
);
