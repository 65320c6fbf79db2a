/*
 * Lays out the membership page as up to three cards: the plan, payment and cancellation. The flags
 * in `details` decide which cards and texts appear, and the buttons call the actions in `account`.
 * A coupon membership gets explanatory texts in place of the payment data, and its buttons are
 * disabled.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { CancelLink } from './CancelLink';
import type { MembershipPageProps } from './MembershipPage';
import { Message } from './Message';
import { TemplateText } from './TemplateText';
import { texts } from './texts';

/** Layout without `profilePage.showNewProfilePage`. */
export const OlderMembershipPage = observer(function OlderMembershipPage({ details, account }: MembershipPageProps) {
  const { isActive, isCoupon, isMember, nextPayment, reminder } = details;
  const { tlExpress } = texts;
  const date = details.endDate;
  // The same condition decides in `Plan` whether the plan can be changed. If both flags are false,
  // payment and cancellation disappear and `Plan` offers to join again, so the two places must
  // stay in step.
  const isOpen = isActive || isMember;
  // The reminder's line and its button both test `reminder` for being empty, so they agree:
  // without a text, the line says that the reminder is off and the button offers to turn it on.
  // Unlike in the newer layout, a coupon also disables the button for changing the card.
  return (
    <>
      <Plan details={details} account={account} />
      {isOpen && (
        <Card>
          <h2>{texts.payment}</h2>
          <Message placement="payment" />
          {isCoupon ? (
            <TemplateText text={tlExpress.couponPaymentText} values={{ date }} />
          ) : (
            <p>
              {texts.preferredPaymentMethod}: <strong>{account.cardText}</strong>
            </p>
          )}
          <Button variant="outline" disabled={isCoupon} onClick={() => void account.openAddCreditCardModal()}>
            {texts.changePayment}
          </Button>
          <h3>{texts.nextPayment}</h3>
          {isCoupon ? (
            <TemplateText text={tlExpress.couponReminderText} values={{ date }} />
          ) : (
            <>
              {nextPayment && (
                <p>
                  {nextPayment.text} <strong>{nextPayment.plan}</strong>
                </p>
              )}
              <p>{reminder || texts.reminderTurnedOff}</p>
            </>
          )}
          <Button variant="outline" disabled={isCoupon} onClick={() => void account.toggleReminder()}>
            {reminder ? texts.turnOffReminder : texts.turnOnReminder}
          </Button>
        </Card>
      )}
      {isOpen && (
        <Card>
          <h2>{texts.cancellation}</h2>
          {isCoupon ? (
            <TemplateText text={tlExpress.couponCancelationText} values={{ date }} />
          ) : (
            <p>{texts.cancelYourMembership}</p>
          )}
          <CancelLink variant="outline" isCoupon={isCoupon} />
        </Card>
      )}
    </>
  );
});

/**
 * Card for the current plan and what comes after it. It is shown in each state of the membership,
 * so it also holds the `top` and `membership` messages.
 */
const Plan = observer(function Plan({ details, account }: MembershipPageProps) {
  const { get, lang } = useServices();
  // `trialDays` comes from the settings and fills the description of an active trial; the days
  // still left are `remainingDays` from the details.
  const { shortName, trialDays } = get(Membership).settings;
  const { tlExpress } = texts;
  const { current, endDate: date, isActive, isCoupon, isMember, isTrial, next, remainingDays } = details;
  // Shared by the coupon and trial texts about the next plan, so both name the same date and plan.
  const following = { date, plan: next.name };
  // An active trial shows its description, the next plan and the remaining days; an inactive one
  // shows the remaining days and the cancellation text. The last button depends on membership as
  // well: an inactive plan can still be changed if `isMember` is set, and only without both flags
  // does the button call `revertTrialCancellation`.
  return (
    <Card>
      <Message placement="top" />
      {isCoupon && <TemplateText text={tlExpress.couponDurationText} values={{ date }} />}
      <h2>{texts.membershipPlan}</h2>
      <Message placement="membership" />
      <strong>{current.name}</strong>
      {isTrial && isActive && <p>{lang.templateAsString(current.description, { days: trialDays })}</p>}
      {isCoupon && <TemplateText text={tlExpress.couponNextPlanText} values={following} />}
      {isTrial && isActive && <TemplateText text={tlExpress.trialNextPlanText} values={following} />}
      {isTrial && <TemplateText text={tlExpress.trialRemainingDays} values={{ days: remainingDays }} />}
      {isTrial && !isActive && <TemplateText text={tlExpress.trialCancellation} values={{ date }} />}
      {isActive || isMember ? (
        <Button variant="outline" disabled={isCoupon} onClick={() => void account.openPlansModal()}>
          {texts.changeMyPlan}
        </Button>
      ) : (
        <Button onClick={() => void account.revertTrialCancellation()}>
          {lang.templateAsString(tlExpress.joinExpress, { name: shortName })}
        </Button>
      )}
    </Card>
  );
});
