/*
 * Holds the wording of the card form page; `title` is also the title of its route.
 */
import { defineTexts } from '../../../shell/defineTexts';

/**
 * The placeholders stand in plain quotes because `templateAsString` fills them at render time.
 * Their names must match the keys passed there.
 */
export const texts = defineTexts({
  tlExpress: {
    postCheckoutPage: {
      cancelLink: 'Cancel ${express} & Charge ${orderFee} for Delivery',
      formSubtitle: 'Why I need to provide payments now?',
      formTitle: 'Confirm payment',
      popover:
        'This card will be charged for your ${express} membership. You can change your payment information in your account profile.',
      subtitle: 'Please confirm your credit card for Free Delivery',
      title: 'Your order has been placed!',
      warning: "If you skip this step you won't be signed up for ${express}",
    },
  },
});
