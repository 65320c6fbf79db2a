/*
 * Checks the labels, order and link targets of the account menu under different configurations.
 * Each case starts the services with its own configuration layer, waits for the session and
 * inspects the list; the second table looks only at the password entry.
 */
import { expect, test } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { startServices } from '../../../testing';
import { AccountMenuService } from './accountMenuService';

const shopper = { signedIn: true, storeId: 312 };
/**
 * Takes out the address book, the saved lists and EBT, which leaves few entries and makes
 * positions easy to count.
 */
const SHORT = {
  accountMenuOptions: { disableAddressBook: true, disableSaveForLaterLists: true },
  ebt: { enabled: false },
};

// The joined string checks the order, too: with `position: 2`, Gifts lands behind the profile and
// the rewards and pushes Order History back.
test.each<[string, ConfigLayer, boolean, string]>([
  [
    'with the default configuration',
    {},
    false,
    'Profile, Gather & Gain Rewards, Delivery Addresses, Order History, Save for Later Lists, EBT SNAP',
  ],
  [
    'with a custom entry at its position',
    { ...SHORT, accountMenu: [{ label: 'Gifts', extLink: 'https://gifts.example', position: 2 }] },
    false,
    'Profile, Gather & Gain Rewards, Gifts, Order History',
  ],
  [
    'with subscriptions and ratings',
    { ...SHORT, hasSubscriptions: true, disableRateProducts: false },
    false,
    'Profile, Gather & Gain Rewards, Order History, Subscription, Rate Products',
  ],
  [
    'without entries that are disabled on phones',
    { ...SHORT, hasSubscriptions: true, disabledMobileAccountMenu: { loyaltyCard: true, subscription: true } },
    true,
    'Profile, Order History',
  ],
  ['without a loyalty card', { ...SHORT, disableLoyaltyWhenEmployeeIdless: true }, false, 'Profile, Order History'],
])('the account menu lists its entries %s', async (_, config, phone, labels) => {
  const { services } = startServices('/404', { profile: { config }, phone, shopper });
  // The EBT entry depends on the store of the user, who is known only once the session is ready.
  await services.auth.ready();
  const items = services.get(AccountMenuService).getAccountMenuItems();
  expect(items.map(({ label }) => label).join(', ')).toBe(labels);
  expect(items[0]?.id).toBe('account-menu-main-account-profile');
});

// The fourth case shows that the defaults name an identity provider. The third therefore also
// proves that an external URL takes precedence over it.
test.each<[string, ConfigLayer, object | undefined]>([
  ['nowhere', {}, undefined],
  ['to the hosted screen', { disableChangePassword: false, gigya: { enabled: true } }, { extLink: 'gigya' }],
  [
    'to an external URL',
    { disableChangePassword: false, externalPasswordChangeURL: 'https://id.example' },
    { extLink: 'https://id.example' },
  ],
  ['to the identity provider', { disableChangePassword: false }, { onClick: expect.any(Function) }],
  [
    'to the password page',
    { disableChangePassword: false, auth: { serviceName: '' } },
    { sref: 'main.account.passwordChange', id: 'account-menu-main-account-passwordChange' },
  ],
])('the menu entry for the password leads %s', async (_, config, target) => {
  const { services } = startServices('/404', { profile: { config }, shopper });
  await services.auth.ready();
  const items = services.get(AccountMenuService).getAccountMenuItems();
  const entry = items.find(({ label }) => label === 'Change Password');
  // Without a target this expects `undefined`, which is what `find` returns for a missing entry.
  expect(entry).toEqual(target && { label: 'Change Password', ...target });
});
