/*
 * Checks the address rules as plain functions first, then the whole settling of an address through
 * a started shop. The rule tables derive their cases from one complete `address` by overriding
 * single fields. The later tests use `validate`, which starts `settleAddress` without waiting for
 * its outcome, because the promise stays pending while the dialog is open. A test then finds the
 * dialog, acts as the shopper and awaits `result` last.
 */
import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { UserAddress } from '../../../shared/records/user';
import { openShop } from '../../../testing';
import { areAddressesSame, createRecommendationsList, isAddressComplete } from './addressRules';
import { settleAddress } from './settleAddress';

/**
 * Each field that `isAddressComplete` requires is filled here, so a case that empties one field
 * fails for that field alone.
 */
const address = {
  id: 7,
  first_name: 'Emma',
  last_name: 'Hill',
  phone_number: '9195550123',
  address1: '12 Main St.',
  address2: 'Unit 4',
  city: 'Raleigh',
  province: 'NC',
  postal_code: '27601',
};

// A row passes if the changed fields lie outside `LOCATION_FIELDS`. `instructions` and `address3`
// are not compared, so they may differ, while 'Unit 4' against 'Unit 5' in `address2` makes
// another address.
test.each<[string, UserAddress, boolean]>([
  [
    'true for other contact fields and instructions',
    { first_name: 'Jo', phone_number: '1', instructions: 'Ring', address3: 'A' },
    true,
  ],
  ['false for another apartment', { address2: 'Unit 5' }, false],
  ['false for another postal code', { postal_code: '27602' }, false],
])('`areAddressesSame` is %s', (_, change, isSame) => {
  expect(areAddressesSame(address, { ...address, ...change })).toBe(isSame);
});

// An empty string counts as missing. The `undefined` row works because the parameter defaults to
// `{}`, which then lacks `address1`.
test.each<[string, UserAddress | undefined, (keyof UserAddress)[], boolean]>([
  ['true for all fields', address, [], true],
  ['false without a phone number', { ...address, phone_number: '' }, [], false],
  ['true without a phone number if that is optional', { ...address, phone_number: '' }, ['phone_number'], true],
  ['false without an address', undefined, [], false],
])('`isAddressComplete` is %s', (_, given, optional, isComplete) => {
  expect(isAddressComplete(given, optional)).toBe(isComplete);
});

/**
 * Has no `address2`, and the expected recommendation has no entry for it either: a field that the
 * suggestion lacks is not reported as changed.
 */
const suggestion = { address1: '12 Main Street', city: 'RALEIGH', province: 'NC', postal_code: '27601-1234' };

test('`createRecommendationsList` omits suggestions that differ only in case and dots', () => {
  // '12 MAIN ST' against '12 Main St.' and 'raleigh' against 'Raleigh' give no changed field, so
  // the first suggestion is dropped. The second stays because 'Street' and the longer postal code
  // are real changes, although its city differs only in case.
  const found = createRecommendationsList([{ address1: '12 MAIN ST', city: 'raleigh' }, suggestion], address);
  expect(found).toEqual([
    {
      address1: { value: '12 Main Street', changed: true },
      city: { value: 'RALEIGH', changed: false },
      province: { value: 'NC', changed: false },
      postal_code: { value: '27601-1234', changed: true },
    },
  ]);
});

/** Starts the validation of an address. Returns its result and a function to find the dialog. */
const validate = async (changes: UserAddress) => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  await services.auth.ready();
  const entered = { ...address, ...changes };
  const result = settleAddress(services, entered);
  // Marks a rejection as handled while the test is still busy with the dialog; otherwise the
  // runner could report it as unhandled. `result` itself still rejects for the test that expects
  // it.
  result.catch(() => {});
  // A function rather than a value, since a valid address opens no dialog and waiting for one
  // would fail. The dialog's code is imported on demand, so the query has to wait.
  const find = async () => within(await screen.findByRole('dialog', { name: 'Validate Your Delivery Address' }));
  return { entered, find, result, services };
};

test('a valid address is returned unchanged', async () => {
  const { entered, result } = await validate({ city: 'RALEIGH' });
  // `toBe` demands the very object that was passed in, not an equal copy.
  expect(await result).toBe(entered);
});

test('the suggested address is preselected and keeps fields that the suggestion lacks', async () => {
  const { entered, find, result } = await validate({ city: 'Ralley' });
  await userEvent.click(await (await find()).findByRole('button', { name: 'CONFIRM' }));
  expect(await result).toEqual({ ...entered, city: 'Raleigh' });
});

test('the entered address is returned if the shopper selects it', async () => {
  const { entered, find, result } = await validate({ city: 'Ralley' });
  const dialog = await find();
  await userEvent.click(await dialog.findByRole('radio', { name: /Ralley/ }));
  await userEvent.click(dialog.getByRole('button', { name: 'CONFIRM' }));
  expect(await result).toEqual(entered);
});

test('an unknown address can be edited', async () => {
  const { entered, find, result, services } = await validate({ postal_code: '99999' });
  const edited = vi.fn();
  // Must listen before the click, as the event is sent while the shopper goes back.
  services.rootScope.on('editAddressItem', edited);
  const dialog = await find();
  await dialog.findByText('The following address could not be validated:');
  await userEvent.click(dialog.getByRole('button', { name: 'GO BACK AND EDIT ADDRESS' }));
  // Going back rejects without a reason, so callers can tell it from a failed request, which would
  // carry an error.
  await expect(result).rejects.toBeUndefined();
  expect(edited).toHaveBeenCalledWith({ initialAddress: entered });
});
