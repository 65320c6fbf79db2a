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
    confirmationFollows: 'Your confirmation follows. On a slow connection this takes a little longer.',
    expandSection: 'Expand Section',
    and: 'and',
    invalidBillingAddress: 'Please enter a valid billing address.',
    orderCancelled: 'Your order was cancelled',
    orderChanged:
      'Nothing has been ordered yet, because ${changes} changed meanwhile. Please look at your order again.',
    orderChangeEnded:
      "Your order hasn't been updated, because its change has ended on another device or page, or has begun anew there.",
    orderFacts: {
      address: 'the delivery address',
      items: 'the items',
      note: 'the delivery instructions',
      order: 'your cart',
      store: 'the store',
      time: 'the time',
      total: 'the total',
      way: 'the way you get your groceries',
    },
    otherOrderChanging:
      "This cart can't be ordered now, because one of your orders is being changed on another device or page.",
    orderUnanswered: "The shop hasn't confirmed your order, and your cart is as it was. Please try again.",
    orderUnsent: 'The connection was lost before your order was sent. Please try again.',
    orderUnknown:
      "The connection was lost, and we don't know yet whether your order was placed. We look again as soon as the connection is back.",
    placingOrder: 'Placing your order...',
    updatingOrder: 'Updating your order...',
  },
  parentTexts,
);
