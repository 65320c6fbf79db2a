/*
 * Fetches the timeslot list and can pick one entry of it as a preview. `getPreviewTimeslot` builds
 * on `getTimeslots`, which turns a failed request into `undefined` and passes the failure to
 * `handleFailure`. That function starts account linking, logs the failure or shows it, while the
 * caller already continues without a list.
 */
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { Id } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { texts } from './texts';
import { fetchTimeslots } from './timeslotsApi';

const CHECKOUT_PAGE = 'main.checkout.checkoutPage';

/** Neither full nor at a time when something in the cart can't be had. */
export const isAvailable = ({ timeslot }: TimeslotEntry) => !timeslot.unavailable && !timeslot.during_blackout;

const pageOf = ({ router }: Services) => router.globals.current.name;

/** Nothing when they can't be had, which the shopper is told if he should know. */
export async function getTimeslots(
  services: Services,
  type?: ShoppingMode | null,
  cartId?: Id,
  showError = true,
): Promise<TimeslotEntry[] | undefined> {
  try {
    const { items } = await fetchTimeslots(services, {
      fulfillment_type: type,
      above_threshold: pageOf(services) !== CHECKOUT_PAGE,
      cart_id: cartId,
      user_timezone: userTimezone(),
    });
    return items;
  } catch (failure) {
    // Not awaited, because the caller would otherwise hang until the shopper has answered the
    // dialog. The empty `catch` keeps a failure in there from becoming an unhandled rejection.
    handleFailure(services, failure, showError).catch(() => {});
    return undefined;
  }
}

export async function getPreviewTimeslot(
  services: Services,
  cartId?: Id,
  showError?: boolean,
): Promise<TimeslotEntry | undefined> {
  const entries = await getTimeslots(services, services.auth.getContext().intent, cartId, showError);
  if (!entries?.length) return undefined;
  const available = entries.filter(isAvailable);
  const immediate = available.filter(({ timeslot }) => timeslot.polytype === 'immediate');
  // An immediate entry wins even if another one has an earlier date; without one, full entries
  // count only when nothing is available.
  if (immediate.length) return first(immediate, ({ timeslot }) => timeslot.within_hours ?? 0);
  return first(available.length ? available : entries, ({ timeslot }) => timeslot.from_time);
}

async function handleFailure(services: Services, failure: unknown, showError: boolean) {
  const { config, errorInspector, errorModalService, rootScope, router } = services;
  const { backToHome, cantLoadTimeslots, reload } = texts;
  const { error, status } = readApiError(failure);
  // Comes before the `showError` check, so the link dialog opens even for a request that wanted no
  // error shown.
  if (config.trellisco.enableAccountLinking && error === API_ERROR_CODES.EXTERNAL_AUTH_ERROR)
    return linkAccount(services);
  if (!showError) return console.error(cantLoadTimeslots, failure);
  if (!status) return errorInspector.tell(failure);
  await errorModalService.open(cantLoadTimeslots, reload, backToHome).then(
    () => rootScope.reloadState(),
    () => router.stateService.go('main.home'),
  );
}

async function linkAccount(services: Services) {
  const { router, shoppingSelectorService, trelliscoCustomerLinkModalService } = services;
  try {
    await trelliscoCustomerLinkModalService.openModal();
  } catch {
    if (pageOf(services) === CHECKOUT_PAGE) await router.stateService.go('main.checkout.cart');
    return;
  }
  if (services.timeslotService.areTimeslotsSelectable()) void shoppingSelectorService.open('timeslot');
}

export const userTimezone = () => Intl.DateTimeFormat().resolvedOptions().timeZone;

/** The first by day, then by the value. Of equal ones the list's first. */
function first(entries: readonly TimeslotEntry[], rankOf: (entry: TimeslotEntry) => string | number) {
  // `reduce` has no initial value and throws on an empty list, so callers check the length first.
  // Dates and times are compared as text, which works for padded values: '08:00:00' comes before
  // '10:00:00'.
  return entries.reduce((best, entry) => {
    const [one, other] = [entry.fulfillment_date, best.fulfillment_date];
    return one < other || (one === other && rankOf(entry) < rankOf(best)) ? entry : best;
  });
}
