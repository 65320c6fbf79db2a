import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import type { ContextChange } from '../../../platform/session/auth';
import { openShop, putOrderInCart } from '../../../testing';
import type { ContextButton } from './ContextSelector';

const selector = () => document.querySelector<HTMLElement>('.context-selector');
const icon = () => selector()?.querySelector('[class^="icon-"]')?.className;

async function openHeader(context: ContextChange, config: object = {}) {
  const profile: Profile = { config: { shoppingContextProcess: { pickup: { hideTimeslot: false } }, ...config } };
  const shop = openShop('/no-such-page', { profile, shopper: { intent: 'pickup', storeId: 312 } });
  await shop.services.auth.ready();
  await shop.services.auth.setContext(context);
  await waitFor(() => expect(selector()).toBeTruthy());
  return shop;
}

const NOT_SHOWN = /Available|On/;
test.each<[string, ContextChange, object, string, string, RegExp]>([
  ['a store', { intent: 'pickup' }, {}, 'icon-pickup', 'PickupatDunmore Chapel Hill', /(Available|On)\w/],
  ['a list', { intent: 'instore' }, {}, 'icon-list', 'In-Store ListatDunmore Chapel Hill', NOT_SHOWN],
  [
    'a postal code',
    { intent: 'delivery', deliveryPostalCode: '27514' },
    { hideTimeslotReservationFromTrialUsers: true },
    'icon-delivery',
    'Deliveryto27514',
    NOT_SHOWN,
  ],
  [
    'an address',
    { intent: 'delivery', deliveryPostalCode: '27514', street_address: '1 Main Street' },
    { propOverrides: { contextSelector: { showSideTriangle: false } } },
    'icon-delivery',
    'Deliveryto1 Main Street, 27514',
    /(Available|On)\w/,
  ],
])('the header names %s', async (_, context, config, className, text, timeslot) => {
  await openHeader(context, config);
  await waitFor(() => expect(selector()?.textContent).toContain(text));
  expect(icon()).toContain(className);
  // Accessible descriptions separate the parts with spaces.
  const description = (found: string) => found.replaceAll(' ', '').includes(text.replaceAll(' ', ''));
  screen.getByRole('button', { name: 'Choose how you would like to shop', description });
  expect(timeslot.test(selector()?.textContent?.replace(text, '') ?? '')).toBe(timeslot !== NOT_SHOWN);
  expect(Boolean(selector()?.querySelector('[data-triangle]'))).toBe(!('propOverrides' in config));
});

test('each part of the header opens its stage of the selector', async () => {
  const { services } = await openHeader({ intent: 'pickup' });
  const { appEventBus, reservationService, shoppingSelectorService } = services;
  await waitFor(() => expect(reservationService.displayReservation).toBeTruthy());
  const open = vi.spyOn(shoppingSelectorService, 'open').mockResolvedValue(undefined);
  const press = (part: ContextButton | 'other') => {
    open.mockClear();
    appEventBus.emit('context-selector-button-click', part);
    return open.mock.calls.map(([stage, , options]) => [stage, options?.showBackButton]);
  };
  expect(press('icon')).toEqual([['confirmation', undefined]]);
  expect(press('context')).toEqual([['shoppingContext', undefined]]);
  expect(press('store')).toEqual([['storeSelector', undefined]]);
  expect(press('reservation')).toEqual([['timeslot', undefined]]);
  reservationService.setDefaultReservation(null);
  expect(press('reservation')).toEqual([['timeslot', false]]);
  expect(press('other')).toEqual([]);
});

test('while an order is changed, how and where to shop stays', async () => {
  const { services } = await openHeader({ intent: 'pickup' });
  putOrderInCart(services);
  await waitFor(() => expect(screen.getByRole('button', { name: 'Pickup' })).toHaveProperty('disabled', true));
  await userEvent.click(screen.getByRole('button', { name: 'Choose how you would like to shop' }));
  expect(services.shoppingSelectorService.isShowing()).toBe(false);
});
