/*
 * Supplies the wording for the notes, savings, substitution and checkout controls of the cart
 * page, and hands the parent folder's texts to `defineTexts` as the second argument.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    addOrderNote: 'Add order note...',
    addOrderNoteLabel: 'Add order note',
    allow: 'Allow?',
    areYouForgettingSomething: 'Are You Forgetting Something?',
    changeShoppingMode: 'Change shopping mode',
    editNotes: 'Edit Notes',
    estimatedSubTotal: 'Est. Sub Total',
    goToCheckout: 'Checkout',
    reserve: 'Reserve',
    savings: 'Savings',
    substitutionForAnItem: 'Allow a substitution for',
  },
  parentTexts,
);
