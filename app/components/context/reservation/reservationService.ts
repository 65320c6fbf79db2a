import { makeAutoObservable } from 'mobx';
import type { Query } from '../../../platform/http/path';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { User } from '../../../shared/records/user';
import { actions } from '../../../shell/later';
import type { Services } from '../../../shell/services';
import { fetchReservation, giveBack, reserve } from './reservationApi';

const EXPIRY_CHECK = 30_000;

/** Whole seconds. */
export const secondsUntil = (time: number) => Math.trunc((time - Date.now()) / 1000);
const isDifferent = (one: unknown, other: unknown) => Boolean(one && other && one !== other);

/** The timeslot held for the cart, or the next one that could be. */
export class ReservationService {
  reservation: Reservation | null = null;
  /** It doesn't run out while an order with it is placed. */
  isBeingOrdered = false;
  /** Kept while a timeslot is held: it shows again when that one is given up. */
  private preview: TimeslotEntry | null = null;
  /** What the held timeslot was made for. */
  private known: { intent?: string | null; store?: number; postalCode?: string | null } = {};

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'known'>(this, { known: false }, { deep: false });
  }

  start() {
    const { config, rootScope } = this.services;
    rootScope.on('auth', (...[event, user]) => {
      if (event === 'contextUpdated' || event === 'userUpdated') this.follow(user);
    });
    // After a failure the next check tries again.
    if (config.enableExpiredTimeslotErrorModal) setInterval(() => this.endExpired().catch(() => {}), EXPIRY_CHECK);
  }

  get previewTimeslot(): TimeslotEntry | null {
    return this.reservation ? null : this.preview;
  }

  /** What the shopper will get. */
  get displayReservation(): TimeslotEntry | null {
    return this.reservation ?? this.preview;
  }

  /** A timeslot of another way of shopping than the shopper's is given back. */
  async fetch(query: Query = {}): Promise<Reservation | null> {
    const { intent } = this.services.auth.getContext();
    this.reservation = await fetchReservation(this.services, query);
    if (intent !== 'instore' && intent !== this.reservation?.timeslot.fulfillment_type)
      void this.deleteReservation(query);
    return this.reservation;
  }

  fetchWithCart(cartId?: Id) {
    this.fetch({ cart_id: cartId }).catch(() => {});
  }

  /** Rejects with the server's refusal; what was held before stays. */
  async makeReservation(entry: TimeslotEntry & { cart_id?: Id }): Promise<Reservation> {
    const reservation = await reserve(this.services, entry);
    this.reservation = reservation;
    return reservation;
  }

  /** The shopper goes on without a timeslot even when the server can't be told: it ends there by itself. */
  async deleteReservation(query: Query = {}) {
    const given = this.reservation;
    await giveBack(this.services, query).catch(() => {});
    // A reservation made meanwhile stays.
    if (this.reservation === given) this.reservation = null;
  }

  setDefaultReservation(entry?: TimeslotEntry | null) {
    this.preview = entry ?? null;
  }

  /** Finds the timeslot to show while none is held, where timeslots are only chosen at the checkout. */
  async updateTimeslotPreview(cartId?: Id, showError?: boolean) {
    if (this.reservation) return;
    const { auth, config, timeslotService } = this.services;
    const mode = auth.getCurrentShoppingMode();
    const isShown = mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly;
    this.setDefaultReservation(isShown ? await timeslotService.getPreviewTimeslot(cartId, showError) : null);
  }

  /** The product takes longer to make than there is time until the held timeslot. */
  shouldShowLeadTimeAlert({ product_config }: Pick<StoreProduct, 'product_config'>) {
    if (!this.services.config.showLeadTimeAlert || !this.reservation) return false;
    const { fulfillment_date, timeslot } = this.reservation;
    const start = Date.parse(`${fulfillment_date.split('T')[0]}T${timeslot.from_time}`);
    return secondsUntil(start) <= (product_config?.lead_time ?? 0) * 60;
  }

  /** Another way of shopping, store or place can end what is held. */
  private follow(user?: User) {
    if (!user) return;
    const { intent, store, postalCode } = this.known;
    const { context } = user;
    this.known = { intent: context?.intent, store: user.store?.id, postalCode: context?.deliveryPostalCode };
    if (isDifferent(postalCode, this.known.postalCode)) void this.deleteReservation();
    else if (
      (this.known.intent !== 'instore' && isDifferent(intent, this.known.intent)) ||
      isDifferent(store, this.known.store)
    )
      this.fetch().catch(() => {});
  }

  private async endExpired() {
    if (!this.reservation) return;
    const { endExpired } = await actions(this.services);
    endExpired(this.services);
  }
}
