/*
 * Holds the wording of the checkout pages and hands it to `defineTexts` together with the texts of
 * the checkout core. Placeholders such as `${name}` sit in ordinary quotes, so JavaScript leaves
 * them as they are; callers pass the values to `lang.templateAsString` when they show the text.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../core/texts';

/**
 * Both terms messages use this text, with and without deferred authorization, so a change here
 * alters both. The nested `${cardNotice}` must stay in single quotes: in a backtick string it
 * would be evaluated here, where no such variable exists.
 */
const AGREEMENT =
  'By placing your order you agree to our <a href="/terms" target="_blank">Terms and Conditions</a> and our <a href="/privacy" target="_blank">Privacy Policy</a>. ${cardNotice}';

/**
 * Keys that are not set here, such as `orderCancelled` and `clientName`, which the confirmation
 * hook reads, have to come from the parent texts. With name Milk, ordered 1 and shown 2,
 * `orderDifference` reads "Milk: 1 instead of 2".
 */
export const texts = defineTexts(
  {
    /** Part of the terms for card payments. */
    cardNotice: 'Your card is authorized for ${customAuthAmount}, which your bank may hold for some days.',
    cardNoticeDeferredAuth:
      'Your card will be authorized for ${customAuthAmount}; your bank holds the funds until your order is fulfilled.',
    cartTypes: { alcohol: 'Alcohol', catering: 'Catering', grocery: 'Grocery' },
    doneEnjoyYourDay: '<b>Done?</b> Complete your order and enjoy your day.',
    expectedDelivery: 'Expected Delivery',
    /** Shown above the placed order. */
    globalOrderSuccessMessage: '',
    membershipBegun: "Your ${name} membership has begun, though your order hasn't been placed.",
    orderComplete: 'Order Complete',
    orderDifference: '${name}: ${ordered} instead of ${shown}',
    orderDiffers:
      'Your cart changed while you were placing this order, for example on another device. Please check what you have ordered:',
    orderNumber: 'Order # ${orderId}',
    orderSubmitted: 'Your Order Has Been Submitted',
    orderSuccessDelivery: 'Your order will be delivered:',
    orderSuccessNewExpressDelivery:
      'All set! Your ${retailer} order will be ready for FREE delivery via ${expressName}.',
    orderSuccessPickup: 'Your order will be ready for pickup:',
    orderSuccessSubtitle: 'Thank you for shopping with us!',
    orderSummary: 'Dunmore Summary',
    remainingCartCTALabel: 'Place ${cartType} Order',
    remainingCartMessage: 'You have ${cartSize} item in your ${cartType} cart. Checkout now and enjoy your day.',
    remainingCartMessageTitle: "Don't forget your ${cartType} Order!",
    schedule: 'Schedule',
    /** By shopping mode. Replaces the two texts below. */
    termsAndConditionsByIntent: {} as Record<string, string | null>,
    termsAndConditionsMessage: AGREEMENT,
    termsAndConditionsMessageDeferredAuth: AGREEMENT,
    thankYouForShopping: 'Thank you for shopping with us!',
    viewDetails: 'View Details',
    viewMembership: 'View or end your ${name} membership',
    aria: { goBackToPreviousPage: 'Go back to previous page' },
  },
  parentTexts,
);
