import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { texts } from './texts';
import { isAvailable } from './timeslotEntry';
import { fetchTimeslots, userTimezone } from './timeslotsApi';

export const CHECKOUT_PAGE = 'main.checkout.checkoutPage';
const RESERVING_PAGES = ['main.checkout.payment', CHECKOUT_PAGE, 'main.checkout.reservation.confirmation'];

/** Fetches timeslots and tells whether they can be selected. */
export class TimeslotService {
  constructor(private readonly services: Services) {}

  /** Resolves to `undefined` after a failure, which is shown unless `showError` is false. Never rejects. */
  async getTimeslots(type?: ShoppingMode | null, cartId?: Id, showError = true): Promise<TimeslotEntry[] | undefined> {
    const request = () =>
      fetchTimeslots(this.services, {
        fulfillment_type: type,
        above_threshold: this.page !== CHECKOUT_PAGE,
        cart_id: cartId,
        user_timezone: userTimezone(),
      });
    try {
      const { items } = await request().catch(async (failure) => {
        if (await this.tryLinkAccount(failure)) return request();
        throw failure;
      });
      return items;
    } catch (failure) {
      this.handleFailure(failure, showError).catch(() => {});
      return undefined;
    }
  }

  /** Resolves to the earliest available timeslot. Never rejects. */
  async getPreviewTimeslot(cartId?: Id, showError?: boolean): Promise<TimeslotEntry | undefined> {
    const entries = await this.getTimeslots(this.services.auth.getContext().intent, cartId, showError);
    if (!entries?.length) return undefined;
    const hasAlcohol = this.services.cartService.getHasAlcohol();
    const isSuitable = ({ timeslot }: TimeslotEntry) => !hasAlcohol || timeslot.allow_alcohol !== false;
    const available = entries.filter((entry) => isAvailable(entry) && isSuitable(entry));
    const immediate = available.filter(({ timeslot }) => timeslot.polytype === 'immediate');
    if (immediate.length) return findEarliest(immediate, ({ timeslot }) => timeslot.within_hours ?? 0);
    return findEarliest(available.length ? available : entries, ({ timeslot }) => timeslot.from_time);
  }

  /** Some retailers hide timeslots from guests. Also true until the user is loaded. */
  get areHidden() {
    const { auth, config } = this.services;
    return config.hideTimeslotReservationFromTrialUsers && !auth.isRegisteredUser();
  }

  /** True if the selector skips the timeslot stage for the mode. */
  isSkipped(mode: ShoppingMode) {
    return this.areHidden || Boolean(this.services.config.shoppingContextProcess[mode]?.hideTimeslot);
  }

  areTimeslotsSelectableAtCheckoutOnly() {
    const { config, shoppingContextService } = this.services;
    const mode = shoppingContextService.getIntentFromContext();
    return Boolean(mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly);
  }

  /** True if timeslots can be reserved on the current page. */
  private areTimeslotsSelectable() {
    return !this.areTimeslotsSelectableAtCheckoutOnly() || RESERVING_PAGES.includes(this.page);
  }

  private get page() {
    return this.services.router.globals.current.name ?? '';
  }

  private async handleFailure(failure: unknown, showError: boolean) {
    const { errorInspector, errorModalService, rootScope, router } = this.services;
    const { backToHome, cantLoadTimeslots, reload } = texts;
    const { status } = readApiError(failure);
    if (this.requiresAccountLink(failure)) return this.linkAccount();
    if (!showError) return console.error(cantLoadTimeslots, failure);
    if (!status) return errorInspector.showError(failure);
    // Escape keeps the page.
    const onDismiss = () => void router.stateService.go('main.home');
    await errorModalService.open(cantLoadTimeslots, reload, backToHome, undefined, { onDismiss }).then(
      () => rootScope.reloadState(),
      () => {},
    );
  }

  private requiresAccountLink(failure: unknown) {
    const isRejected = readApiError(failure).error === API_ERROR_CODES.EXTERNAL_AUTH_ERROR;
    return this.services.config.trellisco.enableAccountLinking && isRejected;
  }

  /** Resolves to true if the server could link the account without the shopper's help. */
  private async tryLinkAccount(failure: unknown) {
    const { trelliscoCustomerLinkModalService: link } = this.services;
    return this.requiresAccountLink(failure) && link.hasAccountBeenCreated().catch(() => false);
  }

  private async linkAccount() {
    const { router, shoppingSelectorService, trelliscoCustomerLinkModalService } = this.services;
    // A page change also dismisses the dialog: only redirect if the page is still the same.
    const { page } = this;
    try {
      await trelliscoCustomerLinkModalService.openModal();
    } catch {
      if (page === CHECKOUT_PAGE && page === this.page) await router.stateService.go('main.checkout.cart');
      return;
    }
    if (this.areTimeslotsSelectable()) void shoppingSelectorService.open('timeslot');
  }
}

/** Returns the entry with the lowest date and rank; the first one if equal. */
function findEarliest(entries: readonly TimeslotEntry[], getRank: (entry: TimeslotEntry) => string | number) {
  return entries.reduce((best, entry) => {
    const [one, other] = [entry.fulfillment_date, best.fulfillment_date];
    return one < other || (one === other && getRank(entry) < getRank(best)) ? entry : best;
  });
}
