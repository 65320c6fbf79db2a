/*
 * Loads timeslots once on mount and runs the reservation of a chosen one, from cart comparison
 * through to the cart refresh. The list and the reservation error are separate states, so a failed
 * reservation can be shown next to a loaded list. The host component learns about progress through
 * its optional callbacks. A ref to the latest selection lets a slower, earlier reservation stop
 * without reporting anything.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AnalyticsHelper } from '../../../analytics/flows/analyticsHelper';
import { API_ERROR_CODES, type ApiError, readApiError } from '../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { Query } from '../../../platform/http/path';
import { getErrorText } from '../../../shared/forms/errorText';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { TimeslotError } from './TimeSlots';
import type { TimeslotSelectorsProps } from './TimeslotSelectors';
import { texts } from './texts';
import { TimeslotComparison } from './timeslotComparison';
import { isEqualTimeSlot } from './timeslotEntry';
import { CHECKOUT_PAGE } from './timeslotService';
import { fetchTimeslots as requestTimeslots, userTimezone } from './timeslotsApi';

interface TimeslotList {
  /** `undefined` while loading. */
  entries?: readonly TimeslotEntry[];
  /** The error of a failed request. */
  failure?: ApiError;
}

/** Fetches the timeslots for a shopping mode. Returns them with a function to reserve one. */
export function useTimeslots(type: ShoppingMode, host: TimeslotSelectorsProps) {
  const services = useServices();
  const { analytics, auth, cartService, router } = services;
  const [list, setList] = useState<TimeslotList>({});
  const [error, setError] = useState<TimeslotError>();
  const isCheckoutPage = router.globals.current.name === CHECKOUT_PAGE;
  const cartId = () => cartService.getCartId();

  /** In the checkout, the query contains the order's address. */
  function getPageQuery(): Query {
    if (!isCheckoutPage) return { above_threshold: true };
    // An address from the host wins over the stored context. The two use different field names, so
    // each value below is looked up under both.
    const place = { ...(host.address ?? auth.getContext()) } as Record<string, string | undefined>;
    return {
      above_threshold: false,
      street_address: place.address1 ?? place.street_address,
      deliveryPostalCode: place.postal_code ?? place.deliveryPostalCode,
    };
  }

  // Keeps the current list on screen until the reply arrives; `load` is the variant that clears it
  // first. Request errors end up in `failure` instead of being thrown.
  async function fetchTimeslots() {
    host.onLoad?.();
    try {
      const reply = await requestTimeslots(services, {
        fulfillment_type: type,
        filter_product_blackouts_timeslots: host.filterBlackouts,
        ...getPageQuery(),
        cart_id: cartId(),
        user_timezone: userTimezone(),
      });
      setList({ entries: reply.items });
      services.get(AnalyticsHelper).availabilityViewEvent(reply);
    } catch (failure) {
      // The empty array marks loading as finished, because missing `entries` would still mean
      // loading.
      setList({ entries: [], failure: readApiError(failure) });
      host.onError?.(failure);
      return;
    }
    host.onReady?.();
  }

  function load() {
    setList({});
    return fetchTimeslots();
  }

  const loadAtStart = useEffectEvent(load);
  // `void` drops the promise, since React accepts only a cleanup function or nothing from an
  // effect. With no dependencies, a later change of `type` doesn't reload by itself.
  useEffect(() => void loadAtStart(), []);

  const latestSelection = useRef<TimeslotEntry>(undefined);

  /** Only the latest selection counts if several are pending. */
  async function reserve(entry: TimeslotEntry) {
    const { get, reservationService } = services;
    latestSelection.current = entry;
    const order = cartService.getCartOrder()?.id;
    // Compares object identity, so an equal timeslot from a reloaded list counts as a new
    // selection. It has to be asked again after an await, as the shopper may have chosen another
    // entry meanwhile.
    const isOutdated = () => latestSelection.current !== entry;
    const { fulfillment_date, timeslot } = entry;
    setError(undefined);
    try {
      const comparison = await get(TimeslotComparison).compare(entry);
      if (isOutdated()) return;
      if (!comparison) return notifyFailure();
      host.onAfterCartCompareConfirm?.(comparison);
      // Read once, so that the reservation and the lookup after a lost response use the same cart.
      const cart_id = cartId();
      await recoverLostResponse(reservationService.makeReservation({ ...entry, cart_id }), async () => {
        const reservation = await reservationService.fetch({ cart_id });
        // A reservation for another timeslot doesn't prove that this request succeeded, so it
        // yields `undefined`.
        return reservation && isEqualTimeSlot(reservation, entry) ? reservation : undefined;
      });
      if (isOutdated()) return;
      if (!isCheckoutPage) analytics.logSegmentEvent('availability.select_timeslot', { fulfillment_date, timeslot });
    } catch (failure) {
      if (isOutdated()) return;
      const { data, status } = readApiError(failure);
      if (status === 403) {
        // Reloads before the error is set, so that the message appears with the current timeslots.
        await fetchTimeslots();
        setError({ message: texts.expiredTimeslotError, payload: { invalid_params: { timeslot: entry } } });
      } else {
        const { payload } = (data ?? {}) as Pick<TimeslotError, 'payload'>;
        setError({ message: getErrorText(failure), payload });
      }
      return notifyFailure(failure);
    }
    // The timeslot is reserved even if this request fails.
    await cartService.fetch(true).catch(() => {});
    // Compares with the order id read before the first request. If the cart belonged to order 7
    // and no longer does after the refresh, the reservation is deleted and the next step isn't
    // opened. Carts that started without an order skip this.
    if (order && cartService.getCartOrder()?.id !== order) return reservationService.deleteReservation();
    if (!isOutdated()) host.navigateToNextStep?.();
  }

  /** Called without a failure if the shopper declined the timeslot. */
  function notifyFailure(failure?: unknown) {
    host.navigateToNextStepFailed?.();
    host.onError?.(failure);
  }

  // Other failures get no `rejectionMessage`; they reach the caller through `failure`.
  const isAlcoholRejected = list.failure?.error === API_ERROR_CODES.ALCOHOL_FULFILLMENT_ERROR;
  return { ...list, error, load, reserve, rejectionMessage: isAlcoholRejected ? list.failure?.message : undefined };
}
