/*
 * Defines the messages that appear while an order is being placed, on top of the parent checkout
 * texts.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

/**
 * `${changes}` stands in a plain string, so it is a placeholder that is filled in later, for
 * example to "because the items changed meanwhile". `orderUnsent` is for an order that never left,
 * `orderUnknown` for one that may have arrived.
 */
export const texts = defineTexts(
  {
    and: 'and',
    confirmationFollows: 'Your confirmation follows. On a slow connection this takes a little longer.',
    orderChanged: "Your order hasn't been sent yet, because ${changes} changed meanwhile. Please look at it again.",
    orderFacts: {
      address: 'the delivery address',
      items: 'the items',
      note: 'the delivery instructions',
      order: 'your cart',
      store: 'the store',
      time: 'the time',
      total: 'the total',
      way: 'the way you get your groceries',
    },
    orderUnanswered: "The shop hasn't confirmed your order, and your cart is as it was. Please try again.",
    orderUnknown:
      "The connection was lost, and we don't know yet whether your order was placed. We look again as soon as the connection is back.",
    orderUnsent: 'The connection was lost before your order was sent. Please try again.',
    otherOrderChanging:
      "This cart can't be ordered now, because one of your orders is being changed on another device or page.",
    placingOrder: 'Placing your order...',
    updatingOrder: 'Updating your order...',
    waitingPayPal: 'Waiting for Paypal...',
  },
  parentTexts,
);
