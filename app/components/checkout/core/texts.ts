/*
 * Adds the wording of the checkout core to the parent texts, so that importers such as
 * `verifyOrder` read own entries and inherited ones like `orderUnsent` from one object.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    checkoutProgress: {
      confirmation: 'Order Complete',
      manualUpsell: 'Get More',
      payment: 'Pay',
      reservation: 'Schedule',
      reviewCart: 'Review Cart',
      steps: {
        complete: 'Complete',
        incomplete: 'Incomplete',
        inProgress: 'In Progress',
      },
    },
    expandSection: 'Expand Section',
    invalidBillingAddress: 'Please enter a valid billing address.',
    orderCancelled: 'Your order was cancelled',
  },
  parentTexts,
);
