/*
 * Shows the result of joining, worded for a trial or for a paid membership. The status and the
 * dates come from `express`, so this view relies on the subscription request having finished
 * before it is shown. Its button calls `close`, while closing the dialog frame calls `dismiss`.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import { formatLongDate } from '../express/dates';
import { Membership } from '../express/membership';
import { ExpressDialog } from '../layout/ExpressDialog';
import { getMembershipImage } from '../layout/getMembershipImage';
import { texts } from './texts';

/** Confirmation after joining. */
export const Welcome = observer(function Welcome({ close, dismiss }: DialogProps) {
  const { express, get, lang } = useServices();
  const { modalSignupFlow, name } = get(Membership).settings;
  const { headers, ...flow } = texts.tlExpress.modalSignupFlow;
  // Read after the purchase: a started trial now has the status `TRIAL`, while `SignupDialog`
  // holds on to the earlier `TRIAL_ELIGIBLE` for its own views.
  const isTrial = express.getMembershipStatus() === 'TRIAL';
  // Without a subscription both dates are undefined, and the paragraph about the trial's end is
  // left out.
  const { end_date, send_reminder_on } = express.userCurrentSubscription?.subscription ?? {};
  return (
    <ExpressDialog
      title={lang.templateAsString(isTrial ? headers.welcome : headers.thanks, { name })}
      onClose={() => dismiss()}
    >
      <img src={getMembershipImage(modalSignupFlow.successImage)} alt="" width="200" height="120" />
      <p>{isTrial ? flow.welcomeDescription : lang.templateAsString(headers.welcome, { name })}</p>
      {isTrial && end_date && send_reminder_on && (
        <p>
          <Markup html={lang.template(flow.trialEnd, { date: formatLongDate(end_date) })} />
          <br />
          {lang.templateAsString(flow.reminder, { date: formatLongDate(send_reminder_on) })}
        </p>
      )}
      <Button fullWidth onClick={() => close()}>
        {flow.startShopping}
      </Button>
    </ExpressDialog>
  );
});
