/*
 * Holds the wording of the credits and subscription pages. Other texts that these pages read here,
 * such as `notes` and `availableCredits`, have to come through `parentTexts`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `noSubscription` contains a line break tag, so it must be rendered with `Markup`; as plain text
 * the tag would show.
 */
export const texts = defineTexts(
  {
    balance: 'Balance',
    dateAwarded: 'Date Awarded',
    dateExpiration: 'ExpirationDate',
    noAvailableCredits:
      'Please note: your credits are no longer visible on this page. They are applied as a coupon at checkout.',
    noAvailableCreditsInYourAccount: 'Sorry, you currently do not have any credits in your account.',
    noSubscription:
      'You are currently not signed up for the monthly or annual subscription.<br />Add one of these options during the checkout process on your next order.',
    subscriptionType: 'Subscription Type',
  },
  parentTexts,
);
