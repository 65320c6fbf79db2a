/*
 * Defines the labels of the saved lists and passes the cart texts as their parent. `SavedLists`
 * also reads `acknowledge`, `confirm` and `aria.lineRemoved` from here, which this object doesn't
 * define, so they depend on that parent.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../cart/texts';

/**
 * `aria.addedToList` has no placeholder: `SavedLists.addItems` appends the name, so a list "Party"
 * gives "Added to list Party".
 */
export const texts = defineTexts(
  {
    addTo: 'Add to',
    createANewList: 'Create a new list',
    currentPrice: 'Current Price',
    deleteListConfirmation: 'Are you sure you want to delete this list?',
    details: 'Details',
    editName: 'Edit Name',
    enterNewListName: 'Enter New List Name',
    itemName: 'Item Name',
    loadingRemove: 'Removing...',
    removeFromList: 'Remove from List',
    removeUnavailableItems: 'Remove Unavailable Items',
    saved: 'Saved',
    savedItem: 'Item',
    saveForLater: 'Save for Later',
    saveForLaterListAdd: 'Create List',
    saveForLaterListCreateNew: 'Create New List',
    saveForLaterListDetails: 'List Details',
    saveForLaterListName: 'List Name',
    saveForLaterListsHaveNone: 'You have no Save for Later Lists',
    aria: {
      addedToList: 'Added to list',
      createList: 'Create list',
      deleteList: 'Delete list',
      listDetails: 'list details',
      saveItemForLater: 'Save item for later',
    },
  },
  parentTexts,
);
