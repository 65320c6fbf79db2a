/*
 * Checks the profile page within the whole shop against a sandboxed server, and the two birthday
 * conversions on their own. The page tests act through visible controls and then check the body
 * given to `auth.updateProfile`, the message shown or the focus. Calls made directly through
 * `services.userApi` stand for changes from another device, because the page isn't told about
 * them.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';
import { fromDateField, toDateField } from './profileValues';

const PAGE = '/account/profile';
/**
 * This profile is complete, so validation stops a save only if a test enters something invalid.
 */
const options = { profile: 'fullAccount', shopper: { signedIn: true, storeId: 312 } } as const;

/** Finds a text field by its accessible name. */
const field = (name: RegExp) => screen.findByRole<HTMLInputElement>('textbox', { name });
/**
 * Doesn't wait for the button, so a test has to await a field of the form first.
 */
const save = () => screen.getByRole('button', { name: 'Save Changes' });

// The month comes first, so "1-5-1990" is January 5 and gets padded. There is no month 13, so
// "13/05/1990" stays as it is.
test.each([
  ['01/05/1990', '1990-01-05'],
  ['1-5-1990', '1990-01-05'],
  ['13/05/1990', '13/05/1990'],
  [null, ''],
])('the birthday %s shows as %s', (stored, shown) => {
  expect(toDateField(stored)).toBe(shown);
});

// A cleared input is stored as `null`, and text that isn't a date passes unchanged.
test.each([
  ['1990-02-03', '02/03/1990'],
  ['', null],
  ['soon', 'soon'],
])('the date %s is stored as %s', (value, stored) => {
  expect(fromDateField(value)).toBe(stored);
});

test('a save sends the complete profile, including custom fields and changes of other devices', async () => {
  const user = userEvent.setup();
  const { services } = openShop(PAGE, options);
  // Only records the calls; the real update still runs.
  const sent = vi.spyOn(services.auth, 'updateProfile');
  const name = await field(/First name Required/);
  expect(name.getAttribute('aria-label')).toBe('Profile Contact Information First name Required');
  await user.clear(name);
  // The symbol makes the name invalid. The message appears before any save, and the save then
  // focuses the field instead of sending a request.
  await user.type(name, '$am');
  expect(screen.getByText('First name must not contain symbols')).toBeTruthy();
  await user.click(save());
  expect(document.activeElement).toBe(name);
  expect(sent).not.toHaveBeenCalled();

  await user.clear(name);
  await user.type(name, 'Sam');
  // Updates of the user don't overwrite edited fields.
  const { updateProfile } = services.userApi.user;
  // Goes past `services.auth`, so the form learns of the new last name only through `getProfile`
  // on the next line. The edited first name must survive that update.
  await updateProfile({ last_name: 'Moreno' });
  await act(() => services.auth.getProfile());
  expect((await field(/Last name Required/)).value).toBe('Moreno');
  // Not fetched afterwards, unlike the last name: the address can reach the request only because a
  // save fetches the profile again.
  await updateProfile({ delivery_address: { ...services.auth.user?.delivery_address, address1: '9 New Street' } });
  await user.type(await field(/bakery/), 'Sammy');
  await user.click(screen.getByRole('checkbox', { name: 'News' }));
  await user.click(save());
  await screen.findByText('Updated successfully!');
  // The mobile number is expected twice, at the top level and within `phone_numbers`.
  // `customProfileFields` names each level of a nested field, so `BAKERY` and `PICKUP_NAME` are
  // listed separately.
  expect(sent.mock.lastCall?.[0]).toMatchObject({
    first_name: 'Sam',
    last_name: 'Moreno',
    mobile_phone_number: '9195550142',
    phone_numbers: { mobile_phone_number: '9195550142', home_phone_number: '' },
    birthday: '04/12/1988',
    loyalty_card_number: '412345678903',
    delivery_address: { address1: '9 New Street' },
    ext_data: { BAKERY: { PICKUP_NAME: 'Sammy' }, NEWS: true, customProfileFields: ['BAKERY', 'PICKUP_NAME', 'NEWS'] },
  });
  expect(services.auth.user?.first_name).toBe('Sam');
});

// The columns are the server's `dev_message`, the text shown and the field that gets the focus.
// All cases send the same `message`, but only the error of the external service shows it; an
// unknown error gets a general text.
test.each([
  ['Zip code is invalid.', 'Zip code is invalid.', 'delivery_address.postal_code'],
  ['This email is already registered.', 'This email is registered with another account', 'email'],
  ['Error thrown from external service', 'The card office is closed.', undefined],
  ['Who knows', 'Something went wrong', undefined],
])('the server error "%s" is shown as "%s"', async (dev_message, message, fieldName) => {
  const user = userEvent.setup();
  const { sandbox } = openShop(PAGE, options);
  await field(/Last name Required/);
  sandbox.fail('PATCH /user/profile', 400, 1, { dev_message, message: 'The card office is closed.' });
  await user.click(save());
  await screen.findByText(message);
  if (fieldName) expect((document.activeElement as HTMLInputElement).name).toBe(fieldName);
});

test('a save shows a lost connection, and opens the login if the server requires one', async () => {
  const user = userEvent.setup();
  const { sandbox, services } = openShop(PAGE, options);
  // Resolves at once without a login, so that no login dialog gets in the way.
  const prompt = vi.spyOn(services.registrationService, 'promptLogin').mockResolvedValue();
  await field(/Last name Required/);
  sandbox.loseResponse('PATCH /user/profile');
  await user.click(save());
  await screen.findByText(/^The store can’t be reached/);
  // Replaces the lost response with an answer from the server, which leads to the login instead of
  // a connection message.
  sandbox.fail('PATCH /user/profile', 403, 1, { error: 40304, dev_message: 'Old session' });
  await user.click(save());
  await waitFor(() => expect(prompt).toHaveBeenCalledOnce());
});

test('a disabled name field shows no error', async () => {
  // This shopper has a disabled and empty first name, which would otherwise be reported as
  // missing.
  openShop(PAGE, { shopper: { signedIn: 'noah' } });
  expect(await field(/First name Required/)).toMatchObject({ disabled: true, value: '' });
  expect(screen.queryByText('Please enter your first name')).toBeNull();
});

test('an external account is disconnected after a confirmation, and after a new login if the server requires one', async () => {
  const user = userEvent.setup();
  const { sandbox, services } = openShop(PAGE, options);
  const prompt = vi.spyOn(services.registrationService, 'promptLogin').mockResolvedValue();
  // Clicks the button in the account list and then the one in the dialog. Both have the same name,
  // and the dialog's button comes last in the document.
  const disconnect = async () => {
    await user.click(await screen.findByRole('button', { name: 'Disconnect' }));
    await user.click((await screen.findAllByRole('button', { name: 'Disconnect' })).at(-1) as HTMLElement);
  };
  // Fails one request, so the second attempt below succeeds.
  sandbox.fail('PATCH /user/profile', 403, 1, { error: 40304 });
  await disconnect();
  await waitFor(() => expect(prompt).toHaveBeenCalledWith(expect.objectContaining({ state: 'main.account.profile' })));
  await disconnect();
  await screen.findByText('Account disconnected successfully!');
  expect(screen.getByText("You don't have any connected social accounts.")).toBeTruthy();
});

test('an external account that is removed during the confirmation is not disconnected again', async () => {
  const user = userEvent.setup();
  const { services } = openShop(PAGE, options);
  const sent = vi.spyOn(services.auth, 'updateProfile');
  await user.click(await screen.findByRole('button', { name: 'Disconnect' }));
  const question = await screen.findByRole('dialog');
  // Empties the list while the dialog is still open, so the confirmed account is no longer found.
  act(() => services.auth.updateLocalUser({ social_accounts: [] }));
  await user.click(within(question).getByRole('button', { name: 'Disconnect' }));
  // Waits until the answer to the dialog is handled; the check for no request would prove nothing
  // before that.
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(sent).not.toHaveBeenCalled();
});

test('the result of a Trellisco account import is shown once', async () => {
  // Starts on another page, because the stored message has to be there before the profile page
  // mounts and takes it.
  const { services } = openShop('/404', options);
  services.legacyStorage.setItem('postImportError', 'We were unable to transfer your account.');
  await services.auth.ready();
  await services.router.stateService.go('main.account.profile');
  await screen.findByText('We were unable to transfer your account.');
  expect(services.legacyStorage.getItem('postImportError')).toBeNull();
});

test('a second click doesn’t save again, and changes made while the request is pending are kept', async () => {
  const user = userEvent.setup();
  const { sandbox, services } = openShop(PAGE, options);
  await user.type(await field(/First name Required/), 'lia');
  // Keeps the save pending until `release` is called.
  const release = sandbox.holdRequest('PATCH /user/profile');
  const sent = vi.spyOn(services.auth, 'updateProfile');
  await user.click(save());
  // A save fetches the profile before it updates it. Waiting for the update makes sure that the
  // edits below come too late for the request.
  await waitFor(() => expect(sent).toHaveBeenCalled());
  // This click falls into the pending save; the last check expects a single update.
  await user.click(save());
  // Found by its `name` attribute, because the billing address can have a street field with the
  // same label.
  const street = document.querySelector<HTMLInputElement>('[name="delivery_address.address1"]') as HTMLInputElement;
  await user.clear(street);
  await user.type(street, '9 New Street');
  await user.type(await field(/Last name Required/), 'son');
  release();
  await screen.findByText('Updated successfully!');
  // "son" was typed after the saved "Carter", so "Carterson" shows that the reset after the save
  // kept the later edit.
  expect([street.value, (await field(/Last name Required/)).value]).toEqual(['9 New Street', 'Carterson']);
  expect(sent).toHaveBeenCalledOnce();
});
