/*
 * Walks a shopper through joining in one dialog: it loads the eligible plans, takes a card and
 * requests the subscription, then shows the welcome view. Which view appears follows from the
 * loaded plans, the `step` state and the membership status at opening, tested in that order by
 * early returns. `join` is the one place that moves `step`: a refused trial leads to a list of
 * plans to buy, while other failures keep the current view and put a message beside the cards.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { readApiError } from '../../../platform/http/apiFailure';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { getErrorText } from '../../../shared/forms/errorText';
import { useFetched } from '../../../shared/hooks/useFetched';
import { LoadingDots } from '../../../shared/kit/Loading';
import { Markup } from '../../../shared/markup/Markup';
import type { DialogProps } from '../../../shared/modals/modals';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { formatDollars } from '../express/plans';
import { ExpressDialog } from '../layout/ExpressDialog';
import { getMembershipImage } from '../layout/getMembershipImage';
import { ChosenPlan } from './ChosenPlan';
import { ExpressPlans } from './ExpressPlans';
import { SignupCards } from './SignupCards';
import { texts } from './texts';
import { Welcome } from './Welcome';

/** Error code: the shopper already had a trial. */
const NO_TRIAL = 1002;

interface SignupDialogProps extends DialogProps {
  /**
   * Without it, or with an id missing from the eligible plans, the dialog opens on the list of
   * plans to buy.
   */
  planId?: number;
}

/** Starts a trial or a membership with one of the shopper's cards. */
export const SignupDialog = observer(function SignupDialog({ planId, close, dismiss }: SignupDialogProps) {
  const { express, get, lang } = useServices();
  const membership = get(Membership);
  const { value: plans, failure, retry } = useFetched('plans', () => membership.fetchEligibleSubscriptionPlans());
  // Status before joining. It changes with the purchase.
  const [isTrialEligible] = useState(express.getMembershipStatus() === 'TRIAL_ELIGIBLE');
  const [step, setStep] = useState<'signup' | 'trialFailed' | 'confirmation'>('signup');
  const [newPlanId, setNewPlanId] = useState<number>();
  const [isProcessing, setProcessing] = useState(false);
  const [error, setError] = useState('');
  const { cancel, tlExpress } = texts;
  const { headers, ...flow } = tlExpress.modalSignupFlow;
  const { name } = membership.settings;
  // Looked up by the prop and not by `newPlanId`, so picking a plan in the list does not switch to
  // the view for a single plan.
  const plan = plans?.find(({ id }) => id === planId);

  async function join({ ext_id, ext_payer_id }: PaymentInstrument) {
    if (isProcessing) return;
    // A plan picked in the list wins over the one the dialog opened with: trial plan 1 is sent
    // first, and after picking plan 3 the next request carries 3.
    const subscription_plan_id = newPlanId ?? planId;
    // Both ids of the card and a plan id are required. If one is missing, or the plan id is 0, no
    // request goes out.
    if (!ext_id || !ext_payer_id || !subscription_plan_id) return setError(flow.unknownError);
    setProcessing(true);
    setError('');
    try {
      await membership.subscribe({ ext_id, ext_payer_id, subscription_plan_id });
      setStep('confirmation');
    } catch (reason) {
      // Just this code changes the view. A declined card, for example, leaves `step` as it is, so
      // that the shopper can submit another card.
      if (readApiError(reason).error === NO_TRIAL) setStep('trialFailed');
      else setError(getErrorText(reason));
    }
    setProcessing(false);
  }

  const handleClose = () => dismiss();
  const cards = {
    isProcessing,
    error,
    onErrorClear: () => setError(''),
    onSubmit: (card: PaymentInstrument) => void join(card),
    onCancel: handleClose,
  };
  if (!plans)
    return (
      <ExpressDialog title={name} onClose={handleClose}>
        {failure ? <LoadFailure onRetry={retry} /> : <LoadingDots />}
      </ExpressDialog>
    );
  // Must precede the check for `!plan`: after a purchase from the plan list, `plan` can still be
  // undefined, and the list would show again.
  if (step === 'confirmation') return <Welcome {...{ close, dismiss }} />;
  if (step === 'trialFailed' || !plan)
    return (
      <ExpressDialog title={headers.ineligible} onClose={handleClose}>
        <p>{flow.purchasePlanInstead}</p>
        <ExpressPlans plans={plans.filter(({ term_length }) => term_length)} onPlanSelect={setNewPlanId} />
        <SignupCards {...cards} submitLabel={flow.purchaseMembership} cancelLabel={flow.noThanks} />
        <small>{flow.careMessage}</small>
      </ExpressDialog>
    );
  if (isTrialEligible)
    return (
      <ExpressDialog title={lang.templateAsString(headers.start, { name })} onClose={handleClose}>
        <CardExplanation />
        <SignupCards {...cards} submitLabel={flow.startTrial} cancelLabel={flow.finishLater} />
      </ExpressDialog>
    );
  return (
    <ExpressDialog title={headers.confirm} onClose={handleClose}>
      <ChosenPlan plan={plan} />
      <SignupCards {...cards} submitLabel={flow.purchaseMembership} cancelLabel={cancel} />
      <small>
        <Markup html={lang.template(flow.terms, { termsUrl: membership.settings.termsAndConditions.url })} />
      </small>
    </ExpressDialog>
  );
});

/** Explains why a trial requires a card. */
const CardExplanation = observer(function CardExplanation() {
  const services = useServices();
  const { get, lang } = services;
  const { modalSignupFlow, plans, termsAndConditions } = get(Membership).settings;
  const { answerCreditCard, whyCreditCard } = texts.tlExpress.modalSignupFlow;
  // The keys must match the placeholders `${termsUrl}` and `${yearlyPrice}` in the answer text.
  const values = { termsUrl: termsAndConditions.url, yearlyPrice: formatDollars(services, plans.yearly.price) };
  return (
    <>
      <img src={getMembershipImage(modalSignupFlow.goldfruitsImage)} alt="" width="240" height="110" />
      <h2>{whyCreditCard}</h2>
      <p>
        <Markup html={lang.template(answerCreditCard, values)} />
      </p>
    </>
  );
});
