import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  enterCode: 'Enter a subscription code',
  inStore: 'in-store',
  prev: 'Prev',
  subscriptionPlural: 'Subscriptions',
});
