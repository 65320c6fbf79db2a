import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate } from '../express/dates';
import { Membership } from '../express/membership';
import { MembershipMessages } from '../express/messages';
import { MembershipTheme } from '../layout/MembershipTheme';
import { TlExpressFooter } from '../layout/TlExpressFooter';
import { ExpressCancelFirstStep } from './ExpressCancelFirstStep';
import { ExpressCancelForthStep } from './ExpressCancelForthStep';
import { ExpressCancelSecondStep } from './ExpressCancelSecondStep';
import { type CancellationReason, ExpressCancelThirdStep } from './ExpressCancelThirdStep';
import './TlExpressCancellation.css';
import { texts } from './texts';

/** The way out of the membership, in four steps. Each of them says what the shopper may do instead. */
export const TlExpressCancellation = observer(function TlExpressCancellation() {
  const services = useServices();
  const { express, get, router } = services;
  const membership = get(Membership);
  const messages = get(MembershipMessages);
  const [step, setStep] = useState(1);
  // What was ended: the record of it goes with the cancellation.
  const [ended, setEnded] = useState<{ isTrial: boolean; isRefunded: boolean; date: string }>();
  const page = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (step > 1) page.current?.querySelector('h1')?.focus();
  }, [step]);

  const exit = (custom = {}) => void router.stateService.go('main.account.tlExpress', {}, { custom });

  async function change(request: () => Promise<unknown>, follow: () => void) {
    const hasFailed = await membership.runChange(request, follow);
    // It has ended elsewhere, as he has just been told: the account's page says what there is now.
    if (hasFailed && !membership.hasSubscription) exit({ keepDialogs: true });
  }

  async function nextStep() {
    const monthly = await membership.getPlanIds('month').catch(() => 0);
    const next = express.userCurrentSubscription?.subscription?.next_subscription_plan;
    const hasMonthly = express.getMembershipStatus() === 'TRIAL' && next?.id === monthly;
    // The second step offers the monthly plan, where there is one.
    setStep(step === 1 && (hasMonthly || monthly === undefined) ? 3 : step + 1);
  }

  const turnOnReminders = () =>
    void change(
      () => membership.updateSubscription({ send_reminder_email: true }),
      () => {
        messages.setMessage(texts.reminderUpdated, texts.reminderTurnedOn, 'payment');
        exit();
      },
    );

  const updateMembership = () =>
    void change(
      async () => membership.updateMembershipPlan((await membership.getPlanIds('month')) ?? 0),
      () => {
        messages.setMessage(membership.settings.membershipUpdate, texts.tlExpress.membershipPlanUpdate);
        exit();
      },
    );

  function cancel({ option: reason, details }: CancellationReason) {
    const isTrial = express.getMembershipStatus() === 'TRIAL';
    const isRefunded = !isTrial && Boolean(express.userCurrentSubscription?.subscription?.refund_eligible);
    const date = getMembershipEndDate(services);
    const { cancellation, membershipUpdate, profilePage } = membership.settings;
    void change(
      () => membership.updateSubscription({ cancel: true, reason, additional_notes: details }),
      () => {
        // A second press found nothing left to end.
        setEnded((known) => known ?? { isTrial, isRefunded, date });
        // What was said of the plan before holds no more.
        messages.dismissMessage();
        if (!profilePage.showNewProfilePage) messages.setMessage(membershipUpdate, cancellation.trialCancelMessage);
        setStep(4);
      },
    );
  }

  const steps = { onContinueClick: () => void nextStep(), onSendReminderClick: turnOnReminders };
  return (
    <MembershipTheme>
      <div ref={page} className="tl-express-cancellation">
        {step === 1 && <ExpressCancelFirstStep {...steps} />}
        {step === 2 && <ExpressCancelSecondStep {...steps} onUpdateMembershipClick={updateMembership} />}
        {step === 3 && (
          <ExpressCancelThirdStep
            onExitClick={() => exit()}
            onSendReminderClick={turnOnReminders}
            onMembershipCancelClick={cancel}
          />
        )}
        {step === 4 && ended && <ExpressCancelForthStep {...ended} />}
        {step < 3 && <TlExpressFooter showText={false} />}
      </div>
    </MembershipTheme>
  );
});
