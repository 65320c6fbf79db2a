/**
 * Holds cart wording as plain objects, without `defineTexts` or any import. `${names}` stands in
 * ordinary quotes, so it stays literal until other code replaces it.
 */
export const firstCartTexts = {
  added: 'Added',
  cart: 'Cart',
  currentlyUnavailable: 'Currently Unavailable',
  ebt: {
    EBT: 'EBT',
    EBTSNAP: 'EBT SNAP',
  },
  max: 'max',
  prescription: 'Prescription',
  refusedChanges: "We couldn't save your changes to: ${names}",
  selectWeight: 'Select A Weight',
  tryAgainPolite: 'Please try again',
};

/** What screen readers say. */
export const firstCartAria = {
  addItem: 'Add item',
  removeItem: 'Remove item',
  updateWeight: 'Update weight',
};
