/*
 * Lets a subscriber choose which plan follows the current period. `ExpressPlans` holds the
 * selection and reports it here, and saving hands the plan ID to the opener through `close`. The
 * dialog itself sends no request.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import type { ExpressSubscription, ExpressSubscriptionPlan } from '../../../shared/records/membership';
import { useServices } from '../../../shell/services';
import { texts as accountTexts } from '../../account/texts';
import { formatLongDate } from '../express/dates';
import { expressPlanTexts } from '../express/plans';
import { ExpressDialog } from '../layout/ExpressDialog';
import { ExpressPlans } from './ExpressPlans';
import { texts } from './texts';

/**
 * The type argument is the result of the dialog: the ID of the chosen plan.
 */
interface PlanDialogProps extends DialogProps<number> {
  plans: readonly ExpressSubscriptionPlan[];
  currentSubscription: ExpressSubscription;
}

/** Selects the plan of the next period. */
export const PlanDialog = observer(function PlanDialog({
  plans,
  currentSubscription,
  close,
  dismiss,
}: PlanDialogProps) {
  const services = useServices();
  // 0 stands for no selection yet. `ExpressPlans` reports its initial plan in an effect after
  // mounting, so the save button is disabled until then, and stays so if there are no plans.
  const [selected, setSelected] = useState(0);
  const { end_date, next_subscription_plan, subscription_plan } = currentSubscription;
  const { changePlan, changePlanDisclaimer, yourPlanEnds } = texts.tlExpress;
  // In lower case because the name is inserted into a sentence.
  const planName = expressPlanTexts(services, subscription_plan).planName.toLowerCase();
  // Saving is compared with the next plan, not the current one. If plan 2 already comes next, it
  // is preselected and can't be saved again, but going back to current plan 1 can.
  return (
    <ExpressDialog title={changePlan} onClose={() => dismiss()}>
      <p>
        <Markup html={services.lang.template(yourPlanEnds, { planName, endDate: formatLongDate(end_date) })} />
        {'. '}
        {changePlanDisclaimer}
      </p>
      <ExpressPlans plans={plans} currentSubscription={currentSubscription} onPlanSelect={setSelected} />
      <div className="express-window-buttons">
        <Button disabled={!selected || selected === next_subscription_plan?.id} onClick={() => close(selected)}>
          {accountTexts.saveChanges}
        </Button>
        <Button variant="link" onClick={() => dismiss()}>
          {texts.cancel}
        </Button>
      </div>
    </ExpressDialog>
  );
});
