import type { Profile } from './profile';

/** The loyalty card collects points and stamps, goes into the phone's wallet, and shows what was bought with it. */
export const loyalty: Profile = {
  config: {
    disableAddToWallet: false,
    disableLoyaltyTransactionHistory: false,
    enableContinuityOffers: true,
    enablePromoCodes: { loyalty: true },
    hasLoyaltyIncrement: true,
    hasLoyaltyPoints: true,
    hasMultipleLoyaltyCards: true,
    lang: { loyaltyPointsDisplayFormat: '${loyaltyPoints} points' },
    loyalty: {
      disableAddCard: false,
      enableLoyaltyNumberEditing: true,
      enableLoyaltyOptIn: { loyaltyPage: true, sideCart: true },
      hideCardTitle: false,
      showLoyaltyRedeemMessage: true,
    },
    loyaltyPointsMultiplier: 1,
    loyaltyTransactionFields: [
      { label: 'Date', name: 'transaction_time', type: 'date' },
      { label: 'Location', name: 'location' },
      { label: 'Amount', name: 'amount' },
    ],
    showLoyaltyBalanceInCart: true,
  },
};
