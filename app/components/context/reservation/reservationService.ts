import { makeAutoObservable } from 'mobx';
import type { Query } from '../../../platform/http/path';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    reservationService: ReservationService;
  }
}

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The held timeslot ran out, and the shopper has been told. */
    reservationExpired: [];
  }
}

/** The timeslot held for the cart, or the next one that could be. */
export class ReservationService {
  reservation: Reservation | null = null;
  /** Kept while a timeslot is held: it shows again when that one is given up. */
  private preview: TimeslotEntry | null = null;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  get previewTimeslot(): TimeslotEntry | null {
    return this.reservation ? null : this.preview;
  }

  /** What the shopper will get. */
  get displayReservation(): TimeslotEntry | null {
    return this.reservation ?? this.preview;
  }

  async fetch(_query: Query = {}): Promise<Reservation | null> {
    return this.reservation;
  }

  fetchWithCart(cartId?: Id) {
    this.fetch({ cart_id: cartId }).catch(() => {});
  }

  /** Rejects with the server's refusal; what was held before stays. */
  makeReservation(entry: TimeslotEntry & { cart_id?: Id }): Promise<Reservation> {
    return this.services.httpRequest('POST', ['cart', 'reservation'], { body: entry });
  }

  async deleteReservation(_query: Query = {}) {}

  setDefaultReservation(entry?: TimeslotEntry | null) {
    this.preview = entry ?? null;
  }

  /** Finds the timeslot to show while none is held, where timeslots are only chosen at the checkout. */
  async updateTimeslotPreview(_cartId?: Id, _showError?: boolean) {}

  /** The product takes longer to make than there is time until the held timeslot. */
  shouldShowLeadTimeAlert(_product: StoreProduct) {
    return false;
  }
}
