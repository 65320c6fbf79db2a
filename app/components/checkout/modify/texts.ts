import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/** Texts for order edit mode. */
export const texts = defineTexts(
  {
    addingItemsElsewhere: 'Another device or page is adding items',
    modifyingOrderInstructions: 'Complete checkout to update your order',
    modifyingOrderNumber: 'Modifying Order #${orderId}',
    ownCartReturns: 'Your own cart comes back after that',
  },
  parentTexts,
);
