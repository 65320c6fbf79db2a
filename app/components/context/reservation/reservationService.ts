import { makeAutoObservable, observableStruct, reaction } from 'mobx';
import type { Query } from '../../../platform/http/path';
import { getContextKey } from '../../../platform/session/contextCache';
import { ContextUpdates } from '../../../platform/session/contextUpdates';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import type { Reservation, TimeslotEntry } from '../../../shared/records/store';
import type { User } from '../../../shared/records/user';
import { deepEqual } from '../../../shared/util/functions';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { fetchReservation, releaseReservation, createReservation } from './reservationApi';

const EXPIRY_CHECK = 30_000;

/** Whole seconds. */
const secondsUntil = (time: number) => Math.trunc((time - Date.now()) / 1000);
const secondsUntilStart = ({ fulfillment_date, timeslot }: TimeslotEntry) =>
  secondsUntil(Date.parse(`${fulfillment_date.split('T')[0]}T${timeslot.from_time}`));

/** Its end is given in UTC. */
const secondsUntilEnd = ({ expiration }: Reservation) =>
  secondsUntil(Date.parse(/Z$/.test(expiration) ? expiration : `${expiration}Z`));

const hasChanged = (before: unknown, now: unknown) => Boolean(before) && before !== now;

/** Who shops, and what times depend on: as it was last chosen. */
interface ContextSnapshot {
  shopper?: Id;
  intent?: string | null;
  store?: number;
  postalCode?: string | null;
}

/** The timeslot held for the cart, or the next one that could be. */
export class ReservationService {
  reservation: Reservation | null = null;
  /** Kept while a timeslot is held: it shows again when that one is given up. */
  private preview: { entry: TimeslotEntry | null; place?: string } = { entry: null };
  /** What it was last asked for. */
  private previewKey: string | undefined;
  private lastContext: ContextSnapshot = {};
  /** The timeslot that was held last, and the postal code that it was chosen for. */
  private lastHeld: { held?: Reservation; postalCode?: string | null } = {};
  private refreshTimer: ReturnType<typeof setTimeout> | undefined;
  /** Looks whether it has run out. What follows waits until the shopper has been told. */
  isHandlingExpiry = false;
  /** A timeslot had run out as soon as it was given: the device's clock is wrong, and tells nothing of its end. */
  private isClockWrong = false;
  /** Counts the timeslots that were chosen or given back here. */
  private changeCount = 0;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'lastContext' | 'lastHeld' | 'changeCount' | 'previewKey' | 'requestKey' | 'refreshTimer'>(
      this,
      {
        reservation: observableStruct,
        lastContext: false,
        lastHeld: false,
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
    // Not every time suits them.
    reaction(
      () => this.services.cartService.getHasAlcohol(),
      () => this.refreshPreview(),
    );
    // What is held belongs to a cart. Another tab or device may have ordered it, or put a placed order there.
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
    // After a failure the next check tries again.
    if (config.enableExpiredTimeslotErrorModal) setInterval(() => this.checkExpiry().catch(() => {}), EXPIRY_CHECK);
  }

  get previewTimeslot(): TimeslotEntry | null {
    return this.reservation ? null : this.currentPreview;
  }

  /** What the shopper will get. */
  get displayReservation(): TimeslotEntry | null {
    return this.reservation ?? this.currentPreview;
  }

  private get currentPreview() {
    const { entry, place } = this.preview;
    return place === getContextKey(this.services) ? entry : null;
  }

  /**
   * What the server holds. A timeslot for another way of shopping or another place than the shopper's is given back, but
   * not while he is changing these. An answer that was asked for before the last change counts for nothing.
   */
  async fetch(query: Query = {}): Promise<Reservation | null> {
    const { auth, get } = this.services;
    let asked: string;
    let held: Reservation | null;
    do {
      await get(ContextUpdates).waitForPending();
      asked = this.requestKey;
      held = await fetchReservation(this.services, query);
      // Both may have been chosen on another device.
      if (asked === this.requestKey && this.isForOtherContext(held)) await auth.fetch();
    } while (asked !== this.requestKey || get(ContextUpdates).pending);
    const isForeign = this.isForOtherContext(held);
    this.reservation = isForeign ? null : held;
    if (isForeign) void this.deleteReservation(query);
    else if (held) this.lastHeld = { held, postalCode: this.lastContext.postalCode };
    return this.reservation;
  }

  /** How long a timeslot is still held. */
  secondsLeft(held: Reservation) {
    return this.isClockWrong ? Number.POSITIVE_INFINITY : secondsUntilEnd(held);
  }

  fetchWithCart(cartId?: Id) {
    this.fetch({ cart_id: cartId }).catch(() => {});
  }

  /** Rejects with the server's refusal; what was held before stays. */
  makeReservation(entry: TimeslotEntry & { cart_id?: Id }): Promise<Reservation> {
    // Another one may be chosen before the server has answered.
    const { postalCode } = this.lastContext;
    return this.runChange(async () => {
      const held = await createReservation(this.services, entry);
      this.lastHeld = { held, postalCode };
      this.isClockWrong = secondsUntilEnd(held) <= 0;
      this.reservation = held;
      return held;
    });
  }

  /** The shopper goes on without a timeslot even when the server can't be told: it ends there by itself. */
  async deleteReservation(query: Query = {}) {
    const given = this.reservation;
    const change = this.runChange(async () => {
      // One that was made meanwhile stays.
      if (this.reservation && this.reservation !== given) return;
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
   * Finds the timeslot to show while none is held, where timeslots are only chosen at the checkout. Everybody who asks for
   * the same place and cart shares the request, unless it `isOld`.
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

  /** The product takes longer to make than there is time until the held timeslot. */
  shouldShowLeadTimeAlert({ product_config }: Pick<StoreProduct, 'product_config'>) {
    if (!this.services.config.showLeadTimeAlert || !this.reservation) return false;
    return secondsUntilStart(this.reservation) <= (product_config?.lead_time ?? 0) * 60;
  }

  /** Changes when another answer about the held timeslot is to be expected. */
  private get requestKey() {
    const { shopper, intent, store, postalCode } = this.lastContext;
    return JSON.stringify([this.changeCount, shopper, intent, store, postalCode]);
  }

  /** A placed order that is being changed keeps its own. */
  private isForOtherContext(held: Reservation | null) {
    const { auth, rootScope } = this.services;
    const { intent } = auth.getContext();
    if (!held || !intent || intent === 'instore' || rootScope.modifyingOrder) return false;
    const { lastHeld, lastContext } = this;
    const hasMoved = hasChanged(lastHeld.postalCode, lastContext.postalCode) && deepEqual(held, lastHeld.held);
    return held.timeslot.fulfillment_type !== intent || hasMoved;
  }

  /** Another way of shopping, store or place can end what is held. What another shopper holds is his own. */
  private handleUserUpdate(user?: User) {
    if (!user) return;
    const { context, id: shopper, store } = user;
    const before = this.lastContext;
    const isOther = before.shopper !== shopper;
    const { intent, postalCode } = isOther ? {} : before;
    this.lastContext = {
      shopper,
      intent: context?.intent || intent,
      store: store?.id,
      postalCode: context?.deliveryPostalCode || postalCode,
    };
    if (!before.shopper) return;
    if (isOther) this.reservation = null;
    const hasMoved = hasChanged(postalCode, this.lastContext.postalCode);
    const hasOtherWay = this.lastContext.intent !== 'instore' && hasChanged(intent, this.lastContext.intent);
    if (!isOther && !hasMoved && !hasOtherWay && !hasChanged(before.store, this.lastContext.store)) return;
    // A choice often changes one after the other.
    clearTimeout(this.refreshTimer);
    this.refreshTimer = setTimeout(() => this.refresh().catch(() => {}));
  }

  private async refresh() {
    await this.fetch();
    // The cart doesn't always follow: another device may have chosen.
    await this.updateTimeslotPreview(this.services.cartService.getCartId(), false);
  }

  private async checkExpiry() {
    if (!this.reservation || this.isHandlingExpiry) return;
    this.isHandlingExpiry = true;
    try {
      const { handleExpiredReservation } = await loadActions(this.services);
      await handleExpiredReservation(this.services);
    } finally {
      this.isHandlingExpiry = false;
    }
  }
}
