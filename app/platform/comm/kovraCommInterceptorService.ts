/*
 * Answers a host page that asks for the shopping context: with the store for `instore`, otherwise
 * with the timeslot of the displayed reservation, or with an error if there is none. The reply
 * goes out over the message bus as `ADDITIONALCONTEXTDETAILS`. The debug switch is kept in local
 * storage, where `KovraComm` looks it up.
 */
import { apiDate, time } from '../../shared/filters/dates';
import type { TimeslotEntry } from '../../shared/records/store';
import type { Services } from '../../shell/services';
import { texts } from '../../shell/texts';
import { getLocalStorage } from '../storage/legacyStorage';
import { EventType } from './eventType';
import { DEBUG_KEY, type KovraCommEvent } from './kovraComm';

const NO_RESERVATION = {
  message: 'Error encountered while retrieving the reservation',
  detail: 'Reservation not found',
};

/** Sends details of the shopping context to host pages, and toggles debug logging of the message bus. */
export class KovraCommInterceptorService {
  constructor(private readonly services: Services) {}

  async sendAdditionalContextDetails() {
    const { auth, kovraCommService, reservationService } = this.services;
    const context = auth.getContext().intent ?? 'instore';
    const reservation = reservationService.displayReservation;
    // The store case comes first, so a reservation that happens to be set is passed over in the
    // store.
    const result =
      context === 'instore'
        ? { details: this.storeDetails() }
        : reservation
          ? { details: await this.reservationDetails(context, reservation) }
          : { error: NO_RESERVATION };
    kovraCommService.send({ eventType: EventType.ADDITIONALCONTEXTDETAILS, payload: { context, ...result } });
  }

  handleDebugEvents({ data }: KovraCommEvent) {
    // A truthy payload is stored as text, of which `getDebugMode` accepts only `true`; an empty
    // one removes the key.
    if (data.payload) getLocalStorage()?.setItem(DEBUG_KEY, String(data.payload));
    else getLocalStorage()?.removeItem(DEBUG_KEY);
  }

  private storeDetails() {
    const { auth } = this.services;
    const store = auth.user?.store?.name;
    return { store, detail_string: store ? `${texts.atStore} ${store}` : '' };
  }

  private async reservationDetails(context: string, { fulfillment_date, timeslot }: TimeslotEntry) {
    const { from_time, to_time } = timeslot;
    // 09:00:00 to 11:00:00 on 2024-03-05 reads `Mar 5, 9:00AM-11:00AM` for pickup and
    // `9:00AM-11:00AM` for delivery.
    const times = `${time(from_time)}-${time(to_time)}`;
    return {
      full_datetime: fulfillment_date,
      date: apiDate(fulfillment_date, 'YYYY-MM-DD'),
      from_time,
      to_time,
      detail_string: context === 'pickup' ? `${apiDate(fulfillment_date, 'MMM D')}, ${times}` : times,
    };
  }
}
