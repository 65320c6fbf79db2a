/*
 * Defines the texts of the upsell page and the prescription dialog on top of the parent's, through
 * which names not listed here, such as `clientName`, are reached.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    backToCart: 'Back to Cart',
    continueCheckout: 'Continue Checkout',
    getMore: 'Get More',
    rxDialog: {
      addGroceries: 'Add Groceries to This Order',
      continueCheckout: 'No, Continue to Checkout',
      /** Small print. */
      legal: '',
      subtitle: 'Bring your grocery total to $35 and we’ll waive the $7.99 Rx delivery fee',
      title: 'Save time-and cash! Add groceries',
    },
    upsellTitle: 'NEED ANYTHING ELSE?',
  },
  parentTexts,
);
