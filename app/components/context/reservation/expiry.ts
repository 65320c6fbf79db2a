import type { Reservation } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';
import { OrderChoices } from '../../cart/order/orderChoices';
import { SENT_ORDER_KEY } from '../../checkout/placing/recoverSentOrder';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Sent after the shopper has closed the message about the expired timeslot. */
    reservationExpired: [];
  }
}

/** Shows a message if the reserved timeslot has expired, and releases the timeslot. */
export async function handleExpiredReservation(services: Services) {
  const { cartService, errorModalService, get, legacyStorage, reservationService, rootScope } = services;
  const isExpired = (reservation: Reservation | null) =>
    reservation !== null && reservationService.secondsLeft(reservation) <= 0;
  // Also true after a return from the hosted checkout.
  const hasOrdered = () => get(OrderChoices).shown || legacyStorage.getItem(SENT_ORDER_KEY) || cartService.cart?.order;
  if (!isExpired(reservationService.reservation) || hasOrdered()) return;
  // Another device may have reserved another timeslot.
  const reservation = await reservationService.fetch({ cart_id: cartService.getCartId() });
  if ((reservation && !isExpired(reservation)) || hasOrdered()) return;
  if (reservation) void reservationService.deleteReservation();
  // Reset before the server responds, else the next check would show the message again.
  reservationService.reservation = null;
  const { expiredReservationError, expiredTimeslotReservationCompleteError, ok } = texts;
  errorModalService
    .open(expiredTimeslotReservationCompleteError, ok, undefined, expiredReservationError)
    .catch(() => {})
    .finally(() => rootScope.broadcast('reservationExpired'));
}
