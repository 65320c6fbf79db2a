import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  addedCount: '${count} Added',
  addedTo: 'added to',
  addTo: 'Add to',
  cancelAndBackToCart: 'Cancel & Back to Cart',
  cartCompare: 'Cart Compare',
  createANewList: 'Create a new list',
  enterNewListName: 'Enter New List Name',
  removeAndContinue: 'Remove & Continue',
  saved: 'Saved',
  saveForLater: 'Save for Later',
  aria: {
    addedToList: 'Added to list',
    createList: 'Create list',
    saveItemForLater: 'Save item for later',
  },
});
