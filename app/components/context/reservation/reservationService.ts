import { makeAutoObservable } from 'mobx';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';

declare module '../../../shell/services' {
  interface Services {
    reservationService: ReservationService;
  }
}

/** The timeslot held for the cart, or the next one that could be. */
export class ReservationService {
  reservation: Reservation | null = null;
  previewTimeslot: TimeslotEntry | null = null;

  constructor() {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** What the shopper will get. */
  get displayReservation(): TimeslotEntry | null {
    return this.reservation ?? this.previewTimeslot;
  }

  async fetch(): Promise<Reservation | null> {
    return this.reservation;
  }
}
