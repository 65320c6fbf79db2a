/*
 * Renders the plan section in one of two forms: a "no plan" message with an optional button to buy
 * one, or a list with name and expiry date for each subscription, followed by a footnote. It holds
 * no state and fetches nothing. The parent supplies the list and the flags that decide which alert
 * is shown.
 */
import { observer } from 'mobx-react-lite';
import { date } from '../../../shared/filters/dates';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { SectionTitle } from '../../../shared/kit/SectionTitle';
import { Markup } from '../../../shared/markup/Markup';
import type { EnterpriseSubscription } from '../../../shared/records/subscription';
import { hasPage } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import { getStateName } from './checkout/steps';
import { texts } from './texts';

interface SubscriptionPlanProps {
  userSubscriptions: readonly EnterpriseSubscription[];
  /** True if the subscription was just redeemed. */
  isNew: boolean;
  /** True if the URL contained a code. */
  subscriptionCodeExists: boolean;
  onAddSubscriptionPlanClick: () => void;
}

export const SubscriptionPlan = observer(function SubscriptionPlan(props: SubscriptionPlanProps) {
  // The two flags exclude each other's alerts. A code in the URL with an existing subscription
  // gives the warning. Once the code has just been redeemed, `isNew` suppresses the warning and
  // shows the success alert. With an empty list, neither appears.
  const { isNew, onAddSubscriptionPlanClick, subscriptionCodeExists, userSubscriptions } = props;
  // Kept whole because `hasPage` needs the services object. The button depends on the marketing
  // page being registered, since `subscriptionPages` returns no pages when subscriptions are
  // disabled or Vantiv isn't built in.
  const services = useServices();
  const { subscriptionPage: labels } = texts;
  return (
    <section>
      <SectionTitle text={labels.sectionPlanTitle} />
      {userSubscriptions.length === 0 ? (
        <>
          <strong>{labels.noPlanTitle}</strong>
          <p>{labels.noPlanMsg}</p>
          {hasPage(services, getStateName('marketing')) && (
            <Button size="small" onClick={onAddSubscriptionPlanClick}>
              {labels.addPlan}
            </Button>
          )}
        </>
      ) : (
        <>
          {subscriptionCodeExists && !isNew && <Alert type="warning">{labels.alreadyOwnSubscriptionAlert}</Alert>}
          {isNew && (
            <Alert type="success" live>
              {labels.successAlertTitle}
            </Alert>
          )}
          {userSubscriptions.map(({ expiry, id, name }) => (
            <dl key={id}>
              <dt>{labels.subType}</dt>
              <dd>{name}</dd>
              <dt>{labels.expDate}</dt>
              <dd>{date(expiry, 'MMMM Do, YYYY')}</dd>
            </dl>
          ))}
          <Markup html={labels.footNote} />
        </>
      )}
    </section>
  );
});
