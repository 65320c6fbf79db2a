/*
 * Defines the wording of the product details by handing its own strings to `defineTexts` together
 * with the texts of the parent folder. It holds data only, so wording can change freely, while a
 * key can't be renamed without its readers.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Placeholders such as `${amount}` stand in ordinary quotes, so JavaScript doesn't evaluate them.
 * Keep the quotes: in backticks, `amount` would be looked up here as a variable.
 */
export const texts = defineTexts(
  {
    crvTitle: 'CRV',
    addOnHasOptions: "Products with options can't be requested for an order that was placed already.",
    instructions: 'Instructions',
    noRelatedProducts: 'No related products found',
    nutritionDisclaimer: '',
    prepTime: 'Prep Time',
    prepTimeUnavailableTimeslotMessage:
      'You can still add this item to your cart. Please reserve a new time slot at checkout.',
    productDetailsDisclaimerText:
      'Product information or packaging displayed may not be current or complete. Always refer to the physical product for the most accurate information and warnings. For additional information, contact the retailer or manufacturer. *Actual weight may vary based on seasonality and other factors. Estimated price is approximate and provided only for reference.',
    regularPrice: 'regular price',
    relatedOffers: 'Related Offers',
    relatedProducts: 'May We Suggest',
    retailerReferenceCode: 'Retailer Reference Code:',
    scanMoreItems: 'Scan More Items',
    servingPerContainer: 'Servings Per Container ${amount}',
    servingSize: 'Serving Size ${amount}',
    showLess: 'Show Less',
    unavailableWithYourTimeslot: 'Unavailable With Your Time Slot',
  },
  parentTexts,
);
