/*
 * Shows the plans in a modal dialog and hands back the choice as a number: a plan's button closes
 * the dialog with the id of that plan, while `onClose` dismisses it.
 */
import { observer } from 'mobx-react-lite';
import type { DialogProps } from '../../../shared/modals/modals';
import { ExpressDialog } from '../layout/ExpressDialog';
import type { PlanDetails } from './membershipDetails';
import { TlExpressPlans } from './TlExpressPlans';
import { texts } from './texts';

interface OlderPlanDialogProps extends DialogProps<number> {
  /**
   * A plan without an id closes the dialog with 0, the value that `openPlansModal` also uses for a
   * dismissal.
   */
  plans: readonly PlanDetails[];
  /**
   * Marks the matching entry in the list; picking it again still closes the dialog with its id.
   */
  selectedPlan: { id: number };
}

/** Selects the plan of the next period. For `OlderMembershipPage`; the newer layout opens `PlanDialog`. */
export const OlderPlanDialog = observer(({ plans, selectedPlan, close, dismiss }: OlderPlanDialogProps) => (
  <ExpressDialog title={texts.changeMyPlan} onClose={() => dismiss()}>
    {texts.tlExpress.toSwitchPlans && <p>{texts.tlExpress.toSwitchPlans}</p>}
    <TlExpressPlans plans={plans} selectedPlan={selectedPlan} onPlanSelect={({ id = 0 }) => close(id)} />
  </ExpressDialog>
));
