/*
 * Lays out the membership page as two cards, one for the plan and one for payment. The flags in
 * `details` switch texts, badges and buttons, and the buttons call the actions in `account`.
 * `Message` stands at three places, so a success message appears beside the section it concerns.
 * For a coupon membership the plan, reminder and cancel buttons are disabled where they appear,
 * while changing the card stays possible.
 */
import { observer } from 'mobx-react-lite';
import { Badge } from '../../../shared/kit/Badge';
import { Button } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { texts as joinTexts } from '../join/texts';
import { CancelLink } from './CancelLink';
import type { MembershipPageProps } from './MembershipPage';
import { Message } from './Message';
import { TemplateText } from './TemplateText';
import { texts } from './texts';

/** Days between the reminder and the renewal. */
const REMINDER = 3;

/** Layout for `profilePage.showNewProfilePage`. */
export const NewerMembershipPage = observer(function NewerMembershipPage({ details, account }: MembershipPageProps) {
  const { get, lang } = useServices();
  const { settings } = get(Membership);
  const { tlExpress } = texts;
  const { profile } = tlExpress;
  // `isActive` and `isTrial` vary independently. A trial that is no longer active still shows its
  // remaining days, but says that it won't renew.
  const { endDate: date, isActive, isCoupon, isMember, isTrial, nextPayment, remainingDays: days, reminder } = details;
  // In a trial, the plan block describes the plan that follows, with the `activates` badge and the
  // start date; otherwise it describes the current plan.
  const plan = isTrial ? details.next : details.current;
  const planName = details.current.planName.toLowerCase();
  // Values for the `converts` text, which appears only in a trial. The keys have to match the
  // placeholders in that text.
  const conversion = { plan: details.next.name, price: details.next.price, duration: details.next.term_length };
  // An active trial shows both the trial block and the plan block, an inactive trial only the
  // first, and a membership without a trial only the second. The `reminder` text doubles as the
  // on/off state: if it is empty, its line is left out and the button offers to turn the reminder
  // on. The rows for gift cards and the payment card stand outside the `isActive` condition, so
  // they remain usable after a cancellation.
  return (
    <>
      <Message placement="top" />
      {isCoupon && <TemplateText text={tlExpress.couponDurationText} values={{ date }} />}
      <Message placement="membership" />
      <Card>
        <header>
          <h2>{texts.membershipPlan}</h2>
          {isActive && <CancelLink variant="link" isCoupon={isCoupon} />}
        </header>
        {isTrial && (
          <div>
            <h3>
              {profile.freeTrial} <Badge>{lang.templateAsString(profile.daysRemaining, { days })}</Badge>
            </h3>
            <TemplateText text={tlExpress.trialRemainingDays} values={{ days }} />
            {isActive && reminder && (
              <p>{lang.templateAsString(tlExpress.getReminderBeforeRenew, { days: REMINDER })}</p>
            )}
            {!isActive && <p>{lang.templateAsString(tlExpress.notRenewForPlan, { plan: settings.name })}</p>}
          </div>
        )}
        {(isActive || !isTrial) && (
          <div>
            <h3>
              {lang.templateAsString(profile.plan, { plan: plan.name })}{' '}
              {isActive && <Badge color="success">{isTrial ? profile.activates : profile.activated}</Badge>}
            </h3>
            {isActive && isTrial && <p>{lang.templateAsString(profile.on, { date })}</p>}
            {isActive && !isTrial && (
              <TemplateText text={joinTexts.tlExpress.yourPlanEnds} values={{ planName, endDate: date }} />
            )}
            {isTrial && <p>{lang.templateAsString(profile.converts, conversion)}</p>}
          </div>
        )}
        {(isActive || isMember) && (
          <Button variant="link" disabled={isCoupon} onClick={() => void account.openPlansModalNew()}>
            {texts.changeMyPlan}
          </Button>
        )}
      </Card>
      <Card>
        <h2>{texts.payment}</h2>
        <Message placement="payment" />
        {isActive && (
          <div>
            {nextPayment && (
              <p>
                {nextPayment.text} <strong>{nextPayment.plan}</strong>
              </p>
            )}
            {reminder && <p>{reminder}</p>}
            <Button variant="link" disabled={isCoupon} onClick={() => void account.toggleReminder()}>
              {reminder ? texts.turnOffReminder : texts.turnOnReminder}
            </Button>
          </div>
        )}
        {settings.showExpressRenewByGiftcard && (
          <div className="membership-row">
            <span>{texts.expressGiftcardCTA}</span>
            <Button variant="link" onClick={() => void account.openGiftCardRedeemModal()}>
              {profile.redeem}
            </Button>
          </div>
        )}
        <div className="membership-row">
          <span>{account.cardText}</span>
          <Button variant="link" onClick={() => void account.openAddCreditCardModal()}>
            {texts.changePayment}
          </Button>
        </div>
      </Card>
    </>
  );
});
