/*
 * Lets the shopper pick a plan from `TlExpressPlans` inside an `ExpressWindow`. The id of the
 * picked plan goes to `close`, and closing the window itself calls `dismiss` without a value.
 */
import { observer } from 'mobx-react-lite';
import type { DialogProps } from '../../../shared/modals/modals';
import { ExpressWindow } from '../look/ExpressWindow';
import type { DisplayPlan } from './planFacts';
import { TlExpressPlans } from './TlExpressPlans';
import { texts } from './texts';

interface OlderPlanWindowProps extends DialogProps<number> {
  /**
   * The id may be missing from a picked plan; `close` then receives 0, so 0 can't serve as a real
   * plan id here.
   */
  plans: readonly DisplayPlan[];
  selectedPlan: { id: number };
}

/** Chooses the plan of the next period. */
export const OlderPlanWindow = observer(({ plans, selectedPlan, close, dismiss }: OlderPlanWindowProps) => (
  <ExpressWindow title={texts.changeMyPlan} onClose={() => dismiss()}>
    {texts.tlExpress.toSwitchPlans && <p>{texts.tlExpress.toSwitchPlans}</p>}
    <TlExpressPlans plans={plans} selectedPlan={selectedPlan} onPlanSelect={({ id = 0 }) => close(id)} />
  </ExpressWindow>
));
