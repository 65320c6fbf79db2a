/*
 * Holds the wording of the cart controls and passes the texts of the parent folder along, which
 * supply labels such as `addToCartButtonLabel`. The placeholders are in ordinary quotes, so they
 * stay plain text until a template function fills them in.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Placeholder names must match the values passed in: `announce` provides `name` and `quantity`.
 * `itemsAlreadyAdded` contains a condition: 1 gives "1 item", 2 gives "2 items".
 */
export const texts = defineTexts(
  {
    addANote: 'Add a note',
    addtoCartButtonAdded: 'Added',
    charactersRemaining: 'characters remaining',
    customize: 'Customize',
    itemsAlreadyAdded: "${quantity} ${quantity > 1 ? 'items' : 'item'} already added.",
    max: 'max',
    removeNote: 'Remove Note',
    saveNote: 'Save Note',
    selectWeight: 'Select A Weight',
    aria: {
      addItem: 'Add item',
      addNoteTo: 'Add a note to ${item}',
      editItemNote: 'Edit item note',
      itemAdded: '${name} was added to your shopping cart, you have ${quantity} in your cart',
      itemAddedToList: '${name} was added to your list, quantity ${quantity}',
      itemAddedToOrder: '${name} was added to your order, quantity ${quantity}',
      itemQuantity: 'Item quantity',
      itemRemoved: '${name} was removed from your shopping cart, you have ${quantity} remaining in your cart',
      itemRemovedFromList: '${name} was removed from your list, quantity ${quantity}',
      itemRemovedFromOrder: '${name} was removed from your order, quantity ${quantity}',
      quantityNow: 'Quantity of ${name} is now ${quantity}',
      removeItem: 'Remove item',
      updateWeight: 'Update weight',
    },
  },
  parentTexts,
);
