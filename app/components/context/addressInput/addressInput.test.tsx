/*
 * Checks how places are converted to addresses and how `AddressAutocomplete` treats a selection.
 * The conversion is tested with handmade address parts. The field is tested in a rendered
 * component with the services of `openShop`, following one selection through further typing, blur
 * and clearing.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { openShop } from '../../../testing';
import { AddressAutocomplete } from './AddressAutocomplete';
import { toAddress } from './addressSearchService';

/**
 * Builds one address component, whose short name equals the long one unless it is given.
 */
const part = (type: string, long_name: string, short_name = long_name) => ({ types: [type], long_name, short_name });
/**
 * The longer postal code shows that just the first five characters are kept: `27514-1234` becomes
 * `27514`.
 */
const town = [part('administrative_area_level_1', 'North Carolina', 'NC'), part('postal_code', '27514-1234')];
const state = { province: 'North Carolina', province_short: 'NC', postal_code: '27514' };

// The second row has neither a street number nor a `locality`. It covers a street without a
// leading space and the fallback to `administrative_area_level_3`.
test.each<[string, typeof town, string, string]>([
  [
    'city',
    [part('street_number', '1'), part('route', 'Main Street'), part('locality', 'Cary')],
    '1 Main Street',
    'Cary',
  ],
  ['township', [part('route', 'Main Street'), part('administrative_area_level_3', 'Cary')], 'Main Street', 'Cary'],
])('`toAddress` converts a place with a %s', (_, parts, address1, city) => {
  // An empty location is enough, since `toAddress` only checks that there is one.
  const place = { address_components: [...parts, ...town], geometry: { location: {} } };
  expect(toAddress(place)).toEqual({ address1, city, ...state });
  // Places without coordinates are not usable.
  expect(toAddress({ ...place, geometry: undefined })).toEqual({});
});

test('a selected suggestion is restored on blur, and cleared with the field', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  const onAddressSelected = vi.fn();
  const page = render(
    <ServicesContext value={services}>
      <AddressAutocomplete
        selectId="address"
        ariaLabel="Your address"
        requireFullAddress
        onAddressSelected={onAddressSelected}
      />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  const field = screen.getByRole<HTMLInputElement>('combobox', { name: 'Your address' });
  // `requireFullAddress` filters out suggestions that are a mere postal code, so this query ends
  // with the message for an empty list.
  await userEvent.type(field, '27514');
  await screen.findAllByText('No addresses found');
  await userEvent.clear(field);
  await userEvent.type(field, '100 westw');
  await userEvent.click(await screen.findByRole('option', { name: /100 Westwood Drive/ }));
  expect(onAddressSelected).toHaveBeenLastCalledWith(expect.objectContaining({ label: '100 Westwood Drive' }));
  const selectedText = field.value;
  expect(selectedText).toMatch(/^100 Westwood Drive Chapel Hill/);

  // More text changes what is typed but not what is selected, so leaving the field brings the
  // selected text back.
  await userEvent.type(field, ' and more');
  await userEvent.tab();
  expect(field.value).toBe(selectedText);
  await userEvent.clear(field);
  // Clearing calls the callback with no argument at all, by which the parent learns that the
  // address is gone.
  expect(onAddressSelected).toHaveBeenLastCalledWith();
});
