/*
 * Tries to keep the shopper with the price of the monthly plan. Accepting calls
 * `onUpdateMembershipClick`, and the remaining props go to `StepActions` for the reminder or the
 * next step. `TlExpressCancellation` skips this step if the monthly plan is already the next one.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { formatCurrency } from '../../../shared/kit/currency';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate } from '../express/dates';
import { Membership } from '../express/membership';
import { StepActions, type StepActionsProps } from './StepActions';

interface SecondStepProps extends StepActionsProps {
  onUpdateMembershipClick: () => void;
}

/** Offers the monthly plan instead of the cancellation. */
export const ExpressCancelSecondStep = observer(function ExpressCancelSecondStep({
  onUpdateMembershipClick,
  ...actions
}: SecondStepProps) {
  const services = useServices();
  const { get, lang } = services;
  const { cancellation, name: expressName, plans, shortName: express } = get(Membership).settings;
  const { bottomText, buttonLabel: label, subTitle, title } = cancellation.secondStep;
  // The price comes from the settings, while the id sent on acceptance comes from `getPlanIds`;
  // both have to describe the same plan.
  const price = formatCurrency(plans.monthly.price);
  // The new plan follows the current period, so the end of that period is given as the date of the
  // charge.
  const chargeDate = getMembershipEndDate(services);
  // Kept in a variable because the small print below quotes the label of the button.
  const buttonLabel = lang.templateAsString(label, { express, price });
  return (
    <>
      <h1 tabIndex={-1}>
        <Markup html={title} />
      </h1>
      <p>{lang.templateAsString(subTitle, { expressName, chargeDate })}</p>
      <Button size="large" onClick={onUpdateMembershipClick}>
        {buttonLabel}
      </Button>
      <small>{lang.templateAsString(bottomText, { buttonLabel, chargeDate, planPrice: price })}</small>
      <StepActions {...actions} />
    </>
  );
});
