import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { clickButton, openShop, startServices } from '../../../testing';
import { AlcoholValidation } from './alcoholValidation';

test.each([
  ['03042005', true, '21 years on this day'],
  ['03052005', false, 'a day short of 21 years'],
  ['02292004', true, 'the 29th of a February that has one'],
  ['02292001', false, 'the 29th of a February that has none'],
  ['13011990', false, 'a thirteenth month'],
  ['04311990', false, 'the 31st of April'],
  ['0304200', false, 'seven digits'],
])('alcohol for who was born %s: %s (%s)', (date, isAllowed) => {
  const validation = startServices('/404').services.get(AlcoholValidation);
  vi.setSystemTime('2026-03-04T00:00:01');
  onTestFinished(() => void vi.useRealTimers());
  expect(validation.isDateOfBirthValid(date)).toBe(isAllowed);
});

test('who is told about alcohol at the cart stays there with one press', async () => {
  const { services } = openShop('/checkout/cart', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [{ id: 1101, quantity: 1 }] },
  });
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.cart'));
  services
    .get(AlcoholValidation)
    .openError({ isAlcoholError: true })
    .result.catch(() => {});
  const ok = await screen.findByRole('button', { name: 'Ok' });
  expect(screen.getByRole('dialog').textContent).not.toMatch(/deliver/i);
  await userEvent.click(ok);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
  expect(services.router.globals.current.name).toBe('main.checkout.cart');
});

test('a date of birth is asked for until it is one of somebody old enough', async () => {
  const { services } = openShop('/404');
  await screen.findByRole('heading', { name: 'Page not found' });
  const validation = services.get(AlcoholValidation);
  const isDone = vi.fn();
  void validation.open().then(isDone);
  const field = await screen.findByLabelText('Date of birth');
  const goOn = screen.getByRole('button', { name: 'Continue' }) as HTMLButtonElement;
  await userEvent.type(field, '0101202');
  expect([goOn.disabled, field.getAttribute('aria-invalid')]).toEqual([true, null]);
  await userEvent.type(field, '0');
  await waitFor(() => expect(field.getAttribute('aria-invalid')).toBe('true'));
  expect(goOn.disabled).toBe(true);
  await userEvent.clear(field);
  await userEvent.type(field, '01011980');
  await userEvent.click(goOn);
  await waitFor(() => expect(isDone).toHaveBeenCalled());
  expect(validation.getDateOfBirth()).toBe('01011980');
});

test('whoever would rather not say how old he is comes back to his cart', async () => {
  const { router } = openShop('/checkout/v2/cart', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', signedIn: 'emma', storeId: 205, cart: [{ id: 1101, quantity: 1 }] },
  }).services;
  await screen.findByRole('heading', { name: 'Review Cart' });
  await router.stateService.go('main.checkout.checkoutPage');
  await screen.findByLabelText('Date of birth');
  await clickButton('Close');
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.cartV2'));
});
