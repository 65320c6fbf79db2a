/*
 * Holds the English wording for the checkout steps and passes it to `defineTexts` together with
 * the general checkout texts. Code here can also read keys that come from those parents, such as
 * `texts.ok` in `watchEditedOrder`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * Placeholders such as `${postalCode}` stand in ordinary quotes, so JavaScript leaves them as
 * literal text. Changing the quotes to backticks would make it look for variables instead.
 */
export const texts = defineTexts(
  {
    addDeliveryAddress: 'Add a Delivery Address',
    cartRefused: 'The store can’t take this order as it is. Look over your cart, or try again.',
    cartUpdated: 'Cart updated',
    cartUpdateMessage: '${changeSize} ${item} ${changeType} your cart.',
    confirmContactInformation: 'Confirm Your Contact Information.',
    deliveredBy: 'Delivered by',
    enterCityOrPostalCode: 'Enter City or ${postalCode}',
    fillRequiredFieldsErrorMessage: 'Please fill out all required fields',
    noDeliveryToPostalCodeError: "We're sorry, no stores deliver to this address.",
    orderChangeOver: 'The change of your order has ended on another device or page.',
    pickupStoreTitle: 'Choose pickup location',
    removedFrom: 'removed from',
    saveToProfile: 'Save to profile for faster checkout',
    aria: {
      deliveryTimeReserveATimeslot: 'Delivery Time. Reserve a Time Slot',
      pickupTimeReserveATimeslot: 'Pickup Time. Reserve a Time Slot',
    },
  },
  parentTexts,
);
