import { wording } from '../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  goBack: 'Go Back',
  type: 'Type',
  trellisco: {
    deliveryByTrellisco: 'Delivery By Trellisco',
    linkExistingTrelliscoAccount: 'Link your existing Trellisco Account',
    linkExistingTrelliscoAccountInstructions:
      'Looks like you already have an Trellisco Account or may have recently made a change to your account. To get delivery from ${retailer} we’ll send a code to ${emailAddress}. Simply enter that code on the next screen.',
  },
  aria: {
    deliveryTimeReserveATimeslot: 'Delivery Time. Reserve a Time Slot',
    secondAddress: 'Second address',
    switchDelivery: 'Switch to delivery',
    switchInstoreList: 'Switch to in-store list',
    switchPickup: 'Switch to in-store pickup',
  },
});
