import { when } from 'mobx';
import type { Services } from '../../../shell/services';

/** Where an order stands from when it is sent until its confirmation shows. */
export const SENT_ORDER_KEY = 'sentOrder';

/** The page may have gone before it heard what became of an order: the next one that the shopper sees finds out. */
export function recoverSentOrder(services: Services) {
  const look = () => {
    if (services.legacyStorage.getItem(SENT_ORDER_KEY))
      import('./orderSubmission').then(({ OrderSubmission }) => services.get(OrderSubmission).pollSentOrder(true)).catch(() => {});
  };
  when(() => Boolean(services.auth.user), look);
  window.addEventListener('online', look);
  window.addEventListener('visibilitychange', () => document.visibilityState === 'visible' && look());
}
