import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../product/texts';

/** Texts about the loyalty program on other pages. */
export const texts = defineTexts(
  {
    loyaltyCartMessage:
      '*Your redeemed Rewards will be reflected on your receipt.<br/>Check your up-to-date <a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Rewards balance</a>',
    loyaltyCartTitle: '*Gather & Gain Rewards',
    loyaltyJoinNow: 'Sign In / Sign Up',
    loyaltyOptInCta: 'Sign In / Sign Up',
    loyaltyOptInDescription:
      'To complete your checkout, sign up or sign in and enjoy Halcyon pricing on the items you and your family love most.',
    loyaltyOptInHeader: 'Save Big With Our Gather & Gain Program!',
    loyaltyPointsDisplayFormat: '$${(loyaltyPoints).toFixed(2)}',
    loyaltySavings: 'Look what you save as an Halcyon! ${savings}',
    loyaltySubtitle: 'To checkout, sign up or sign in and enjoy Halcyon pricing on your online grocery orders.',
  },
  parentTexts,
);
