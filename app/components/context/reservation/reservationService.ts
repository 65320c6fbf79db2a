import { dequal } from 'dequal';
import { makeAutoObservable, observableStruct, reaction } from 'mobx';
import type { Query } from '../../../platform/http/path';
import { getContextKey } from '../../../platform/session/contextCache';
import { ContextUpdates } from '../../../platform/session/contextUpdates';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { User } from '../../../shared/records/user';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { isReadyTooLate } from '../timeslots/leadTime';
import { getStart } from '../timeslots/timeslotEntry';
import { createReservation, fetchReservation, releaseReservation } from './reservationApi';

const EXPIRY_CHECK = 30_000;

const secondsUntil = (time: number) => Math.trunc((time - Date.now()) / 1000);
const secondsUntilStart = (entry: TimeslotEntry) => secondsUntil(getStart(entry).valueOf());

/** `expiration` is in UTC, often without the "Z". */
const secondsUntilEnd = ({ expiration }: Reservation) =>
  secondsUntil(Date.parse(/Z$/.test(expiration) ? expiration : `${expiration}Z`));

const hasChanged = (before: unknown, now: unknown) => Boolean(before) && before !== now;

/** The last known user and the context values that timeslots depend on. */
interface ContextSnapshot {
  shopper?: Id;
  intent?: string | null;
  store?: number;
  postalCode?: string | null;
}

/** The reserved timeslot of the cart, or a preview of the next available one. */
export class ReservationService {
  reservation: Reservation | null = null;
  /** Kept during a reservation, because it is shown again when that ends. */
  private preview: { entry: TimeslotEntry | null; place?: string } = { entry: null };
  /** Identifies the latest preview request. */
  private previewKey: string | undefined;
  private lastContext: ContextSnapshot = {};
  /** The latest reservation and the postal code that it was made for. */
  private lastReserved: { reservation?: Reservation; postalCode?: string | null } = {};
  private refreshTimer: ReturnType<typeof setTimeout> | undefined;
  /** True while an expired timeslot is handled. Pages don't redirect during this time. */
  isHandlingExpiry = false;
  /** True if a new reservation was already expired: the device's clock is wrong then, and expiry can't be checked. */
  private isClockWrong = false;
  /** Number of reservations made or released on this page. */
  private changeCount = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable<
      this,
      'lastContext' | 'lastReserved' | 'changeCount' | 'previewKey' | 'requestKey' | 'refreshTimer'
    >(
      this,
      {
        reservation: observableStruct,
        lastContext: false,
        lastReserved: false,
        changeCount: false,
        previewKey: false,
        requestKey: false,
        refreshTimer: false,
      },
      { deep: false },
    );
  }

  start() {
    const { config, rootScope, router } = this.services;
    rootScope.on('auth', (...[event, user]) => {
      if (event === 'contextUpdated' || event === 'userUpdated') this.handleUserUpdate(user);
    });
    reaction(
      () => !this.reservation,
      (isNoneHeld) => isNoneHeld && this.refreshPreview(),
    );
    // Some timeslots don't allow alcohol.
    reaction(
      () => this.services.cartService.getHasAlcohol(),
      () => this.refreshPreview(),
    );
    // A reservation belongs to a cart. Another tab or device may have ordered that cart, or replaced it with an edited
    // order.
    reaction(
      () => this.services.cartStoreService.fields?.id,
      (_, before) => before && this.fetch().catch(() => {}),
    );
    const refreshStartedPreview = () => {
      const { entry } = this.preview;
      if (entry && !entry.timeslot.polytype && secondsUntilStart(entry) <= 0) this.refreshPreview();
    };
    router.transitionService.onSuccess({}, refreshStartedPreview);
    document.addEventListener('visibilitychange', refreshStartedPreview);
    // After a failure the next interval retries.
    if (config.enableExpiredTimeslotErrorModal) setInterval(() => this.checkExpiry().catch(() => {}), EXPIRY_CHECK);
  }

  get previewTimeslot(): TimeslotEntry | null {
    return this.reservation ? null : this.currentPreview;
  }

  /** The reserved timeslot, else the preview. */
  get displayReservation(): TimeslotEntry | null {
    return this.reservation ?? this.currentPreview;
  }

  private get currentPreview() {
    const { entry, place } = this.preview;
    return place === getContextKey(this.services) ? entry : null;
  }

  /**
   * Fetches the reservation. Releases it if it was made for another shopping mode or postal code. Waits for pending
   * context changes, and repeats the request if the context or the reservation has changed in the meantime.
   */
  async fetch(query: Query = {}): Promise<Reservation | null> {
    const { auth, get } = this.services;
    let requestedKey: string;
    let reservation: Reservation | null;
    do {
      await get(ContextUpdates).waitForPending();
      requestedKey = this.requestKey;
      reservation = await fetchReservation(this.services, query);
      // Mode and timeslot may both have been changed on another device.
      if (requestedKey === this.requestKey && this.isForOtherContext(reservation)) await auth.fetch();
    } while (requestedKey !== this.requestKey || get(ContextUpdates).pending);
    const isOutdated = this.isForOtherContext(reservation);
    this.reservation = isOutdated ? null : reservation;
    if (isOutdated) void this.deleteReservation(query);
    else if (reservation) this.lastReserved = { reservation, postalCode: this.lastContext.postalCode };
    return this.reservation;
  }

  /** Seconds until the reservation expires. */
  secondsLeft(reservation: Reservation) {
    return this.isClockWrong ? Number.POSITIVE_INFINITY : secondsUntilEnd(reservation);
  }

  fetchWithCart(cartId?: Id) {
    this.fetch({ cart_id: cartId }).catch(() => {});
  }

  /** Rejects with the server's error. The previous reservation is kept then. */
  makeReservation(entry: TimeslotEntry & { cart_id?: Id }): Promise<Reservation> {
    // The postal code may change while the request is pending.
    const { postalCode } = this.lastContext;
    return this.runChange(async () => {
      const reservation = await createReservation(this.services, entry);
      this.lastReserved = { reservation, postalCode };
      this.isClockWrong = secondsUntilEnd(reservation) <= 0;
      this.reservation = reservation;
      return reservation;
    });
  }

  /** Removes the reservation locally even if the request fails: the server ends it when it expires. */
  async deleteReservation(query: Query = {}) {
    const released = this.reservation;
    const change = this.runChange(async () => {
      // Keeps a reservation that was made after this call.
      if (this.reservation && this.reservation !== released) return;
      try {
        await releaseReservation(this.services, query);
      } finally {
        this.reservation = null;
      }
    });
    await change.catch(() => {});
  }

  private runChange<Reply>(change: () => Promise<Reply>) {
    this.changeCount += 1;
    return this.services.get(ContextUpdates).run(change);
  }

  setDefaultReservation(entry?: TimeslotEntry | null, place = getContextKey(this.services)) {
    this.preview = { entry: entry ?? null, place };
  }

  /**
   * Fetches the preview for modes whose timeslots are only selected in the checkout. Calls for the same context and
   * cart share one request, unless `isOld` forces a new one.
   */
  async updateTimeslotPreview(cartId?: Id, showError?: boolean, isOld = false) {
    if (this.reservation) return;
    const place = getContextKey(this.services);
    const { auth, config, timeslotService } = this.services;
    const mode = auth.getCurrentShoppingMode();
    const subject = JSON.stringify([place, mode, this.lastContext.postalCode, cartId]);
    if (this.previewKey === subject && !isOld) return;
    this.previewKey = subject;
    const isShown = mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly;
    const entry = isShown ? await timeslotService.getPreviewTimeslot(cartId, showError) : null;
    if (this.previewKey !== subject) return;
    this.setDefaultReservation(entry, place);
    if (entry === undefined) this.previewKey = undefined;
  }

  private refreshPreview() {
    this.updateTimeslotPreview(this.services.cartService.getCartId(), false, true).catch(() => {});
  }

  /** True if the product's lead time ends after the start of the reserved timeslot. */
  shouldShowLeadTimeAlert(product: Pick<StoreProduct, 'lead_time' | 'product_config'>) {
    if (!this.services.config.showLeadTimeAlert || !this.reservation) return false;
    return isReadyTooLate(product, this.reservation);
  }

  /** Changes whenever an earlier response about the reservation is stale. */
  private get requestKey() {
    const { shopper, intent, store, postalCode } = this.lastContext;
    return JSON.stringify([this.changeCount, shopper, intent, store, postalCode]);
  }

  /**
   * True if the reservation doesn't match the current mode or postal code. In order edit mode the order keeps its
   * timeslot.
   */
  private isForOtherContext(reservation: Reservation | null) {
    const { auth, rootScope } = this.services;
    const { intent } = auth.getContext();
    if (!reservation || !intent || intent === 'instore' || rootScope.modifyingOrder) return false;
    const { lastReserved, lastContext } = this;
    const hasPostalCodeChanged =
      hasChanged(lastReserved.postalCode, lastContext.postalCode) && dequal(reservation, lastReserved.reservation);
    return reservation.timeslot.fulfillment_type !== intent || hasPostalCodeChanged;
  }

  /**
   * Re-fetches the reservation after a change of mode, store or postal code, which can end it. After a change of user,
   * only the local reservation is cleared.
   */
  private handleUserUpdate(user?: User) {
    if (!user) return;
    const { context, id: shopper, store } = user;
    const before = this.lastContext;
    const isOtherUser = before.shopper !== shopper;
    const { intent, postalCode } = isOtherUser ? {} : before;
    this.lastContext = {
      shopper,
      intent: context?.intent || intent,
      store: store?.id,
      postalCode: context?.deliveryPostalCode || postalCode,
    };
    if (!before.shopper) return;
    if (isOtherUser) this.reservation = null;
    const hasPostalCodeChanged = hasChanged(postalCode, this.lastContext.postalCode);
    const hasModeChanged = this.lastContext.intent !== 'instore' && hasChanged(intent, this.lastContext.intent);
    if (!isOtherUser && !hasPostalCodeChanged && !hasModeChanged && !hasChanged(before.store, this.lastContext.store))
      return;
    // One selection often causes several updates in a row.
    clearTimeout(this.refreshTimer);
    this.refreshTimer = setTimeout(() => this.refresh().catch(() => {}));
  }

  private async refresh() {
    await this.fetch();
    // After a change on another device, the cart is not always re-fetched, which would update the preview.
    await this.updateTimeslotPreview(this.services.cartService.getCartId(), false);
  }

  private checkExpiry() {
    return this.handleExpiry(async () => {
      const { handleExpiredReservation } = await loadActions(this.services);
      await handleExpiredReservation(this.services);
    });
  }

  /** Does nothing while another caller handles the expiry: after a pause in the background, several timers are due. */
  async handleExpiry(handle: () => Promise<void>) {
    if (!this.reservation || this.isHandlingExpiry) return;
    this.isHandlingExpiry = true;
    try {
      await handle();
    } finally {
      this.isHandlingExpiry = false;
    }
  }
}
