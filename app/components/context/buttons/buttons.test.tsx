/*
 * Tests the header's context buttons in a started shop: what they show, which selector stage they
 * open, and when they are locked. `openHeader` starts a shop with a given configuration, sets the
 * shopping context and waits for the header to appear. The stage test calls `openSelectorStage`
 * directly with a mocked selector service, while the other tests work on the rendered markup.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import type { ContextChange } from '../../../platform/session/auth';
import { openShop, putOrderInCart } from '../../../testing';
import type { ContextButton } from './ContextSelector';
import { openSelectorStage } from './openSelectorStage';

/**
 * Looks the element up anew on each call, since the header appears late and may be replaced.
 */
const selector = () => document.querySelector<HTMLElement>('.context-selector');
const icon = () => selector()?.querySelector('[class^="icon-"]')?.className;

async function openHeader(context: ContextChange, config: object = {}) {
  // Timeslots are shown for pickup by default here. `config` is spread last, so a row can replace
  // this setting as a whole.
  const profile: Profile = { config: { shoppingContextProcess: { pickup: { hideTimeslot: false } }, ...config } };
  const shop = openShop('/no-such-page', { profile, shopper: { intent: 'pickup', storeId: 312 } });
  // The context is set only after the session is ready, so that starting up can't overwrite it.
  await shop.services.auth.ready();
  await shop.services.auth.setContext(context);
  await waitFor(() => expect(selector()).toBeTruthy());
  return shop;
}

/**
 * Also a marker: rows with this very object expect no match, and the test below recognizes them by
 * identity. An equal pattern written inline would count as an expected match.
 */
const NO_TIMESLOT = /Available|On/;
// The columns are title, context, configuration, icon class, joined text and timeslot pattern.
// `textContent` puts no space between elements, hence 'PickupatDunmore Chapel Hill'. For the same
// reason `\w` right after 'Available' or 'On' shows that the timeslot button has text of its own.
test.each<[string, ContextChange, object, string, string, RegExp]>([
  ['the store for pickup', { intent: 'pickup' }, {}, 'icon-pickup', 'PickupatDunmore Chapel Hill', /(Available|On)\w/],
  [
    'the store but no timeslot for in-store shopping',
    { intent: 'instore' },
    {},
    'icon-list',
    'In-Store ListatDunmore Chapel Hill',
    NO_TIMESLOT,
  ],
  [
    'the postal code but no timeslot if timeslots are hidden',
    { intent: 'delivery', deliveryPostalCode: '27514' },
    { hideTimeslotReservationFromTrialUsers: true },
    'icon-delivery',
    'Deliveryto27514',
    NO_TIMESLOT,
  ],
  [
    'the address for delivery',
    { intent: 'delivery', deliveryPostalCode: '27514', street_address: '1 Main Street' },
    { propOverrides: { contextSelector: { showSideTriangle: false } } },
    'icon-delivery',
    'Deliveryto1 Main Street, 27514',
    /(Available|On)\w/,
  ],
])('the header shows %s', async (_, context, config, className, text, timeslot) => {
  await openHeader(context, config);
  await waitFor(() => expect(selector()?.textContent).toContain(text));
  expect(icon()).toContain(className);
  // Accessible descriptions separate the parts with spaces.
  const description = (found: string) => found.replaceAll(' ', '').includes(text.replaceAll(' ', ''));
  // Needs no `expect`, because `getByRole` throws unless exactly one button has this name and
  // description.
  screen.getByRole('button', { name: 'Choose how you would like to shop', description });
  // The expected text is cut out first, so that only the rest can match the timeslot pattern.
  expect(timeslot.test(selector()?.textContent?.replace(text, '') ?? '')).toBe(timeslot !== NO_TIMESLOT);
  // The triangle is on by default, so only the row with `propOverrides` expects it to be gone.
  expect(Boolean(selector()?.querySelector('[data-triangle]'))).toBe(!('propOverrides' in config));
});

test('each header button opens its stage of the selector', async () => {
  const { services } = await openHeader({ intent: 'pickup' });
  const { reservationService, shoppingSelectorService } = services;
  // The first 'reservation' check depends on a reservation being there, and it is loaded
  // asynchronously.
  await waitFor(() => expect(reservationService.displayReservation).toBeTruthy());
  const open = vi.spyOn(shoppingSelectorService, 'open').mockResolvedValue(undefined);
  const click = (button: ContextButton) => {
    // Clearing the mock limits the returned list to the calls of this one click, which also shows
    // that a click opens exactly one stage.
    open.mockClear();
    openSelectorStage(services, button);
    return open.mock.calls.map(([stage, , options]) => [stage, options?.showBackButton]);
  };
  expect(click('icon')).toEqual([['confirmation', undefined]]);
  expect(click('context')).toEqual([['shoppingContext', undefined]]);
  expect(click('store')).toEqual([['storeSelector', undefined]]);
  expect(click('reservation')).toEqual([['timeslot', undefined]]);
  // With and without a reservation the stage is 'timeslot' here, so only the `showBackButton`
  // option tells the two cases apart.
  reservationService.setDefaultReservation(null);
  expect(click('reservation')).toEqual([['timeslot', false]]);
});

test('the header buttons are disabled in order edit mode', async () => {
  const { services } = await openHeader({ intent: 'pickup' });
  putOrderInCart(services);
  await waitFor(() => expect(screen.getByRole('button', { name: 'Pickup' })).toHaveProperty('disabled', true));
  // The click has no effect on a disabled button, so the selector must stay closed.
  await userEvent.click(screen.getByRole('button', { name: 'Choose how you would like to shop' }));
  expect(services.shoppingSelectorService.isShowing()).toBe(false);
});
