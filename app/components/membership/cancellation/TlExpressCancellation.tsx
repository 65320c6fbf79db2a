/*
 * Guides the shopper through the cancellation and sends the requests for its steps, which only
 * report clicks. `nextStep` leads from the first step to the third, but only `cancel` ends the
 * membership, and its success opens the fourth. The reminder and the monthly plan are ways out
 * that return to the account page. All changes pass through `change`, which also handles a
 * membership that no longer exists.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate } from '../express/dates';
import { Membership } from '../express/membership';
import { MembershipMessages } from '../express/messages';
import { MembershipTheme } from '../layout/MembershipTheme';
import { TlExpressFooter } from '../layout/TlExpressFooter';
import { ExpressCancelFirstStep } from './ExpressCancelFirstStep';
import { ExpressCancelFourthStep } from './ExpressCancelFourthStep';
import { ExpressCancelSecondStep } from './ExpressCancelSecondStep';
import { type CancellationReason, ExpressCancelThirdStep } from './ExpressCancelThirdStep';
import './TlExpressCancellation.css';
import { texts } from './texts';

/** Cancels the membership in four steps, each with an alternative. */
export const TlExpressCancellation = observer(function TlExpressCancellation() {
  const services = useServices();
  const { express, get, router } = services;
  const membership = get(Membership);
  const messages = get(MembershipMessages);
  const [step, setStep] = useState(1);
  // Stored separately, because the cancellation removes the subscription from `express`.
  const [cancelled, setCancelled] = useState<{ isTrial: boolean; isRefunded: boolean; date: string }>();
  // Used to find the heading of whichever step is displayed.
  const page = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // Moves the focus to the new heading, as the clicked button is gone with its step; the
    // `tabIndex` of -1 on each heading makes this possible. The first step is left out, so opening
    // the page doesn't move the focus.
    if (step > 1) page.current?.querySelector('h1')?.focus();
  }, [step]);

  // `custom` is passed on to the router as an option of this transition, not as a parameter of the
  // state.
  const exit = (custom = {}) => void router.stateService.go('main.account.tlExpress', {}, { custom });

  async function change(request: () => Promise<unknown>, onSuccess: () => void) {
    // If the request fails but the subscription still exists, the shopper stays on the same step
    // and can try again.
    const hasFailed = await membership.runChange(request, onSuccess);
    // The membership ended on another device. The error message stays open during the redirect.
    if (hasFailed && !membership.hasSubscription) exit({ keepDialogs: true });
  }

  async function nextStep() {
    // A failed request gives 0, which differs from `undefined`, so the second step is still
    // offered. Its id is requested again if the shopper accepts.
    const monthlyPlanId = await membership.getPlanIds('month').catch(() => 0);
    const next = express.userCurrentSubscription?.subscription?.next_subscription_plan;
    // Skips the second step if there is no monthly plan, or if the membership already continues with it.
    const isMonthlyOffered = monthlyPlanId !== undefined && monthlyPlanId !== next?.id;
    // Normally goes from 1 to 2 and from 2 to 3. If the next plan is already the monthly one, it
    // goes from 1 straight to 3.
    setStep(step === 1 && !isMonthlyOffered ? 3 : step + 1);
  }

  const turnOnReminders = () =>
    void change(
      () => membership.updateSubscription({ send_reminder_email: true }),
      () => {
        messages.setMessage(texts.reminderUpdated, texts.reminderTurnedOn, 'payment');
        exit();
      },
    );

  // The id is looked up inside the request callback, so a failure there reaches `runChange` just
  // like a failure of the update itself.
  const updateMembership = () =>
    void change(
      async () => membership.updateMembershipPlan((await membership.getPlanIds('month')) ?? 0),
      () => {
        messages.setMessage(membership.settings.membershipUpdate, texts.tlExpress.membershipPlanUpdate);
        exit();
      },
    );

  function cancel({ option: reason, details }: CancellationReason) {
    // This and the next two values are worked out before the request, while the subscription is
    // still there to be read.
    const isTrial = express.getMembershipStatus() === 'TRIAL';
    // A trial never counts as refunded, whatever the subscription says.
    const isRefunded = !isTrial && Boolean(express.userCurrentSubscription?.subscription?.refund_eligible);
    const date = getMembershipEndDate(services);
    const { cancellation, membershipUpdate, profilePage } = membership.settings;
    void change(
      () => membership.updateSubscription({ cancel: true, reason, additional_notes: details }),
      () => {
        // After a double click, the second request finds no subscription: keep the first result.
        setCancelled((previous) => previous ?? { isTrial, isRefunded, date });
        // Earlier messages about the plan are outdated.
        messages.dismissMessage();
        // Has to follow `dismissMessage`, which would otherwise remove this message too. It is set
        // only for the older profile page.
        if (!profilePage.showNewProfilePage) messages.setMessage(membershipUpdate, cancellation.trialCancelMessage);
        setStep(4);
      },
    );
  }

  // Props for the first two steps. The third has no button to continue and gets its callbacks one
  // by one.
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
        {step === 4 && cancelled && <ExpressCancelFourthStep {...cancelled} />}
        {step < 3 && <TlExpressFooter showText={false} />}
      </div>
    </MembershipTheme>
  );
});
