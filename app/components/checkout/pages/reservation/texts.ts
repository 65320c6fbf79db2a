/*
 * Defines the wording of the reservation steps on top of the texts of the checkout steps, which
 * are passed as parent. Components here read both sets through one object; `continue` and `yes`,
 * for example, come from the parent.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../../steps/texts';

/**
 * Placeholders such as `${minutes}` stand in ordinary quotes, so JavaScript leaves them as they
 * are and they are filled in later. Keep their names when rewording, because the values are
 * matched by name.
 */
export const texts = defineTexts(
  {
    /** HTML, shown below the address and the store. */
    changeDeliveryAddressWarning: 'Another address can change prices, and what you can order.',
    changeStoreWarning: 'Another store can have other prices, and other goods.',
    company: 'Company',
    completeContact: 'Please complete your contact information.',
    deliveryMismatchedPostalCodes: 'Please confirm your delivery address:',
    fillRequiredFieldsInAddress: 'Please fill out all required fields in the address',
    markAsPreferred: 'Mark as preferred',
    modifyYourTimeslot: 'Modify your time slot',
    pickupAtStore: 'Pickup At Store',
    pickupDelivery: 'Delivery Time',
    pleaseVerifyInformationCorrect: 'Please Verify That The Information Below Is Correct',
    preferred: 'Preferred',
    storeSuggestionError:
      "Sorry! The store you've selected does not deliver to your address, but one of our other stores does. Would you like to change your store to the following one? ",
    timeslotExpired: 'Your time slot is expired',
    timeslotExpiresInHours: '${hours} hours ${minutes} minutes',
    timeslotExpiresSoon: 'Your time slot will expire in ${minutes} minutes and ${seconds} seconds',
    whereOrderDelivered: "Where's This Order Being Delivered?",
  },
  parentTexts,
);
