/*
 * Holds the wording for comparing a cart before a change of store or mode, and for moving products
 * between the cart and a list. The notices tell apart items that change, items that can't be
 * bought and offers that end. The transfer texts come in variants for some, all or none of the
 * products being available, and for carts with custom items.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * The `${...}` parts stand in ordinary quotes, so they stay literal text here and need the named
 * values when the text is shown. Backticks would evaluate them on loading, where no such variables
 * exist. Some contain a condition for the plural: with `numTransferable` 1 the question ends in
 * "transfer it to your", with 3 in "transfer them to your". Keep the names in line with the values
 * that callers pass.
 */
export const texts = defineTexts(
  {
    compareCartNoticeChanges: 'The price or availability of the following items will change.',
    compareCartNoticeOffers: 'The following offers will no longer be available.',
    compareCartNoticeProducts: 'The following items are not on sale and/or are out of stock.',
    compareCartNoticeProductsAndOffers:
      'The following items are not on sale and/or are out of stock. The following offers will also no longer be available.',
    continueAnyway: 'Continue Anyway',
    pricingChange: 'Pricing Change',
    transferBetweenCartAndList: {
      messageTransferAvailable: {
        allMsg:
          "The ${numTotal} ${numTotal === 1 ? 'product' : 'products'} in your ${initialCartOrList} ${numTotal === 1 ? 'is' : 'are'} available in ${updatedContextTitle}.",
        question: "Would you like to transfer ${numTransferable === 1 ? 'it' : 'them'} to your ${updatedCartOrList}?",
        remainingProducts: 'The remaining products will remain in your ${initialCartOrList}.',
        remainingProductsWithCustom:
          'The remaining products (including your ${numCustom} custom items) will remain in your ${initialCartOrList}.',
        someMsg:
          "${numTransferable} of the ${numTotal} products in your ${initialCartOrList} ${numTransferable === 1 ? 'is' : 'are'} available in ${updatedContextTitle}.",
      },
      messageTransferUnavailable: {
        msg: 'You are about to proceed to ${updatedContextTitle} context.',
        remainingProducts:
          "The ${numTotal} ${numTotal === 1 ? 'product' : 'products'} in your ${initialCartOrList} will remain there if you wish to access ${numTotal === 1 ? 'it' : 'them'} again.",
        remainingProductsWithCustom:
          'The ${numTotal} products in your ${initialCartOrList} (including your ${numCustom} custom items) will remain there if you wish to access them again.',
      },
      titleTransferAvailable:
        "Transfer ${numTransferable} ${numTransferable === 1 ? 'product' : 'products'} from your ${initialCartOrList}?",
      titleTransferUnavailable: 'Now leaving ${initialContextTitle} context',
      yesContinue: 'Yes, Continue to ${updatedContextTitle}',
      yesTransferItems: "Yes, Transfer ${numTransferable} ${numTransferable === 1 ? 'Product' : 'Products'}",
    },
    was: 'Was',
  },
  parentTexts,
);
