import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  addToWallet: 'Add to Wallet',
  alreadyHaveAnAccount: 'Already have an account?',
  beAssignedDigitalCard: 'Be assigned a digital card',
  continuityOffersMenu: {
    all: 'All (${offersLength})',
    complete: 'Completed (${offersLength})',
    inactive: 'Not Started (${offersLength})',
    inProgress: 'In Progress (${offersLength})',
  },
  link: 'Link',
  linkAdditional: 'Link An Additional',
  linked: 'Linked',
  loyaltyCardAddedSuccess: 'Card added successfully!',
  loyaltyCardId: 'Number',
  loyaltyCardInfo:
    '<h3>Have you loaded your offers for this month? <b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Check your Rewards in  progress.</a></b></h3> If you’re not seeing your Rewards, please call customer service.',
  loyaltyCardType: 'Type',
  loyaltyCardUpdateSuccess: 'Card updated successfully!',
  loyaltyExpiryDate: 'Expires',
  loyaltyExtended: {
    rewardsBalance: 'Rewards Balance',
    rewardsFooter:
      'Rewards offers must be earned within the same calendar month and expire at the end of the following month. <b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Learn More</a></b>',
  },
  loyaltyPointsNoIncrement: 'You currently have ${points} points',
  loyaltyRedeem: 'Redeem ${points} points for ${earnings} off',
  loyaltyRedeemInfo: '100 points equals $1.00',
  loyaltySubHeader: '',
  manageRewards: 'Manage ${loyaltyCardName}',
  myPoints: 'My Points',
  openInWallet: 'Open in Wallet',
  pointsAbbreviation: 'Pt.',
  primary: 'Primary',
  printCard: '',
  redeemPoints: 'You need ${points} more points to redeem ${earnings}.',
  transactionHistory: 'Transaction History',
  aria: {
    appStore: 'App Store',
    hideSection: 'Hide section',
    loyaltyOnboardingBannerAlt: 'Loyalty Onboarding Form Banner',
    playStore: 'Play Store',
  },
});
