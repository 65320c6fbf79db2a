import { when } from 'mobx';
import type { Services } from '../../../shell/services';

/** Where an order stands from when it is sent until its confirmation shows. */
export const SENT_ORDER = 'sentOrder';

/** The page may have gone before it heard what became of an order: the next one finds out. */
export function followSentOrder(services: Services) {
  if (!services.legacyStorage.getItem(SENT_ORDER)) return;
  when(
    () => Boolean(services.auth.user),
    () =>
      void import('./orderPlacing').then(({ OrderPlacing }) => services.get(OrderPlacing).watch(true)).catch(() => {}),
  );
}
