/*
 * Provides two alternative pages for the same account route. `personPages` picks
 * `SubscriptionsPage` if subscriptions and their profile page are both enabled, and otherwise
 * `SubscriptionPage`, which just reads the subscription of the signed-in user.
 */
import { observer } from 'mobx-react-lite';
import { date } from '../../../shared/filters/dates';
import { Table } from '../../../shared/kit/Table';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { RetailerSubscriptions } from '../../membership/subscriptions/RetailerSubscriptions';
import { texts } from './texts';

/** For retailers with subscription plans. */
export const SubscriptionsPage = observer(function SubscriptionsPage({ code }: { code: string }) {
  // The plans themselves are left to `RetailerSubscriptions`; this page adds only the navigation
  // to the marketing state and the analytics event for a redeemed gift code.
  const { analytics, router } = useServices();
  return (
    <RetailerSubscriptions
      initialSubscriptionCode={code}
      onAddSubscriptionPlanClick={() => void router.stateService.go('main.subscriptions.marketing')}
      onRedeemSubscriptionSuccess={() =>
        analytics.logSegmentEvent('subscription.redeem_gift_code', { success: true, source: 'account' })
      }
    />
  );
});

/** A subscription that was bought as a product. */
export const SubscriptionPage = observer(function SubscriptionPage() {
  // Read during the render of an observer, so a change of an observable user updates the page.
  // Without a user, the page shows the same text as without a subscription.
  const subscription = useServices().auth.user?.subscription;
  if (!subscription)
    return (
      <p>
        <Markup html={texts.noSubscription} />
      </p>
    );
  return (
    <Table caption={texts.subscription} hideCaption>
      <tbody>
        <tr>
          <th scope="row">{texts.subscriptionType}</th>
          <td>{subscription.name}</td>
        </tr>
        <tr>
          <th scope="row">{texts.dateExpiration}</th>
          <td>{date(subscription.end_date, 'MMM DD, YYYY')}</td>
        </tr>
      </tbody>
    </Table>
  );
});
