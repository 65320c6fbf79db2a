import type { Profile } from './profile';

/** All features of the loyalty card: points, stamp cards, mobile wallet and transaction history. */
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
