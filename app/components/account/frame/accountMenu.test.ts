import { expect, test } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { startServices } from '../../../testing';
import { AccountMenuService } from './accountMenuService';

const shopper = { signedIn: true, storeId: 312 };
const SHORT = {
  accountMenuOptions: { disableAddressBook: true, disableSaveForLaterLists: true },
  ebt: { enabled: false },
};

test.each<[string, ConfigLayer, boolean, string]>([
  [
    'as it ships',
    {},
    false,
    'Profile, Gather & Gain Rewards, Delivery Addresses, Order History, Save for Later Lists, EBT SNAP',
  ],
  [
    'with an own place for what the retailer adds',
    { ...SHORT, accountMenu: [{ label: 'Gifts', extLink: 'https://gifts.example', position: 2 }] },
    false,
    'Profile, Gather & Gain Rewards, Gifts, Order History',
  ],
  [
    'with subscriptions last but for the ratings',
    { ...SHORT, hasSubscriptions: true, disableRateProducts: false },
    false,
    'Profile, Gather & Gain Rewards, Order History, Subscription, Rate Products',
  ],
  [
    'without what phones leave out',
    { ...SHORT, hasSubscriptions: true, disabledMobileAccountMenu: { loyaltyCard: true, subscription: true } },
    true,
    'Profile, Order History',
  ],
  ['without a card', { ...SHORT, disableLoyaltyWhenEmployeeIdless: true }, false, 'Profile, Order History'],
])('the menu %s', async (_, config, phone, labels) => {
  const { services } = startServices('/404', { profile: { config }, phone, shopper });
  await services.auth.ready();
  const items = services.get(AccountMenuService).getAccountMenuItems();
  expect(items.map(({ label }) => label).join(', ')).toBe(labels);
  expect(items[0]?.id).toBe('account-menu-main-account-profile');
});

test.each<[string, ConfigLayer, object | undefined]>([
  ['nowhere', {}, undefined],
  ['to the hosted screen', { disableChangePassword: false, gigya: { enabled: true } }, { extLink: 'gigya' }],
  [
    'outside',
    { disableChangePassword: false, externalPasswordChangeURL: 'https://id.example' },
    { extLink: 'https://id.example' },
  ],
  ['to the identity provider', { disableChangePassword: false }, { onClick: expect.any(Function) }],
  [
    'to the page',
    { disableChangePassword: false, auth: { serviceName: '' } },
    { sref: 'main.account.passwordChange', id: 'account-menu-main-account-passwordChange' },
  ],
])('a password is changed by going %s', async (_, config, target) => {
  const { services } = startServices('/404', { profile: { config }, shopper });
  await services.auth.ready();
  const items = services.get(AccountMenuService).getAccountMenuItems();
  const entry = items.find(({ label }) => label === 'Change Password');
  expect(entry).toEqual(target && { label: 'Change Password', ...target });
});
