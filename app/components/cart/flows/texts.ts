/*
 * Defines the wording shown while a placed order takes the place of the regular cart, with the
 * parent folder's texts passed along.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `cartOrdered` tells the shopper that new goods go into the next cart, `comesLater` that they
 * wait until the order's edit is done.
 */
export const texts = defineTexts(
  {
    cancelAndBackToCart: 'Cancel & Back to Cart',
    cartOrdered: 'Your cart has been ordered on another device or page. What you choose now comes into your next cart.',
    comesLater:
      'One of your orders is being changed on another device or page. What you have just chosen comes into your own cart once that is done.',
    modifyCartAlert:
      'Are you sure? Your existing cart will be replaced and your card will be charged again with the new total of your modified order. Your previous charge will be refunded within 3 business days.',
    orderModifyUnavailable:
      'There has been an update on your order progress and it can no longer be modified online. You can contact your shopper to make changes.',
    removeAndContinue: 'Remove & Continue',
  },
  parentTexts,
);
