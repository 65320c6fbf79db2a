/*
 * Holds the wording of the side cart and layers it over the texts of the parent folder through
 * `defineTexts`. Keys used beside this file but not listed here, such as `sortBy` or
 * `cartMinimum`, come from `parentTexts`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Placeholders like `${changes}` stand in plain quotes, so they stay literal until a caller fills
 * them; `describeChanges` replaces that exact string.
 */
export const texts = defineTexts(
  {
    cartActions: 'Cart Actions',
    checkoutLink: 'Go to Checkout (${subtotal})',
    deleteCheckedItems: 'Delete Checked Items',
    editNote: 'Edit Note',
    empty: 'Empty',
    list: 'List',
    notesOnSubstitution: 'Notes & Substitutions',
    offersApplicableTo: 'Offers Applicable to Your ${option}',
    orderLeftCart:
      'This is your own cart again, because your order is no longer being changed. Please look at it before the checkout.',
    placeChanged: 'Please look at your cart again, because ${changes} changed meanwhile.',
    reviewSideCart: 'Re-view side cart section',
    /** Overrides the title of the side cart. */
    sideCartTitleLabel: '',
    skipSideCart: 'Skip side cart section',
    uncheckAllItems: 'Uncheck All Items',
    aria: {
      cartActions: 'cart actions',
      closeCart: 'Close Cart',
      moreCartOptions: 'More cart options',
      reviewSideCart: 'Review side cart items?',
      skipSideCart: 'Skip reviewing side cart items?',
      viewProductDetails: 'View product details',
    },
  },
  parentTexts,
);
