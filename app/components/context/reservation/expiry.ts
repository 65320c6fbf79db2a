import type { Reservation } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { SENT_ORDER_KEY } from '../../checkout/core/recoverSentOrder';
import { OrderChoices } from '../../checkout/core/orderChoices';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The held timeslot ran out, and the shopper has been told. */
    reservationExpired: [];
  }
}

/** Tells the shopper once that the timeslot held for him has run out, and gives it back. */
export async function handleExpiredReservation(services: Services) {
  const { cartService, errorModalService, get, legacyStorage, reservationService, rootScope } = services;
  const isExpired = (held: Reservation | null) => held !== null && reservationService.secondsLeft(held) <= 0;
  // Who comes back from paying elsewhere has ordered, too.
  const hasOrdered = () => get(OrderChoices).shown || legacyStorage.getItem(SENT_ORDER_KEY) || cartService.cart?.order;
  if (!isExpired(reservationService.reservation) || hasOrdered()) return;
  // Another device may have chosen another one since.
  const held = await reservationService.fetch({ cart_id: cartService.getCartId() });
  if ((held && !isExpired(held)) || hasOrdered()) return;
  if (held) void reservationService.deleteReservation();
  // Without waiting for the server: the next check would tell the shopper again.
  reservationService.reservation = null;
  const { expiredReservationError, expiredTimeslotReservationCompleteError, ok } = texts;
  errorModalService
    .open(expiredTimeslotReservationCompleteError, ok, undefined, expiredReservationError)
    .catch(() => {})
    .finally(() => rootScope.broadcast('reservationExpired'));
}
