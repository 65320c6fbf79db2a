/*
 * Lets `Membership.updateSubscription` decide after a failed request whether the server's state
 * already shows the wanted result.
 */
import { sameId } from '../../../shared/records/common';
import type { ExpressCurrentSubscription, ExpressSubscriptionChange } from '../../../shared/records/membership';

/** True if the subscription already has the requested values. An ended subscription counts as cancelled. */
export function matchesChange(
  { subscription }: ExpressCurrentSubscription,
  { cancel, ext_id, next_subscription_plan_id, send_reminder_email }: Partial<ExpressSubscriptionChange>,
) {
  if (!subscription) return Boolean(cancel);
  const { autorenew, ext_instrument_id, next_subscription_plan, send_reminder_on } = subscription;
  // Fields missing from the change are not compared. `cancel: true` matches `autorenew: false`.
  // The reminder flag may be a boolean or a string: 'false' with an empty `send_reminder_on`
  // compares false with false and matches.
  return (
    (cancel === undefined || autorenew !== cancel) &&
    (ext_id === undefined || sameId(ext_id, ext_instrument_id)) &&
    (next_subscription_plan_id === undefined || next_subscription_plan_id === next_subscription_plan?.id) &&
    (send_reminder_email === undefined || Boolean(send_reminder_on) === (String(send_reminder_email) === 'true'))
  );
}
