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
  const { isNew, onAddSubscriptionPlanClick, subscriptionCodeExists, userSubscriptions } = props;
  const services = useServices();
  const { subscriptionPage: own } = texts;
  return (
    <section>
      <SectionTitle text={own.sectionPlanTitle} />
      {userSubscriptions.length === 0 ? (
        <>
          <strong>{own.noPlanTitle}</strong>
          <p>{own.noPlanMsg}</p>
          {hasPage(services, getStateName('marketing')) && (
            <Button size="small" onClick={onAddSubscriptionPlanClick}>
              {own.addPlan}
            </Button>
          )}
        </>
      ) : (
        <>
          {subscriptionCodeExists && !isNew && <Alert type="warning">{own.alreadyOwnSubscriptionAlert}</Alert>}
          {isNew && (
            <Alert type="success" live>
              {own.successAlertTitle}
            </Alert>
          )}
          {userSubscriptions.map(({ expiry, id, name }) => (
            <dl key={id}>
              <dt>{own.subType}</dt>
              <dd>{name}</dd>
              <dt>{own.expDate}</dt>
              <dd>{date(expiry, 'MMMM Do, YYYY')}</dd>
            </dl>
          ))}
          <Markup html={own.footNote} />
        </>
      )}
    </section>
  );
});
