import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  welcome: 'Welcome',
  addItemsToOrder: 'Add Items To Order',
  discardChanges: 'Discard Changes',
  modifyingOrderInstructions: 'Complete checkout to update your order',
  modifyingOrderNumber: 'Modifying Order #${orderId}',
  orderCantBeModified: 'Your order can no longer be modified.',
  aria: {
    subscriptions: 'Subscriptions',
    carouselInstructionsHeroBanner:
      'This is a carousel with ${count} slides. Activate them by selecting the slide dots below.',
    goToAppStore: 'Go to App Store',
  },
});
