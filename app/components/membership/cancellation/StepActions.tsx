/*
 * Ends each of the first two steps with the same choice: take a reminder or go on cancelling. It
 * has no state and sends no request, since both clicks are handled by the parent; only the texts
 * and the terms link are worked out here.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { createTermsLink } from '../express/terms';
import { getPlanTypeText } from './getPlanTypeText';

export interface StepActionsProps {
  /**
   * Leads to the second or third step, as `nextStep` of the parent decides.
   */
  onContinueClick: () => void;
  /**
   * Turns on the reminder and, if that succeeds, leaves the cancellation with the membership kept.
   */
  onSendReminderClick: () => void;
}

/** Buttons to get a reminder instead or to continue, and a link to the terms. */
export const StepActions = observer(function StepActions({ onContinueClick, onSendReminderClick }: StepActionsProps) {
  const services = useServices();
  const { get, lang } = services;
  const { cancellation } = get(Membership).settings;
  return (
    <>
      <div className="tl-express-cancellation-actions">
        <div>
          <Button variant="outline" onClick={onSendReminderClick}>
            {cancellation.sendReminder}
          </Button>
          <small>{lang.templateAsString(cancellation.renewReminder, { plan: getPlanTypeText(services) })}</small>
        </div>
        <Button variant="outline" onClick={onContinueClick}>
          {cancellation.continue}
        </Button>
      </div>
      <small>
        <Markup html={createTermsLink(services, 'altLabel')} />
      </small>
    </>
  );
});
