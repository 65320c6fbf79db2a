/*
 * Texts for the loyalty pages, with the shell's texts passed along as the parent set; the
 * transaction texts name this object as their own parent.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    getStarted: 'Get Started',
    loyaltyInfo:
      'It’s easy and FREE to participate in Gather & Gain Rewards! The more you shop, the more you earn. It’s that simple! <a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Load Your Offers</a>',
    transactionHistory: 'Transaction History',
  },
  parentTexts,
);
