import type { ReactStateDeclaration } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { AddressBookPage } from '../addresses/AddressBookPage';
import { accountPage } from '../frame/accountPage';
import { CreditsPage } from './CreditsPage';
import { SubscriptionPage } from './SubscriptionPage';
import { texts } from './texts';

/** What the shop keeps of the shopper. */
export default function personPages({ userApi }: Services): ReactStateDeclaration[] {
  return [
    {
      name: 'main.account.addressBook',
      data: { title: texts.addressBookTitle, section: 'addressBook' },
      ...accountPage(AddressBookPage),
    },
    {
      name: 'main.account.credits',
      data: { title: texts.availableCredits },
      ...accountPage(CreditsPage, { credits: async () => (await userApi.credits.getAll())?.items }),
    },
    { name: 'main.account.subscription', data: { title: texts.subscription }, ...accountPage(SubscriptionPage) },
  ];
}
