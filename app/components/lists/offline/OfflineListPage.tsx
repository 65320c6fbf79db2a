/*
 * Declares the `offlineList` state, whose page puts `OfflineBar` above the list review, and
 * decides on entry whether it may open.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { ListReview } from '../review/ListReview';
import { OfflineBar } from './OfflineBar';

/** The cached list. Changes are sent to the server once the phone is online. */
const OfflineListPage = () => (
  <>
    <OfflineBar isList />
    <ListReview isOffline />
  </>
);

export default ({ config, offline }: Services): ReactStateDeclaration[] => [
  {
    name: 'offlineList',
    redirectTo(transition) {
      // While online, the page opens just from `offline`, so its list link keeps working after the
      // connection has returned.
      if (!offline.isOffline && transition.from().name !== 'offline') return 'main.home';
      // `undefined` lets the transition continue.
      return config.offlineShoppingList.enabled ? undefined : 'offline';
    },
    ...pageView(OfflineListPage),
  },
];
