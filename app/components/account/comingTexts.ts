import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  allProductsRated: 'You have rated all available products.',
  cancelOrderModal: {
    cancelOrderNo: "No, Don't Cancel",
    cancelOrderYes: 'Yes, Cancel My Order',
    cancelQuestion: 'Are you sure you want to cancel your order?',
    modifyOrder: 'Modify Order',
    pleaseDontCancel: 'You can add new items or change time slots anytime before your shopper starts to shop the order',
  },
  enterCode: 'Enter a subscription code',
  inStore: 'in-store',
  newItemsAppended: 'New items have been appended to the below list',
  noPriceAlerts: 'You currently have no products for price alerts.',
  noProductsToRate: 'You currently have no products to rate',
  orderAddOn: {
    addOnRequest: 'Add On Request',
    backToOrder: 'Back to Order',
    confirmHeadline: 'Confirm your add on request',
    confirmRequest: 'Confirm Request',
    errorMessage: 'Add on request failed.',
    searchDisclaimer:
      'Search for an item to add to your order. The request is not guaranteed and the final price will be reflected in your final invoice.',
    searchHeadline: 'Request add on for ',
    successMessage: 'Add on request confirmed.',
  },
  orderCancellationConfirmation: 'Are you sure you want to cancel this order?',
  orderEditItemsFor: 'Edit Items For',
  orderModificationTooLate: 'There has been an update on your order status and it can no longer be modified online.',
  orderModifiedSuccess: 'Your order has been modified',
  orderModItemsUnavailableWarning: 'The following item(s) are not available and may be removed:',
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
