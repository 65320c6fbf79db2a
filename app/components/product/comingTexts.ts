import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  addPriceAlert: 'Add Price Alert',
  addXItem: 'Add ${itemCount} Item',
  addXItems: 'Add ${itemCount} Items',
  removePriceAlert: 'Remove Price Alert',
  saveForLaterListAdd: 'Create List',
  saveForLaterListCreateNew: 'Create New List',
  termsAndConditions: 'Terms & Conditions',
  aria: {
    goToList: 'Go to list',
  },
});
