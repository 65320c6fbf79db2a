/*
 * Loads the shopper's subscriptions through the store, then shows the plan section and, if the
 * list is empty, the form for redeeming a code. A redeemed code sets local state that the plan
 * section uses to choose its alert, and the parent is told afterwards. Until the load has
 * succeeded, nothing but loading dots or a retry panel is rendered.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import './RetailerSubscriptions.css';
import { SubscriptionPlan } from './SubscriptionPlan';
import { SubscriptionRedeem } from './SubscriptionRedeem';
import { StoreSubscriptions } from './storeSubscriptions';

interface RetailerSubscriptionsProps {
  /** Initial value of the code field. */
  initialSubscriptionCode: string;
  onAddSubscriptionPlanClick: () => void;
  onRedeemSubscriptionSuccess: () => void;
}

/** Account section with the shopper's retailer subscriptions. */
export const RetailerSubscriptions = observer(function RetailerSubscriptions(props: RetailerSubscriptionsProps) {
  const { initialSubscriptionCode: code, onAddSubscriptionPlanClick, onRedeemSubscriptionSuccess } = props;
  const subscriptions = useServices().get(StoreSubscriptions);
  const [hasRedeemed, setRedeemed] = useState(false);
  // Resolves to true because the list itself is read from the store below. The value serves as a
  // "loaded" flag, and a falsy one would leave the loading dots in place.
  const fetched = useFetched('subscriptions', () => subscriptions.getUserSubscriptions().then(() => true));

  function handleSuccess() {
    // Set before the parent callback, so the plan section treats the subscription as new instead
    // of warning that the shopper already owned one.
    setRedeemed(true);
    onRedeemSubscriptionSuccess();
  }

  if (fetched.failure) return <LoadFailure onRetry={fetched.retry} />;
  if (!fetched.value) return <LoadingDots />;
  const { userSubscriptions } = subscriptions;
  return (
    <div className="retailer-subscriptions">
      <SubscriptionPlan
        userSubscriptions={userSubscriptions}
        isNew={hasRedeemed}
        subscriptionCodeExists={Boolean(code)}
        onAddSubscriptionPlanClick={onAddSubscriptionPlanClick}
      />
      {userSubscriptions.length === 0 && (
        <SubscriptionRedeem initialSubscriptionCode={code} onSuccess={handleSuccess} />
      )}
    </div>
  );
});
