import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  enterCode: 'Enter a subscription code',
  inStore: 'in-store',
  paymentInformationNotUpdated: 'Payment information was not updated',
  paymentInformationUpdated: 'Payment information has been updated',
  prev: 'Prev',
  subscriptionPlural: 'Subscriptions',
});
