import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { User } from '../../../shared/records/user';
import { startServices, openShop, clickButton, type Shopper } from '../../../testing';
import { AccountImport } from './accountImport';
import { CustomerLink } from './customerLink';

async function open(shopper: Shopper, address = '/404') {
  const shop = startServices(address, { profile: 'accountLinks', shopper });
  // They would ask for a link too.
  shop.sandbox.holdRequest('GET /timeslots');
  await waitFor(() => expect(shop.services.auth.user?.store).toBeDefined());
  return shop.services;
}

test.each<[boolean, unknown, Partial<User>]>([
  [true, 'onRegistration', {}],
  [false, 'passwordChange', {}],
  [false, 'constructor', {}],
  [false, undefined, {}],
  [false, 'onRegistration', { status: 'trial' }],
  [false, 'onRegistration', { tl_user_id: null }],
  [false, 'onRegistration', { tl_import_opt_out: true }],
])('the offer to bring an account along: %s after "%s" for %o', async (isMade, context, changes) => {
  const services = await open({ signedIn: 'emma', intent: 'pickup' });
  services.auth.updateUser(changes);
  expect(services.get(AccountImport).shouldOpenModal(context)).toBe(isMade);
});

test.each([
  [true, 'emma', 'delivery', {}, 1],
  // Who has no account with the maker gets one.
  [false, 'noah', 'delivery', {}, 1],
  [false, 'emma', 'pickup', {}, 0],
  [false, 'emma', 'delivery', { tl_linked: true }, 0],
  [false, undefined, 'delivery', {}, 0],
] as const)('a code is asked for: %s from %s, for %s, %o', async (isAsked, signedIn, intent, changes, requests) => {
  const services = await open({ signedIn, intent });
  services.auth.updateUser(changes);
  const send = vi.spyOn(services.http, 'request');
  expect(await services.get(CustomerLink).shouldShowModal()).toBe(isAsked);
  expect(send.mock.calls.filter(([, path]) => String(path).startsWith('users'))).toHaveLength(requests);
});

test('a link that was put off is not asked for again, but a mail still leads to the code', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'olivia', intent: 'delivery' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  services.rootScope.broadcast('contextSelectionComplete');
  services.rootScope.broadcast('contextSelectionComplete');
  await clickButton('Link your account later');
  expect(screen.queryByRole('dialog')).toBeNull();
  expect(await services.get(CustomerLink).shouldShowModal()).toBe(false);

  await services.router.stateService.go('main.linkaccount');
  const field = await screen.findByLabelText<HTMLInputElement>(/^Enter the 6 digit code/);
  await userEvent.type(field, '12345a67');
  expect(field.value).toBe('1234567');
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Link Account' }).disabled).toBe(true);
  expect(services.router.globals.current.name).toBe('main.home');
});

test('an account of somebody else is not brought along: the profile says so when it has begun there, else a window does', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'emma', intent: 'pickup' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  const { importTlAccountService, legacyStorage } = services;
  const address = `${window.location.origin}/social-redirect/trellisco_link?code=noah`;
  legacyStorage.setItem('ignorePostImportModal', true);
  await importTlAccountService.handleSocialSignOnSuccess('noah', address);
  expect(legacyStorage.getItem('postImportError')).toMatch(/^We were unable to transfer/);
  expect([legacyStorage.getItem('ignorePostImportModal'), screen.queryByRole('dialog')]).toEqual([null, null]);

  void importTlAccountService.handleSocialSignOnSuccess('noah', address);
  await screen.findByText('Your account transfer has failed.');
  await clickButton('Go to Account');
  await screen.findByRole('heading', { name: 'Profile' });
  expect(screen.queryByRole('dialog')).toBeNull();
});

test('an account that was brought along without an answer counts', async () => {
  const { sandbox, services } = openShop('/', {
    profile: 'accountLinks',
    shopper: { signedIn: 'emma', intent: 'pickup' },
  });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  sandbox.loseResponse('POST /auth/link_account');
  const address = `${window.location.origin}/social-redirect/trellisco_link?code=emma`;
  void services.importTlAccountService.handleSocialSignOnSuccess('emma', address);
  await screen.findByText(/^Success! Your account transfer is now in progress/);
});

test('who gets an account with the maker by himself has his times without a question', async () => {
  const shopper = { signedIn: 'noah', intent: 'delivery' } as const;
  const { services } = startServices('/404', { profile: 'accountLinks', shopper });
  const ask = vi.spyOn(services.trelliscoCustomerLinkModalService, 'openModal');
  await services.auth.ready();
  expect(await services.timeslotService.getTimeslots('delivery')).toBeDefined();
  expect(ask).not.toHaveBeenCalled();
});

test.each(['/', '/checkout/v2/cart'])(
  'at %s a link that an order needs can’t be put off, but its window be closed',
  async (address) => {
    const { services } = openShop(address, {
      profile: 'accountLinks',
      shopper: { signedIn: 'olivia', intent: 'delivery' },
    });
    await waitFor(() => expect(services.auth.user?.store).toBeDefined());
    const link = services.get(CustomerLink);
    const answers = [link.openModal(), link.openModal({ linkLater: false })];
    await screen.findByRole('button', { name: 'Send Code Now' });
    expect(screen.queryByText('Link your account later')).toBeNull();
    await userEvent.click(screen.getByLabelText('Modal close', { selector: '.close' }));
    expect((await Promise.allSettled(answers)).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  },
);

test('who has left the checkout meanwhile isn’t asked for the link that it needs', async () => {
  const shopper = { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 1204, quantity: 9 }] } as const;
  const { sandbox, services } = openShop('/404', {
    profile: 'accountLinks',
    shopper: { ...shopper, cart: [...shopper.cart] },
  });
  // They ask for it on every page.
  sandbox.holdRequest('GET /timeslots');
  const { auth, cartService, router, trelliscoCustomerLinkModalService: link } = services;
  await waitFor(() => expect([auth.user?.store, cartService.items.length]).toEqual([expect.anything(), 1]));
  const open = vi.spyOn(link, 'openModal');
  const asked = vi.spyOn(link, 'hasAccountBeenCreated');
  sandbox.delay('POST /users/services', 300);
  await router.stateService.go('main.checkout.checkoutPage');
  await waitFor(() => expect(asked).toHaveBeenCalled());
  await router.stateService.go('main.home');
  await Promise.allSettled(asked.mock.results.map(({ value }) => value));
  expect(open).not.toHaveBeenCalled();
});

test('after a sign-in one window about the account at the maker’s follows the other', async () => {
  const { services } = openShop('/', { profile: 'accountLinks', shopper: { signedIn: 'olivia', intent: 'delivery' } });
  await waitFor(() => expect(services.auth.user?.store).toBeDefined());
  const check = vi.spyOn(services.get(CustomerLink), 'hasAccountBeenCreated');
  services.rootScope.broadcast('contextSelectionComplete');
  services.rootScope.broadcast('auth', 'postUserLoggedInStateReload', 'mainLoginState');
  await screen.findByRole('button', { name: 'Import Account Info' });
  await Promise.allSettled(check.mock.results.map(({ value }) => value));
  // The other window fetches it too, before it opens.
  await services.auth.getProfile();
  expect(screen.getAllByRole('dialog')).toHaveLength(1);
  await clickButton('Skip For Now');
  await clickButton('Link your account later');
});
