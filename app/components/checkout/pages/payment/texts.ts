/*
 * Defines the strings of the payment page on top of those of the payment step, which supply texts
 * such as `remove` that aren't listed here.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../../steps/payment/texts';

/**
 * `${endDate}` stands in a plain string on purpose: `PickupFee` fills it in when it renders.
 */
export const texts = defineTexts(
  {
    giftCardAmount: 'Amount',
    giftCardNumber: 'Gift Card Number',
    pay: 'Pay',
    subscribe: 'Subscribe',
    subscribedTo: 'You are subscribing to',
    subscriptionExpiry: 'Expires in ${endDate} days',
    subscriptionFeesAdded: 'The subscription is added to your order.',
    subscriptionPrompt: 'Subscribe, and pay no pickup fees:',
    subscriptions: 'Subscriptions',
  },
  parentTexts,
);
