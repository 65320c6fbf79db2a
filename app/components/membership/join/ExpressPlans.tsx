/*
 * Renders the plans as toggle buttons and reports the selected ID to the parent. The selection
 * lives here: the parent can suggest a first one but can't change it later. Each button combines
 * the price of the plan record with texts from the settings and an optional badge.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { apiDate } from '../../../shared/filters/dates';
import { Badge } from '../../../shared/kit/Badge';
import type { ExpressSubscription, ExpressSubscriptionPlan } from '../../../shared/records/membership';
import { type Services, useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { expressPlanTexts } from '../express/plans';
import './ExpressPlans.css';
import { texts } from './texts';

interface ExpressPlansProps {
  plans: readonly ExpressSubscriptionPlan[];
  currentSubscription?: ExpressSubscription | null;
  /**
   * Ignored if no plan in `plans` has this ID.
   */
  defaultSelectedPlanId?: number;
  /** Also called for the initial selection. */
  onPlanSelect: (planId: number) => void;
}

/** Plans to choose from. */
export const ExpressPlans = observer(function ExpressPlans({
  plans,
  currentSubscription,
  defaultSelectedPlanId,
  onPlanSelect,
}: ExpressPlansProps) {
  const services = useServices();
  // Takes the first preferred ID that is on offer, otherwise the first plan. With plans 1 and 2, a
  // default of 5 and a next plan of 2, the result is 2. This runs only on mount, so later changes
  // of the props don't move the selection.
  const [selected, setSelected] = useState(() => {
    const preferredIds = [defaultSelectedPlanId, currentSubscription?.next_subscription_plan?.id];
    return preferredIds.find((id) => plans.some((plan) => plan.id === id)) ?? plans[0]?.id;
  });
  // Calls the latest `onPlanSelect` without making it a dependency; otherwise a parent passing a
  // new function on each render would be notified each time.
  const notify = useEffectEvent(onPlanSelect);
  useEffect(() => {
    // With an empty list nothing is selected, and the parent isn't called.
    if (selected) notify(selected);
  }, [selected]);
  return (
    <div className="express-plans">
      {plans.map((plan) => {
        const { billing, name, recurrence, savings } = expressPlanTexts(services, plan);
        const isSelected = plan.id === selected;
        const badge = getBadge(services, plan, isSelected, currentSubscription);
        return (
          <button key={plan.id} type="button" aria-pressed={isSelected} onClick={() => setSelected(plan.id)}>
            <strong>{name}</strong>
            {badge && <Badge color={isSelected ? 'primary' : 'grey'}>{badge}</Badge>}
            <span className="express-plans-price">
              <b>
                {services.config.currencySymbol}
                {plan.price}
              </b>{' '}
              {recurrence}
            </span>
            <small>
              {billing} {savings && `(${savings})`}
            </small>
          </button>
        );
      })}
    </div>
  );
});

/**
 * Returns the badge text, or a falsy value for no badge. Subscribers see which plan they have and
 * when another would start; shoppers without a subscription see the offer on the yearly plan.
 */
function getBadge(
  { get, lang }: Services,
  { id, term_length }: ExpressSubscriptionPlan,
  isSelected: boolean,
  current?: ExpressSubscription | null,
) {
  const { currentPlan, starts } = texts.tlExpress;
  // Checked before the selection, so the current plan keeps its badge when another plan is
  // selected.
  if (current?.subscription_plan.id === id) return currentPlan;
  if (current) return isSelected && current.end_date && `${starts} ${apiDate(current.end_date, 'MM/DD/YY')}`;
  const { ad, plans } = get(Membership).settings;
  // A yearly price of 99 passes 99 / 12 = 8.25 to the template.
  return (
    term_length === 'year' && lang.templateAsString(ad.bestValue, { yearlyPricePerMonth: plans.yearly.price / 12 })
  );
}
