import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    addOrderNote: 'Add order note...',
    addOrderNoteLabel: 'Add order note',
    allow: 'Allow?',
    areYouForgettingSomething: 'Are You Forgetting Something?',
    changeShoppingMode: 'Change shopping mode',
    editNotes: 'Edit Notes',
    estimatedSubTotal: 'Est. Sub Total',
    goToCheckout: 'Checkout',
    promoCodeApplied: 'Promo Codes Applied',
    reserve: 'Reserve',
    savings: 'Savings',
    substitutionForAnItem: 'Allow a substitution for',
  },
  above,
);
