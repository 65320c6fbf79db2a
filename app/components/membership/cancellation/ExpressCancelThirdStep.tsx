/*
 * Presents the final choice in three cards: cancel with an optional reason, get a reminder
 * instead, or keep the membership. The reason and the details stay in local state until the
 * shopper cancels; they then go to the parent, which sends the request. The component itself
 * changes nothing about the membership.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import { Select } from '../../../shared/kit/Select';
import { TextArea } from '../../../shared/kit/TextArea';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate } from '../express/dates';
import { Membership } from '../express/membership';
import { getPlanTypeText } from './getPlanTypeText';

/** Both fields are optional. */
export interface CancellationReason {
  /**
   * The text of the reason as displayed, not its key in `cancellation_reasons`.
   */
  option?: string;
  /**
   * Free text, which the parent sends as `additional_notes`.
   */
  details?: string;
}

interface ThirdStepProps {
  onExitClick: () => void;
  onSendReminderClick: () => void;
  /**
   * Receives `undefined` instead of an empty string for a field that was left blank.
   */
  onMembershipCancelClick: (data: CancellationReason) => void;
}

/** Explains the consequences, asks for a reason and cancels. */
export const ExpressCancelThirdStep = observer(function ExpressCancelThirdStep(props: ThirdStepProps) {
  const services = useServices();
  const { express, get, lang } = services;
  const { cancellation, name: expressName, shortName } = get(Membership).settings;
  const { thirdStep } = cancellation;
  // Both fields are controlled and so need a string from the start; the empty string stands for no
  // answer and is replaced on the click.
  const [option, setOption] = useState('');
  const [details, setDetails] = useState('');
  // Without a subscription both values are undefined. The step still renders, with no reasons to
  // select, an amount of 0 and the text for a membership without a refund.
  const { refund_eligible, subscription_plan: current } = express.userCurrentSubscription?.subscription ?? {};
  const isTrial = express.getMembershipStatus() === 'TRIAL';
  // The trial is checked first, so a trial with `refund_eligible` set still gets
  // `trialCancellationText`. `cancel` in `TlExpressCancellation` uses the same order for
  // `isRefunded`; if the two differed, the fourth step could contradict what was announced here.
  const consequence = isTrial
    ? thirdStep.trialCancellationText
    : refund_eligible
      ? thirdStep.membershipRefundText
      : thirdStep.membershipText;
  // Shared by all texts that go through `fill`, so a text in the settings can use any of these
  // names.
  const values = {
    plan: getPlanTypeText(services),
    expressName,
    express: shortName,
    amount: formatCurrency(current?.price ?? 0),
    chargeDate: getMembershipEndDate(services),
  };
  // The title and the labels and placeholders of the fields are rendered without this function, so
  // template values in those settings would not be filled in.
  const fill = (text: string) => lang.templateAsString(text, values);

  return (
    <>
      <h1 tabIndex={-1}>{thirdStep.title}</h1>
      <Card>
        <h2>{fill(thirdStep.confirmMembershipCancellation)}</h2>
        <p>{fill(thirdStep.subTitle)}</p>
        <Select
          label={thirdStep.selectLabel}
          placeholder={thirdStep.selectPlaceholder}
          options={Object.values(current?.cancellation_reasons ?? {}).map((value) => ({ value, label: value }))}
          value={option}
          onChange={({ currentTarget }) => setOption(currentTarget.value)}
        />
        <TextArea
          label={thirdStep.textboxLabel}
          placeholder={thirdStep.textboxPlaceholder}
          rows={10}
          value={details}
          onChange={({ currentTarget }) => setDetails(currentTarget.value)}
        />
        <h2>{fill(isTrial ? thirdStep.trialCancellationTitle : thirdStep.membershipCancellationTitle)}</h2>
        <p>{fill(consequence)}</p>
        <Button
          onClick={() => props.onMembershipCancelClick({ option: option || undefined, details: details || undefined })}
        >
          {fill(thirdStep.cancelButtonLabel)}
        </Button>
      </Card>
      <Card>
        <h2>{cancellation.remindMeLater}</h2>
        <p>{fill(cancellation.renewReminder)}</p>
        <Button variant="outline" onClick={props.onSendReminderClick}>
          {cancellation.remindMeLater}
        </Button>
      </Card>
      <Card>
        <h2>{fill(cancellation.keepMembership)}</h2>
        <p>{fill(cancellation.keepMembershipDescription)}</p>
        <Button variant="outline" onClick={props.onExitClick}>
          {fill(cancellation.keepMembership)}
        </Button>
      </Card>
    </>
  );
});
