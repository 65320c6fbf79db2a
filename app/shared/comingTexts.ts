import { wording } from '../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  goBack: 'Go Back',
  type: 'Type',
  aria: {
    deliveryTimeReserveATimeslot: 'Delivery Time. Reserve a Time Slot',
    secondAddress: 'Second address',
    switchDelivery: 'Switch to delivery',
    switchInstoreList: 'Switch to in-store list',
    switchPickup: 'Switch to in-store pickup',
  },
});
