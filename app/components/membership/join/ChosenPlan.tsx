/*
 * Summarizes the plan being bought in one row: membership name, plan name, start date and price.
 */
import { observer } from 'mobx-react-lite';
import type { ExpressSubscriptionPlan } from '../../../shared/records/membership';
import { useServices } from '../../../shell/services';
import { formatLongDate } from '../express/dates';
import { Membership } from '../express/membership';
import { expressPlanTexts } from '../express/plans';
import './ChosenPlan.css';
import { texts } from './texts';

/**
 * The price comes from the plan record, while the names come from the settings. It is printed as
 * it is, without `formatDollars`, so a price of 99.5 appears as "99.5" after the currency symbol.
 */
export const ChosenPlan = observer(function ChosenPlan({ plan }: { plan: ExpressSubscriptionPlan }) {
  const services = useServices();
  const { config, get, lang } = services;
  const { starting } = texts.tlExpress.modalSignupFlow;
  return (
    <div className="express-chosen-plan">
      <div>
        <strong>{get(Membership).settings.name}</strong>
        <span>{expressPlanTexts(services, plan).planName}</span>
        <span>{lang.templateAsString(starting, { date: formatLongDate() })}</span>
      </div>
      <b>
        {config.currencySymbol}
        {plan.price}
      </b>
    </div>
  );
});
