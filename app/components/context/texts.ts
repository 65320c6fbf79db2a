/*
 * Defines wording for cart comparison, timeslots and prescriptions, and hands it to `defineTexts`
 * together with the shell's texts; the texts of the stores folder build on the result. In the `rx`
 * group the button keys need care: those ending in `Cancel` label the choice that goes ahead with
 * the change, while those ending in `Confirm` label the choice that keeps the current location or
 * delivery. Swapping them would reverse what the buttons tell the shopper.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    cartCompare: 'Cart Compare',
    enter: 'Enter',
    on: 'On',
    rx: {
      cantChangeLocationCancel: 'Continue with New Location',
      cantChangeLocationConfirm: 'Stay in current location',
      cantChangeLocationHeader: 'Pharmacy delivery is not available',
      cantChangeLocationText1:
        'You have prescriptions in your cart that are not deliverable to your selected location.',
      cantChangeLocationText2:
        'If you would like to change locations your prescription will be removed from your cart. You will need to add your prescription again by using the link in your SMS message from Generic Rx.',
      cantChangePickupCancel: 'Continue to Pickup',
      cantChangePickupConfirm: 'Stay in Delivery',
      cantChangePickupHeader: 'Pharmacy orders are not available for pickup',
      cantChangePickupText1: 'You have prescriptions in your cart that are not available for pickup.',
      cantChangePickupText2:
        'If you would like to change to pickup your prescription will be removed from your cart. You will need to add your prescription again by using the link in your SMS message from Generic Rx.',
      timeslotWarning: 'Recipient must have an ID and be 18+ to accept prescriptions',
    },
    selectTimePreviewTitle:
      'You can select desired time slot during checkout. Time slots are limited due to weather, demand or item availability',
    timeslot: 'Time Slot',
    to: 'to',
  },
  parentTexts,
);
