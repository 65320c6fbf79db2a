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
  loyaltyJoinNow: 'Sign In / Sign Up',
  loyaltyOptInCta: 'Sign In / Sign Up',
  loyaltyOptInDescription:
    'To complete your checkout, sign up or sign in and enjoy Halcyon pricing on the items you and your family love most.',
  loyaltyOptInHeader: 'Save Big With Our Gather & Gain Program!',
  loyaltyPointsDisplayFormat: '$${(loyaltyPoints).toFixed(2)}',
  loyaltyPointsNoIncrement: 'You currently have ${points} points',
  loyaltyRedeem: 'Redeem ${points} points for ${earnings} off',
  loyaltyRedeemInfo: '100 points equals $1.00',
  loyaltySavings: 'Look what you save as an Halcyon! ${savings}',
  loyaltySubHeader: '',
  loyaltySubtitle: 'To checkout, sign up or sign in and enjoy Halcyon pricing on your online grocery orders.',
  manageRewards: 'Manage ${loyaltyCardName}',
  myPoints: 'My Points',
  openInWallet: 'Open in Wallet',
  pointsAbbreviation: 'Pt.',
  primary: 'Primary',
  printCard: '',
  redeemPoints: 'You need ${points} more points to redeem ${earnings}.',
  rewards: {
    gatherandgain: {
      altLabel: 'Gather & Gain Rewards',
      error:
        'Sorry, we couldn’t retrieve your balance. Please refresh the page to try again. Questions? Call us at 1-800-555-0100',
      label: 'Gather & Gain Rewards',
      primaryInfo:
        'Gather & Gain Rewards amounts are subject to change depending on your balance when your card is charged. Your redeemed Rewards will be reflected on your receipt. <br/><b><a href="https://www.dunmore.example/rewards" target="_blank" rel="noopener">Load your offers</a></b> or check your Rewards in progress.',
      secondaryInfo: '',
    },
  },
  transactionHistory: 'Transaction History',
  aria: {
    appStore: 'App Store',
    hideSection: 'Hide section',
    loyaltyOnboardingBannerAlt: 'Loyalty Onboarding Form Banner',
    playStore: 'Play Store',
  },
});
