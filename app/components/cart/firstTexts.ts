export const firstCartTexts = {
  added: 'Added',
  addtoCartButtonAdded: 'Added',
  addToOrderButtonLabel: 'Add to Order',
  cart: 'Cart',
  currentlyUnavailable: 'Currently Unavailable',
  customize: 'Customize',
  ebt: {
    EBT: 'EBT',
    EBTSNAP: 'EBT SNAP',
  },
  itemsAlreadyAdded: "${quantity} ${quantity > 1 ? 'items' : 'item'} already added.",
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
