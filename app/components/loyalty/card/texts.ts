/*
 * Texts of the loyalty card, handed to `defineTexts` together with the texts of the parent folder.
 * Some are plain text, whereas `loyaltyCardInfo` and `rewardsFooter` contain HTML and have to be
 * rendered as markup for their links to work.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Single quotes keep `${points}` and `${earnings}` literal, as placeholders; in backticks,
 * JavaScript would look for variables of these names on load.
 */
export const texts = defineTexts(
  {
    addToWallet: 'Add to Wallet',
    loyaltyCardInfo:
      '<h2>Have you loaded your offers for this month? <b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Check your Rewards in  progress.</a></b></h2> If you’re not seeing your Rewards, please call 1-800-555-0100.',
    loyaltyCardNumber: '${cardNumber}',
    loyaltyExpiryDate: 'Expires',
    loyaltyExtended: {
      rewardsBalance: 'Rewards Balance',
      rewardsFooter:
        'Rewards offers must be earned within the same calendar month and expire at the end of the following month. <b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Learn More</a></b>',
    },
    loyaltyPointsNoIncrement: 'You currently have ${points} points',
    loyaltyRedeem: 'Redeem ${points} points for ${earnings} off',
    loyaltyRedeemInfo: '100 points equals $1.00',
    myPoints: 'My Points',
    openInWallet: 'Open in Wallet',
    pointsAbbreviation: 'Pt.',
    printCard: '',
    redeemPoints: 'You need ${points} more points to redeem ${earnings}.',
    aria: { barcode: 'Barcode', cardImage: 'Card Image', printCard: 'Print' },
  },
  parentTexts,
);
