/*
 * Declares the wording of the cart and hands it to `defineTexts` together with the texts of the
 * parent folder. Entries such as `reducedAmount` contain `${...}` inside ordinary quotes, so
 * JavaScript leaves the placeholders untouched; whoever shows them has to fill in values under
 * exactly these names.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    aisle: 'Aisle',
    cartReplaced: 'Please look at your cart again, because the items changed meanwhile.',
    checkoutSubmitInCatering: 'Place Order to Reserve',
    currentlyUnavailable: 'Currently Unavailable',
    department: 'Department',
    notAdded: "We couldn't add: ${names}",
    pickupInstore: 'Pickup In-Store',
    pickupInStoreCatering: 'Catering In-Store',
    prescription: 'Prescription',
    productMissingInformationAlertMessage: 'This product needs more information before we can add it to your cart/list',
    reducedAmount: 'You can order ${amount} of ${name} at most.',
    refusedChanges: "We couldn't save your changes to: ${names}",
    removeAllItemsConfirmation: 'Are you sure you want to remove all items?',
    removeCheckedItemsConfirmation: 'Are you sure you want to remove checked items?',
    updateOrder: 'Update Order',
  },
  parentTexts,
);
