/*
 * Runs the account import and the account link against a sandboxed shop, checking when each dialog
 * appears, what closing it does and how a failed import is reported. Tests that only need the
 * services start them with `startServices`, while those that look for dialogs or pages use
 * `openShop`. Nearly all wait for the user's store first and only then broadcast events or call
 * the link and import services. Requests are held, delayed or dropped through the sandbox to force
 * a particular order of events.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { User } from '../../../shared/records/user';
import { clickButton, openShop, type Shopper, startServices } from '../../../testing';
import { AccountImport } from './accountImport';
import { CustomerLink } from './customerLink';

/**
 * Starts the services on a page that needs no dialog and returns them once the shopper's store is
 * known. The optional `url` allows another start page.
 */
async function open(shopper: Shopper, url = '/404') {
  const shop = startServices(url, { profile: 'accountLinks', shopper });
  // Time slots would request the link, too.
  shop.sandbox.holdRequest('GET /timeslots');
  // The user record is filled in asynchronously, so a caller that changed it earlier could have
  // its changes overwritten or find no user at all.
  await waitFor(() => expect(shop.services.auth.user?.store).toBeDefined());
  return shop.services;
}

// Only the first row expects the dialog: a registration with an unchanged user. The context
// `constructor` is a key that every plain object inherits, so a lookup by context must not mistake
// it for a configured one. The last three rows keep the right context and change one field of the
// user each, which is enough to suppress the dialog.
test.each<[boolean, unknown, Partial<User>]>([
  [true, 'onRegistration', {}],
  [false, 'passwordChange', {}],
  [false, 'constructor', {}],
  [false, undefined, {}],
  [false, 'onRegistration', { status: 'trial' }],
  [false, 'onRegistration', { tl_user_id: null }],
  [false, 'onRegistration', { tl_import_opt_out: true }],
])('`shouldOpenModal` of the import: %s after "%s" for %o', async (expected, context, changes) => {
  const services = await open({ signedIn: 'emma', intent: 'pickup' });
  // The change is made locally, after sign-in, so each row starts from the same sandbox shopper
  // and differs in these fields alone.
  services.auth.updateLocalUser(changes);
  expect(services.get(AccountImport).shouldOpenModal(context)).toBe(expected);
});

// The last column is the number of requests to paths starting with `users`. Emma and Noah with
// delivery both cost one request, but only Emma gets the dialog. Pickup, an account that is
// already linked and a guest are decided without asking the server, hence 0.
test.each([
  [true, 'emma', 'delivery', {}, 1],
  // A Trellisco account is created automatically.
  [false, 'noah', 'delivery', {}, 1],
  [false, 'emma', 'pickup', {}, 0],
  [false, 'emma', 'delivery', { tl_linked: true }, 0],
  [false, undefined, 'delivery', {}, 0],
] as const)(
  '`shouldShowModal` of the link: %s for the shopper %s, %s, %o',
  async (expected, signedIn, intent, changes, requests) => {
    const services = await open({ signedIn, intent });
    services.auth.updateLocalUser(changes);
    // Spying starts after sign-in, so requests made while the shop was starting are not counted.
    const send = vi.spyOn(services.http, 'request');
    expect(await services.get(CustomerLink).shouldShowModal()).toBe(expected);
    expect(send.mock.calls.filter(([, path]) => String(path).startsWith('users'))).toHaveLength(requests);
  },
);

test('a postponed link is not requested again, but the link in the email opens the code dialog', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'olivia', intent: 'delivery' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  // The event is sent twice on purpose: a single click on the postponing link must leave no dialog
  // behind, so the second event may not stack another one.
  services.rootScope.broadcast('contextSelectionComplete');
  services.rootScope.broadcast('contextSelectionComplete');
  await clickButton('Link your account later');
  expect(screen.queryByRole('dialog')).toBeNull();
  // Once postponed, the check answers no by itself, even though the account is still not linked.
  expect(await services.get(CustomerLink).shouldShowModal()).toBe(false);

  await services.router.stateService.go('main.linkaccount');
  const field = await screen.findByLabelText<HTMLInputElement>(/^Enter the 6 digit code/);
  // The letter is dropped while typing, so `12345a67` becomes `1234567`. That is seven digits
  // where six are asked for, so the button has to stay disabled.
  await userEvent.type(field, '12345a67');
  expect(field.value).toBe('1234567');
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Link Account' }).disabled).toBe(true);
  // The state for the emailed link redirects, so the shopper ends up on the home page with the
  // dialog above it.
  expect(services.router.globals.current.name).toBe('main.home');
});

test('the next available time slot is shown once the account is linked', async () => {
  const shopper = { signedIn: 'olivia', intent: 'delivery' } as const;
  const { sandbox, services } = startServices('/404', { profile: 'accountLinks', shopper });
  const { get, reservationService, timeslotService } = services;
  const fetchPreview = vi.spyOn(timeslotService, 'getPreviewTimeslot');
  await waitFor(() => expect(fetchPreview).toHaveBeenCalled());
  // Waits for the previews requested so far, so that the null below means no slot was offered
  // rather than a response still on its way.
  await Promise.all(fetchPreview.mock.results.map(({ value }) => value));
  expect(reservationService.previewTimeslot).toBeNull();
  await get(CustomerLink).sendLinkCode();
  // The code is read from the title of the first mail by removing everything but its digits.
  await get(CustomerLink).verifyLinkCode(sandbox.mails[0]?.title.replace(/\D/g, '') ?? '');
  await waitFor(() => expect(reservationService.previewTimeslot).toBeTruthy());
});

test('importing another shopper’s account fails with a message on the profile page or in a dialog', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'emma', intent: 'pickup' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  const { importTlAccountService, legacyStorage } = services;
  const url = `${window.location.origin}/social-redirect/trellisco_link?code=noah`;
  // With this flag set, the failure is stored as a message instead of shown in a dialog. The flag
  // is used up by the call, so the second import below takes the dialog route.
  legacyStorage.setItem('ignorePostImportModal', true);
  await importTlAccountService.handleSocialSignOnSuccess('noah', url);
  expect(legacyStorage.getItem('postImportError')).toMatch(/^We were unable to transfer/);
  expect([legacyStorage.getItem('ignorePostImportModal'), screen.queryByRole('dialog')]).toEqual([null, null]);

  // Not awaited, because the test has to go on and click inside the dialog that this call opens.
  void importTlAccountService.handleSocialSignOnSuccess('noah', url);
  await screen.findByText('Your account transfer has failed.');
  await clickButton('Go to Account');
  await screen.findByRole('heading', { name: 'Profile' });
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('the account import recovers a lost response', async () => {
  const { sandbox, services } = openShop('/', {
    profile: 'accountLinks',
    shopper: { signedIn: 'emma', intent: 'pickup' },
  });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  // The response to the linking request is lost, yet the shopper must still see the success
  // message.
  sandbox.loseResponse('POST /auth/link_account');
  const url = `${window.location.origin}/social-redirect/trellisco_link?code=emma`;
  void services.importTlAccountService.handleSocialSignOnSuccess('emma', url);
  await screen.findByText(/^Success! Your account transfer is now in progress/);
});

test('time slots load without a dialog if the Trellisco account is created automatically', async () => {
  const shopper = { signedIn: 'noah', intent: 'delivery' } as const;
  const { services } = startServices('/404', { profile: 'accountLinks', shopper });
  // Noah's account is created without a code, so loading time slots has to succeed without this
  // method being called.
  const openDialog = vi.spyOn(services.trelliscoCustomerLinkModalService, 'openModal');
  await services.auth.ready();
  expect(await services.timeslotService.getTimeslots('delivery')).toBeDefined();
  expect(openDialog).not.toHaveBeenCalled();
});

test.each(['/', '/checkout/v2/cart'])(
  'at %s, a required link can’t be postponed, but its dialog can be closed',
  async (url) => {
    const { services } = openShop(url, {
      profile: 'accountLinks',
      shopper: { signedIn: 'olivia', intent: 'delivery' },
    });
    await waitFor(() => expect(services.auth.user?.store).toBeDefined());
    const link = services.get(CustomerLink);
    // Both calls share one dialog. The second one forbids postponing, which removes the postponing
    // link even though the first call allowed it, and one click on the close button rejects both
    // promises.
    const results = [link.openModal(), link.openModal({ linkLater: false })];
    await screen.findByRole('button', { name: 'Send Code Now' });
    expect(screen.queryByText('Link your account later')).toBeNull();
    await userEvent.click(screen.getByLabelText('Modal close', { selector: '.close' }));
    expect((await Promise.allSettled(results)).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  },
);

test('the link dialog doesn’t open if the shopper has left the checkout during the check', async () => {
  // `as const` makes the cart a readonly tuple, so it is copied into a new array for `openShop`
  // below.
  const shopper = { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 1204, quantity: 9 }] } as const;
  const { sandbox, services } = openShop('/404', {
    profile: 'accountLinks',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  // Time slots request the link on every page.
  sandbox.holdRequest('GET /timeslots');
  const { auth, cartService, router, trelliscoCustomerLinkModalService: link } = services;
  // One line in the cart is expected whatever its quantity, so nine pieces of one product still
  // give a length of 1.
  await waitFor(() => expect([auth.user?.store, cartService.items.length]).toEqual([expect.anything(), 1]));
  const open = vi.spyOn(link, 'openModal');
  const check = vi.spyOn(link, 'hasAccountBeenCreated');
  // The delay keeps the check running long enough for the shopper to leave the checkout before it
  // is answered.
  sandbox.delay('POST /users/services', 300);
  await router.stateService.go('main.checkout.checkoutPage');
  await waitFor(() => expect(check).toHaveBeenCalled());
  await router.stateService.go('main.home');
  // The check may reject when a code is required, so it is awaited with `allSettled`. Only after
  // it has finished does the missing call to `openModal` prove anything.
  await Promise.allSettled(check.mock.results.map(({ value }) => value));
  expect(open).not.toHaveBeenCalled();
});

test('after a login, the link dialog opens once the import dialog is closed', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'olivia', intent: 'delivery' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  // The spy has to be in place before the events are sent, since its recorded promises are awaited
  // further down.
  const check = vi.spyOn(services.get(CustomerLink), 'hasAccountBeenCreated');
  services.rootScope.broadcast('contextSelectionComplete');
  services.rootScope.broadcast('auth', 'postUserLoggedInStateReload', 'mainLoginState');
  await screen.findByRole('button', { name: 'Import Account Info' });
  await Promise.allSettled(check.mock.results.map(({ value }) => value));
  // The link dialog fetches the profile before it opens.
  await services.auth.getProfile();
  // The link check is finished by now, so a single dialog shows that the link is waiting for the
  // import to close.
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
  // The second click succeeds only if closing the import dialog brings up the link dialog.
  await clickButton('Skip For Now');
  await clickButton('Link your account later');
});
