import type { CartItem } from '../../shared/records/cart';
import type { TimeslotEntry } from '../../shared/records/store';
import type { EventFields } from './analytics';

/** The flows of checkout, offers and account, for the retailer's analytics. No back end is connected. */
export class CheckoutAnalytics {
  cartEditQuantity(_fields: EventFields) {}
  modifyNote(_fields: EventFields) {}
}

export class OfferAnalytics {
  viewOffers(_fields: EventFields) {}
}

export class UserAnalytics {
  logUserLogin(_context?: string | null) {}
  logUserLoginAttempt(_fields: EventFields) {}
  logUserRegistrationStart(_fields?: EventFields) {}
  logUserRegistrationExit(_fields?: EventFields) {}
  logUserRemoveEbtCard() {}
}

export class AnalyticsHelper {
  /** The lines of a cart, as events carry them. */
  cartItemDetails(_items: readonly CartItem[]): EventFields[] {
    return [];
  }
  availabilityViewEvent(_timeslots: { items: TimeslotEntry[] }) {}
}
