/*
 * Renders the plans with their price, minimum order and a button. It keeps no selection of its
 * own: a click passes the whole plan to `onPlanSelect`, and the parent decides what follows.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import { texts as joinTexts } from '../join/texts';
import type { PlanDetails } from './membershipDetails';
import './TlExpressPlans.css';

interface TlExpressPlansProps {
  plans: readonly PlanDetails[];
  /**
   * Only the id is compared, so this needn't be the same object as the entry in `plans`. If no id
   * matches, no plan is marked as current.
   */
  selectedPlan: { id: number };
  onPlanSelect: (plan: PlanDetails) => void;
}

/** List of plans, each with a select button. */
export const TlExpressPlans = observer(function TlExpressPlans({
  plans,
  selectedPlan,
  onPlanSelect,
}: TlExpressPlansProps) {
  const { lang } = useServices();
  return (
    <ul className="tl-express-plans">
      {plans.map((plan) => {
        const isSelected = plan.id === selectedPlan.id;
        // Changes the wording only. The button of the current plan stays enabled and also calls
        // `onPlanSelect`, so the parent has to handle an unchanged choice.
        const action = isSelected ? joinTexts.keep : joinTexts.select;
        return (
          <li key={plan.id} data-current={isSelected || undefined}>
            <h2>{plan.name}</h2>
            <strong>
              {formatCurrency(plan.price)} {plan.recurrence}
            </strong>
            <p>{plan.description}</p>
            <p>{formatCurrency(plan.minimumOrder)}+</p>
            <Button variant={isSelected ? 'outline' : 'filled'} onClick={() => onPlanSelect(plan)}>
              {lang.templateAsString(joinTexts.tlExpress.planLabel, { action, plan: plan.name })}
            </Button>
            {isSelected && <small>{joinTexts.currentPlan}</small>}
          </li>
        );
      })}
    </ul>
  );
});
