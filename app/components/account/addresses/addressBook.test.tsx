/*
 * Tests the address book through the rendered shop with a sandbox in place of the server, apart
 * from one table test of the address matching. Most tests open the account page directly, while
 * `openBook` mounts the component with other props on a temporary route. Another device is
 * imitated by sending requests through `http` directly, which changes the server's data without
 * `AddressList` noticing. Failures, lost responses and delays are set up in the sandbox before the
 * step that meets them.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { clickButton, openShop } from '../../../testing';
import { accountPage } from '../frame/accountPage';
import { AddressBook, type AddressBookProps } from './AddressBook';
import { findMatchingAddress } from './matchingAddress';

const shopper = { signedIn: true, storeId: 312 };
const PAGE = '/account/delivery-address';

/**
 * `home` and `flat` differ only in `id` and `address2`, so a place without a unit matches both.
 * `work` shares the city but not the postal code.
 */
const home = { id: 1, address1: '1 Main St', city: 'Durham', postal_code: '27701', last_name: 'Hill' };
const flat = { ...home, id: 2, address2: 'Unit 4' };
const work = { ...home, id: 3, address1: '5 Oak Ave', postal_code: '27601' };

// The id wins even if the city differs, and "3" equals 3. Without an id the postal code has to
// match: 27701 with "Cary" still finds address 1, the first of two candidates, whereas 99999 finds
// nothing despite the matching city.
test.each<[string, UserAddress, number | undefined]>([
  ['its id', { id: '3', city: 'Raleigh' }, 3],
  ['its distinctive fields', { postal_code: '27701', address1: '1 Main St', address2: 'Unit 4' }, 2],
  ['its position in the list if several match', { postal_code: '27701', city: 'Durham' }, 1],
  ['its postal code if the city differs', { postal_code: '27701', city: 'Cary' }, 1],
  ['nothing if the postal code differs', { postal_code: '99999', city: 'Durham' }, undefined],
])('a saved address is found by %s', (_, place, id) => {
  expect(findMatchingAddress([home, flat, work], place)?.id).toBe(id);
});

test('the address book validates, saves, opens and deletes an address', async () => {
  const user = userEvent.setup();
  const { sandbox } = openShop(PAGE, { shopper });
  await user.click(await screen.findByRole('button', { name: /Add New Address/ }));
  await user.type(screen.getByLabelText(/Address 1/), '1 Main St');
  await user.type(screen.getByLabelText(/City/), 'Durham');
  await user.selectOptions(screen.getByLabelText(/Select a state/), 'NC');
  // Three digits fail the postal code pattern, so this submit stops in the form and no request is
  // sent.
  await user.type(screen.getByLabelText(/Zip code/), '277');
  await user.click(screen.getByRole('button', { name: 'Save' }));
  expect(await screen.findByText('Please enter a zip code')).toBeTruthy();
  expect(document.activeElement).toBe(screen.getByLabelText(/Zip code/));

  sandbox.fail('POST /user_addresses', 400, 1, { message: 'Nobody lives there.' });
  // Types into whatever has the focus, which is why the focus is checked first. "277" becomes
  // "27701-1234", and the list later shows it as 27701.
  await user.keyboard('01-1234{Enter}');
  expect(await screen.findByText('Nobody lives there.')).toBeTruthy();
  // The form kept its values after the rejected request, so a second click is enough.
  await user.click(screen.getByRole('button', { name: 'Save' }));
  expect(await screen.findByText('Address saved successfully!')).toBeTruthy();

  await user.click(screen.getByRole('button', { name: 'Edit 1 Main St, Durham, NC 27701' }));
  // Opening a form removes the message of the previous save.
  expect(screen.queryByText('Address saved successfully!')).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Cancel' }));
  // The Edit button was unmounted while the form was open, so this checks that the focus returns
  // to the new one.
  expect(document.activeElement).toBe(screen.getByRole('button', { name: 'Edit 1 Main St, Durham, NC 27701' }));

  sandbox.fail('DELETE /user_addresses/:id', 400, 1, { message: 'Not now.' });
  // Used twice: the first deletion is refused and must leave the entry in place, or the second
  // call wouldn't find its button.
  const remove = async () => {
    await user.click(screen.getByRole('button', { name: 'Delete 1 Main St, Durham, NC 27701' }));
    await user.click(await screen.findByRole('button', { name: 'Yes' }));
  };
  await remove();
  expect(await screen.findByText('Not now.')).toBeTruthy();
  await remove();
  expect(await screen.findByText('Address deleted successfully!')).toBeTruthy();
  expect(screen.queryByText(/1 Main St/)).toBeNull();
});

test('changes of the saved delivery address update the context', async () => {
  const user = userEvent.setup();
  // An unavailable item, which is reported only if the store changes.
  const { sandbox, services } = openShop(PAGE, { shopper: { ...shopper, cart: [{ id: 1101, quantity: 1 }] } });
  const { addressList, auth } = services;
  // Waits until the list is loaded. Before that `getDefault()` returns nothing, and the context
  // would be set from an empty address.
  const entry = await screen.findByRole('button', { name: /^Edit 418/ });
  await auth.setContext({ ...auth.getContextFromAddress(addressList.getDefault() ?? {}), intent: 'delivery' });
  await user.click(entry);
  await user.clear(screen.getByLabelText(/Address 1/));
  // Only the response gets lost, so the shopper sees an error although the server may have stored
  // the change. Submitting the unchanged form again must still succeed.
  sandbox.loseResponse('PUT /user_addresses/:id');
  await user.type(screen.getByLabelText(/Address 1/), '9 Elm Road{Enter}');
  await screen.findByText(/^The store can’t be reached/);
  await user.type(screen.getByLabelText(/Address 1/), '{Enter}');
  await screen.findByText('Address saved successfully!');
  // The success message may appear before the context has changed, so this polls.
  await waitFor(() => expect(auth.getContext().street_address).toBe('9 Elm Road'));

  // The store doesn't deliver there.
  await auth.update({ store_id: 205 });
  await user.click(screen.getByRole('button', { name: /^Edit 9 Elm/ }));
  await user.clear(screen.getByLabelText(/Zip code/));
  await user.type(screen.getByLabelText(/Zip code/), '28209{Enter}');
  // The dialogs come one after the other: first the address, then the other store, and at last the
  // unavailable item in the cart.
  for (const _ of ['the address', 'another store']) await clickButton('Yes');
  await clickButton('Continue Anyway');
  // Store and postal code are compared together, so the test passes only once both have changed.
  await waitFor(() => expect([auth.getStore(), auth.getContext().deliveryPostalCode]).toEqual([644, '28209']));

  // After the deletion the context keeps the postal code.
  await user.click(screen.getByRole('button', { name: /^Delete 9 Elm/ }));
  await clickButton('Yes');
  // Deleting the address clears its id and street in the context, but the shopper's area remains
  // known.
  const left = { address_id: '', street_address: '', deliveryPostalCode: '28209' };
  await waitFor(async () => expect((await auth.fetch()).context).toMatchObject(left));
});

// The corrected address keeps the unit from the other device next to the street typed here. The
// deleted one is created anew from the form, so its line has no unit.
test.each([
  ['corrected', '9 Elm Road, Apt 2B, Chapel Hill, NC 27516'],
  ['deleted', '9 Elm Road, Chapel Hill, NC 27516'],
])('an address that was %s on another device is saved with the local changes', async (change, line) => {
  const user = userEvent.setup();
  const { services } = openShop(PAGE, { shopper });
  const { addressList, http } = services;
  const entry = await screen.findByRole('button', { name: /^Edit 418/ });
  // The id goes into the request path, the remaining fields into the body.
  const { id = '', ...address } = addressList.getDefault() ?? {};
  if (change === 'deleted') await http.request('DELETE', ['user_addresses', id], { body: { id } });
  else await http.request('PUT', ['user_addresses', id], { body: { ...address, address2: 'Apt 2B' } });
  await user.click(entry);
  // The form must have caught up with the server before typing starts. A deleted address turns
  // into the form for a new one, and a corrected one shows the added unit.
  if (change === 'deleted') await screen.findByText('Add Address');
  else await waitFor(() => expect(field(/Address 2/)).toBe('Apt 2B'));
  await user.clear(screen.getByLabelText(/Address 1/));
  await user.type(screen.getByLabelText(/Address 1/), '9 Elm Road{Enter}');
  await screen.findByText(line);
});

test('the page shows changes of another device', async () => {
  const { services } = openShop('/account/profile', { shopper });
  const { addressList, http, router } = services;
  // The old list has to be loaded before the change is made. Otherwise the first fetch would
  // already contain it, and the test would prove nothing.
  await waitFor(() => expect(addressList.hasAddressItems).toBe(true));
  const { id = '', ...address } = addressList.getDefault() ?? {};
  await http.request('PUT', ['user_addresses', id], { body: { ...address, address2: 'Apt 2B' } });
  router.urlService.url(PAGE);
  await screen.findByText(/Apt 2B/);
});

test('saving one field of an address keeps other fields that another device has changed', async () => {
  const user = userEvent.setup();
  const { services } = openShop(PAGE, { shopper });
  await user.click(await screen.findByRole('button', { name: /^Edit 418/ }));
  // The form is already open here, so it still holds the old street when the other device changes
  // it.
  const [{ id = '', ...address } = {}] = await services.addressList.getAddresses();
  await services.http.request('PUT', ['user_addresses', id], { body: { ...address, address1: '481 Westwood Drive' } });
  // Appends to the existing text, which makes the instructions the only edited field.
  await user.type(screen.getByLabelText(/Delivery instructions/), ' Code 4711');
  await user.click(screen.getByRole('button', { name: 'Save' }));
  await screen.findByText('Address saved successfully!');
  // Fetches the list again instead of reading `addressItems`, so that the server's data is
  // checked.
  expect((await services.addressList.fetchAddresses())[0]).toMatchObject({
    address1: '481 Westwood Drive',
    instructions: expect.stringContaining('Code 4711'),
  });
});

test('an empty address book opens the form with the data of the profile', async () => {
  const user = userEvent.setup();
  const { sandbox } = openShop(PAGE, { shopper: { signedIn: 'noah', storeId: 312 } });
  // The profile has the full name of the state, whereas the select expects "NC".
  const place = { city: 'Durham', province: 'North Carolina', deliveryPostalCode: '27701' };
  const context = { street_address: '1 Main St', ...place };
  // Holds the profile back until a city has been typed, to get the order in which late data could
  // overwrite input.
  const release = sandbox.holdRequest('GET /user/profile');
  sandbox.fail('GET /user/profile', 200, 2, { context });
  await user.type(await screen.findByLabelText(/City/), 'Raleigh');
  release();
  const fields = [/Address 1/, /City/, /Select a state/, /Zip code/];
  // The typed "Raleigh" wins over "Durham" from the profile, and the untouched fields are filled
  // in.
  await waitFor(() => expect(fields.map(field)).toEqual(['1 Main St', 'Raleigh', 'NC', '27701']));
});

test('the address book shows no error if the profile, which only fills in missing fields, fails', async () => {
  const { sandbox, services } = openShop(PAGE, { shopper });
  // `home` has no phone number, so loading the list asks for the profile as well. The list has to
  // appear although that request fails.
  sandbox.respondWith('GET /user_addresses', () => Response.json({ items: [home] }), 9);
  sandbox.loseRequest('GET /user/profile', 99);
  await screen.findByText(/1 Main St/);
  const getProfile = vi.spyOn(services.auth, 'getProfile');
  await clickButton(/Add New Address/);
  // Waits for the profile request of the form to fail. Without this the check for dialogs could
  // run too early and pass for no reason.
  await expect(getProfile.mock.results[0]?.value).rejects.toThrow();
  expect(services.modals.dialogs).toEqual([]);
});

test('the form keeps its values if the shopper returns from the validation of an unknown address', async () => {
  const user = userEvent.setup();
  const { services } = openShop(PAGE, { profile: 'fullAccount', shopper });
  await user.click(await screen.findByRole('button', { name: /Add New Address/ }));
  // Shows that the profile has arrived, so it can't change the form while the test types.
  await waitFor(() => expect(field(/First name/)).toBe('Emma'));
  await user.type(screen.getByLabelText(/Address 1/), '1 Main St');
  // Misspelled on purpose: the validation doesn't accept it at once and opens a dialog.
  await user.type(screen.getByLabelText(/City/), 'Ralley');
  await user.selectOptions(screen.getByLabelText(/Select a state/), 'NC');
  await user.type(screen.getByLabelText(/Zip code/), '27601');
  await user.click(screen.getByRole('button', { name: 'Save' }));
  // Going back rejects the validation without a reason, so nothing is saved and the fields must
  // stay as typed.
  await user.click(await screen.findByRole('button', { name: 'GO BACK AND EDIT ADDRESS' }));
  expect([field(/Address 1/), field(/City/)]).toEqual(['1 Main St', 'Ralley']);

  await user.click(screen.getByRole('button', { name: 'Save' }));
  await user.click(await screen.findByRole('button', { name: 'CONFIRM' }));
  // The list shows "Raleigh", so the confirmed address was saved and not the typed one.
  await screen.findByText('1 Main St, Raleigh, NC 27601');
  const { addressList } = services;
  // New addresses are put first, so `getDefault()` is the one just saved.
  expect(addressList.checkAddressValidated(addressList.getDefault()?.id ?? '')).toBe(true);
});

/**
 * The tests above can use this constant because their bodies run only after the whole module has
 * been evaluated.
 */
const field = (label: RegExp) => (screen.getByLabelText(label) as HTMLInputElement).value;

/** Opens the address book as a part of another page. */
async function openBook(props: AddressBookProps, before?: (services: Services) => Promise<unknown>) {
  const shop = openShop('/account', { shopper });
  const { router } = shop.services;
  await screen.findByRole('navigation', { name: 'Account' });
  // Runs before the address book is mounted, so a test can change the server's data first.
  await before?.(shop.services);
  const Page = () => <AddressBook {...props} />;
  // The route exists only in this shop. It lies below the account state, so the page appears
  // inside the account frame.
  router.stateRegistry.register({ name: 'main.account.test', ...accountPage(Page) });
  await router.stateService.go('main.account.test');
  return shop;
}

test('the current address is selected, and deselected when it is deleted', async () => {
  const user = userEvent.setup();
  const onSelect = vi.fn();
  await openBook({
    selectableAddresses: 'radio',
    selectAddressCallback: onSelect,
    currentAddress: { postal_code: '27514', city: 'Chapel Hill' },
  });
  const [first, second] = await screen.findAllByRole<HTMLInputElement>('radio');
  await waitFor(() => expect(second?.checked).toBe(true));
  // The initial selection is reported like a click, without a value for `saveSelectedAddress`.
  expect(onSelect).toHaveBeenCalledWith(expect.objectContaining({ address1: '200 East Franklin Street' }), undefined);
  await user.click(first as HTMLElement);
  expect(onSelect).toHaveBeenLastCalledWith(expect.objectContaining({ address1: '418 Westwood Drive' }), undefined);
  await user.click(screen.getByRole('button', { name: /^Delete 418/ }));
  await user.click(await screen.findByRole('button', { name: 'Yes' }));
  // Deleting the selected address reports an empty object, which tells the parent that nothing is
  // selected any more.
  await waitFor(() => expect(onSelect).toHaveBeenLastCalledWith({}, undefined));
});

test('the form opens for the current address if another device has deleted it', async () => {
  const onSelect = vi.fn();
  const place = { address1: '418 Westwood Drive', city: 'Chapel Hill', postal_code: '27516' };
  const props = { selectableAddresses: 'radio', selectAddressCallback: onSelect, currentAddress: place } as const;
  // The deletion happens before the address book looks for the current address, so no saved
  // address matches it.
  await openBook(props, async ({ addressList, http }) => {
    const [{ id = '' } = {}] = await addressList.getAddresses();
    await http.request('DELETE', ['user_addresses', id], { body: { id } });
  });
  await screen.findByText('Add Address');
  expect(field(/Address 1/)).toBe('418 Westwood Drive');
  // An address that is only prefilled in the form must not be reported as selected.
  expect(onSelect).not.toHaveBeenCalled();
});

test('an address is selected only after the removal of prescriptions is confirmed', async () => {
  const user = userEvent.setup();
  const onSelect = vi.fn();
  const { services } = await openBook({ selectableAddresses: 'button', selectAddressCallback: onSelect });
  // Pretends that the cart has a prescription, so each selection has to be confirmed first.
  vi.spyOn(services.cartService, 'cartHasRxItem').mockReturnValue(true);
  const select = () => user.click(screen.getByRole('button', { name: /^Select 418/ }));
  await screen.findByText(/418 Westwood/);
  await select();
  await user.click(await screen.findByRole('button', { name: 'Stay in current location' }));
  // Staying must drop the selection entirely. The second attempt then shows that a new dialog
  // opens and that confirming it lets the callback run.
  expect(onSelect).not.toHaveBeenCalled();
  await select();
  await user.click(await screen.findByRole('button', { name: 'Continue with New Location' }));
  await waitFor(() => expect(onSelect).toHaveBeenCalled());
});
