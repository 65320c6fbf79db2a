/*
 * Checks the age rule on its own and then both alcohol dialogs inside a running shop. The dialog
 * tests go through `AlcoholValidation` or the checkout page, and look at the outcome a shopper
 * would notice: the enabled button, the error mark and the page that is open afterwards.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { clickButton, openShop, startServices } from '../../../testing';
import { AlcoholValidation } from './alcoholValidation';

// The dates are relative to the clock set below, March 4th, 2026: someone born on 03/04/2005 turns
// 21 that day, someone born on 03/05/2005 a day later.
test.each([
  ['03042005', true, '21 years on this day'],
  ['03052005', false, 'a day short of 21 years'],
  ['02292004', true, 'the 29th of February in a leap year'],
  ['02292001', false, 'the 29th of February in a common year'],
  ['13011990', false, 'month 13'],
  ['04311990', false, 'April 31st'],
  ['0304200', false, 'seven digits'],
])('`isDateOfBirthValid` for %s is %s (%s)', (date, isAllowed) => {
  const validation = startServices('/404').services.get(AlcoholValidation);
  // Without an offset this is local time, one second into the birthday, so the whole day has to
  // count.
  vi.setSystemTime('2026-03-04T00:00:01');
  onTestFinished(() => void vi.useRealTimers());
  expect(validation.isDateOfBirthValid(date)).toBe(isAllowed);
});

test('closing the alcohol error on the cart page keeps the page open', async () => {
  const { services } = openShop('/checkout/cart', {
    profile: 'olderCheckout',
    shopper: { intent: 'pickup', signedIn: 'noah', cart: [{ id: 1101, quantity: 1 }] },
  });
  // The error must open on top of the cart page, so the redirects of the start have to be over.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.checkout.cart'));
  services.get(AlcoholValidation).openError({ isAlcoholError: true });
  const ok = await screen.findByRole('button', { name: 'Ok' });
  // This shopper picks the order up, so reasons about delivery must not appear.
  expect(screen.getByRole('dialog').textContent).not.toMatch(/deliver/i);
  await userEvent.click(ok);
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
  expect(services.router.globals.current.name).toBe('main.checkout.cart');
});

test('the date of birth dialog accepts only dates of sufficient age, also without leading zeros', async () => {
  const { services } = openShop('/404');
  await screen.findByRole('heading', { name: 'Page not found' });
  const validation = services.get(AlcoholValidation);
  const isDone = vi.fn();
  void validation.open().then(isDone);
  const field = await screen.findByLabelText('Date of birth');
  const continueButton = screen.getByRole('button', { name: 'Continue' }) as HTMLButtonElement;
  // Seven digits are unfinished: the button is disabled, but no error is shown yet.
  await userEvent.type(field, '0101202');
  expect([continueButton.disabled, field.getAttribute('aria-invalid')]).toEqual([true, null]);
  // The eighth digit completes 01/01/2020, which is too young, so now the error appears.
  await userEvent.type(field, '0');
  await waitFor(() => expect(field.getAttribute('aria-invalid')).toBe('true'));
  expect(continueButton.disabled).toBe(true);
  await userEvent.clear(field);
  await userEvent.type(field, '1/2/1980');
  await userEvent.click(continueButton);
  await waitFor(() => expect(isDone).toHaveBeenCalled());
  // "1/2/1980" was padded part by part to "01", "02" and "1980".
  expect(validation.getDateOfBirth()).toBe('01021980');
});

test('closing the date of birth dialog leads back to the cart', async () => {
  const { router } = openShop('/checkout/v2/cart', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', signedIn: 'emma', storeId: 205, cart: [{ id: 1101, quantity: 1 }] },
  }).services;
  await screen.findByRole('heading', { name: 'Review Cart' });
  await router.stateService.go('main.checkout.checkoutPage');
  await screen.findByLabelText('Date of birth');
  await clickButton('Close');
  // The dialog asks for `main.checkout.cart`; with this profile the shopper ends up on `cartV2`.
  await waitFor(() => expect(router.globals.current.name).toBe('main.checkout.cartV2'));
});
