import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  allProductsRated: 'You have rated all available products.',
  enterCode: 'Enter a subscription code',
  inStore: 'in-store',
  noPriceAlerts: 'You currently have no products for price alerts.',
  noProductsToRate: 'You currently have no products to rate',
  paymentInformationNotUpdated: 'Payment information was not updated',
  paymentInformationUpdated: 'Payment information has been updated',
  pointsAdded: '${points} ${pluralizedPoint} added to your card ${total} ${pluralizedPointTotal}.',
  prev: 'Prev',
  priceAlertsMessage:
    'Keep up to date with all the latest product deals and information with price alerts. You can always check, manage, change or remove products from your Price Alerts list.',
  ratingsRemaining: 'You have ${remaining} more ${pluralizedItem} to rate.',
  subscriptionPlural: 'Subscriptions',
  toggleAllNotifications: 'Subscribe to All ${name} Notifications',
  totalPointsAwarded: 'A total of ${total} ${pluralizedPoint} was added to your ${loyaltyCard}.',
  aria: {
    togglePriceAlert: 'Toggle Price Alert',
  },
});
