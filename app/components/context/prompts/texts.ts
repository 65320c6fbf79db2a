/*
 * Defines the texts of the prompts on top of those of the parent folder.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The `${…}` placeholders stand in ordinary quotes, so JavaScript leaves them as they are. With
 * backticks they would be evaluated here, where no `context` or `term` exists.
 */
export const texts = defineTexts(
  {
    changeShoppingMethodToCatering: 'Switch to Catering',
    changeShoppingMethodToDelivery: 'Switch to Delivery',
    changeShoppingMethodToPickup: 'Switch to Pickup',
    fulfillmentNotAvailableDialog: {
      goBack: 'Back to Groceries',
      modalText:
        'Pick-up for Alcohol is currently not available for your location. Do you want to switch to Delivery mode instead?',
      switchContextButton: 'Switch to Delivery',
    },
    noItemsInContextBody: 'No products are available for ${context} orders. Click below to switch shopping method.',
    noItemsInContextHeader: 'Unavailable for ${context}: ${term}',
  },
  parentTexts,
);
