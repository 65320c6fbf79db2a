import { screen, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { UserAddress } from '../../../shared/records/user';
import { openShop } from '../../../testing';
import { areAddressesSame, createRecommendationsList, isAddressComplete } from './addressRules';
import { AddressValidationService } from './addressValidationService';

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

test.each<[string, UserAddress, boolean]>([
  [
    'other names, numbers and wishes',
    { first_name: 'Jo', phone_number: '1', instructions: 'Ring', address3: 'A' },
    true,
  ],
  ['another flat', { address2: 'Unit 5' }, false],
  ['another postal code', { postal_code: '27602' }, false],
])('%s: the same place or not', (_, change, isSame) => {
  expect(areAddressesSame(address, { ...address, ...change })).toBe(isSame);
});

test.each<[string, UserAddress | undefined, (keyof UserAddress)[], boolean]>([
  ['all', address, [], true],
  ['no number', { ...address, phone_number: '' }, [], false],
  ['no number where none is asked', { ...address, phone_number: '' }, ['phone_number'], true],
  ['nothing', undefined, [], false],
])('an address with %s is complete or not', (_, given, optional, isComplete) => {
  expect(isAddressComplete(given, optional)).toBe(isComplete);
});

const better = { address1: '12 Main Street', city: 'RALEIGH', province: 'NC', postal_code: '27601-1234' };

test('a suggestion that says the same in other letters is none', () => {
  const found = createRecommendationsList([{ address1: '12 MAIN ST', city: 'raleigh' }, better], address);
  expect(found).toEqual([
    {
      address1: { value: '12 Main Street', changed: true },
      city: { value: 'RALEIGH', changed: false },
      province: { value: 'NC', changed: false },
      postal_code: { value: '27601-1234', changed: true },
    },
  ]);
});

/** What becomes of the address once the server has looked it over, and the window that asks. */
const settle = async (changes: UserAddress) => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  await services.auth.ready();
  const entered = { ...address, ...changes };
  const settled = services.get(AddressValidationService).settleAddress(entered);
  settled.catch(() => {});
  const find = async () => within(await screen.findByRole('dialog', { name: 'Validate Your Delivery Address' }));
  return { entered, find, settled, services };
};

test('an address that is right is taken as it is', async () => {
  const { entered, settled } = await settle({ city: 'RALEIGH' });
  expect(await settled).toBe(entered);
});

test('the suggested form is chosen first, and keeps what it says nothing of', async () => {
  const { entered, find, settled } = await settle({ city: 'Ralley' });
  await userEvent.click(await (await find()).findByRole('button', { name: 'CONFIRM' }));
  expect(await settled).toEqual({ ...entered, city: 'Raleigh' });
});

test('the address as entered can be kept', async () => {
  const { entered, find, settled } = await settle({ city: 'Ralley' });
  const dialog = await find();
  await userEvent.click(await dialog.findByRole('radio', { name: /Ralley/ }));
  await userEvent.click(dialog.getByRole('button', { name: 'CONFIRM' }));
  expect(await settled).toEqual(entered);
});

test('an address that nobody knows can be edited', async () => {
  const { entered, find, settled, services } = await settle({ postal_code: '99999' });
  const edited = vi.fn();
  services.rootScope.on('editAddressItem', edited);
  const dialog = await find();
  await dialog.findByText('The following address could not be validated:');
  await userEvent.click(dialog.getByRole('button', { name: 'GO BACK AND EDIT ADDRESS' }));
  await expect(settled).rejects.toBeUndefined();
  expect(edited).toHaveBeenCalledWith({ itemId: 7, initialAddress: entered });
});
