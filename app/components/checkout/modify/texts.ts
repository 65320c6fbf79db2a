import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/** Texts for order edit mode. */
export const texts = defineTexts(
  {
    modifyingOrderInstructions: 'Complete checkout to update your order',
    modifyingOrderNumber: 'Modifying Order #${orderId}',
  },
  parentTexts,
);
