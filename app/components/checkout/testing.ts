/*
 * Lets tests start the shop on a checkout page and then reserve a pickup timeslot through the
 * services that `openCheckout` returns.
 */
import { waitFor } from '@testing-library/react';
import { expect } from 'vitest';
import type { TimeslotEntry } from '../../shared/records/store';
import { type ShopOptions, startServices } from '../../testing';

export const WINE = { id: 1101, quantity: 1 };
export const PAPER = { id: 1204, quantity: 1 };

/** Starts the shop on a page of the checkout. */
export async function openCheckout({ shopper, ...options }: ShopOptions = {}, url = '/checkout/v2/cart') {
  // `shopper` is merged field by field, so passing only a `cart` keeps the pickup intent and the
  // signed-in user. Other options come last and can replace `profile`.
  const shop = startServices(url, {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [PAPER], ...shopper },
    ...options,
  });
  const { globals } = shop.services.router;
  await waitFor(() => expect(globals.current.name).toBeTruthy());
  // `page` is a function so that tests read the state name after later navigation too.
  return { ...shop, page: () => globals.current.name };
}

/** Reserves the first available timeslot that allows alcohol. */
export async function reserve({ http, reservationService }: Awaited<ReturnType<typeof openCheckout>>['services']) {
  const { items } = await http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], {
    query: { fulfillment_type: 'pickup' },
  });
  // Needs at least one matching slot, as the cast hides an `undefined` result.
  const slot = items.find(({ timeslot }) => !timeslot.unavailable && timeslot.allow_alcohol) as TimeslotEntry;
  await reservationService.makeReservation(slot);
}
