/*
 * Gives the checkout, offer, login and account code a fixed set of analytics calls that currently
 * do nothing. The methods ignore their arguments, keep no state and send no requests, so they can
 * be called in any order. Their signatures still matter, because they define what callers have to
 * pass.
 */
import type { CartItem } from '../../shared/records/cart';
import type { TimeslotEntry } from '../../shared/records/store';
import type { EventFields } from './analytics';

/** The flows of checkout, offers and account, for the retailer's analytics. No back end is connected. */
export class CheckoutAnalytics {
  /** Ties the events of one checkout together, from true to false. */
  isInNewCheckoutFlow(_isActive: boolean) {}
  /**
   * The fields are optional here, whereas steps such as `addPromo` require them at compile time.
   */
  enterCheckoutFlow(_fields?: EventFields) {}
  exitCheckoutFlow(_fields?: EventFields, _atOnce?: boolean) {}
  cartView() {}
  cartEditQuantity(_fields: EventFields) {}
  addPromo(_fields: EventFields) {}
  modifyNote(_fields: EventFields) {}
  checkoutClick() {}
  enterCheckoutUpsell(_fields: EventFields) {}
  exitCheckoutUpsell(_fields: EventFields) {}
  enterCheckoutReview() {}
  clickEditCart() {}
  viewFulfillmentOptions() {}
  editFulfillmentOptions(_fields: EventFields) {}
  confirmFulfillmentOptions() {}
  viewTimeslotOptions(_fields?: EventFields) {}
  editTimeslotOptions(_fields: EventFields) {}
  viewContactOptions() {}
  editContactOptions(_fields: EventFields) {}
  viewPaymentOptions(_fields: EventFields) {}
  editPaymentOptions(_fields: EventFields) {}
  addCreditCardOpen() {}
  addPaymentOption(_fields: EventFields) {}
  viewTipOptions(_fields: EventFields) {}
  editTipOptions(_fields: EventFields) {}
  placeOrderClick(_fields: EventFields) {}
  orderComplete(_fields: EventFields) {}
}

export class OfferAnalytics {
  addOffer(_fields: EventFields) {}
  viewOffers(_fields: EventFields) {}
}

export class UserAnalytics {
  /**
   * Accepts null as well as undefined, so a caller may pass on a missing context unchecked.
   */
  logUserLogin(_context?: string | null) {}
  logUserLoginAttempt(_fields: EventFields) {}
  logUserRegistrationStart(_fields?: EventFields) {}
  logUserRegistrationExit(_fields?: EventFields) {}
  logUserLinkLoyaltyCard() {}
  logUserAddEbtCard() {}
  logUserRemoveEbtCard() {}
  logUserEbtClientTokenizeFailed(_fields: EventFields) {}
}

export class AnalyticsHelper {
  /** The lines of a cart, as events carry them. */
  cartItemDetails(_items: readonly CartItem[]): EventFields[] {
    // An empty array instead of undefined lets callers iterate over the result or put it into an
    // event without a check.
    return [];
  }
  availabilityViewEvent(_timeslots: { items: TimeslotEntry[] }) {}
}
