import { when } from 'mobx';
import type { Services } from '../../../shell/services';

/** Storage key. The entry exists from sending an order until its confirmation is shown. */
export const SENT_ORDER_KEY = 'sentOrder';

/**
 * Looks up an order whose page was closed before the response. Runs at startup, when the page becomes visible and when
 * it is online again.
 */
export function recoverSentOrder(services: Services) {
  const checkSentOrder = () => {
    if (services.legacyStorage.getItem(SENT_ORDER_KEY))
      import('./orderSubmission')
        .then(({ OrderSubmission }) => services.get(OrderSubmission).pollSentOrder(true))
        .catch(() => {});
  };
  when(() => Boolean(services.auth.user), checkSentOrder);
  window.addEventListener('online', checkSentOrder);
  window.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && checkSentOrder());
}
