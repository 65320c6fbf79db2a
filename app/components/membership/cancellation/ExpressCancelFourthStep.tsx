/*
 * Shows the outcome once the membership is cancelled, with a link back to the shop. It relies on
 * its props for the facts about the membership and reads only texts from the settings.
 */
import { observer } from 'mobx-react-lite';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { texts } from './texts';

interface FourthStepProps {
  isTrial: boolean;
  /**
   * Has no effect for a trial, whose own text is chosen first.
   */
  isRefunded: boolean;
  /** End of a cancelled trial. */
  date: string;
}

/** Confirms the cancellation. */
export const ExpressCancelFourthStep = observer(function ExpressCancelFourthStep({
  isTrial,
  isRefunded,
  date,
}: FourthStepProps) {
  const { get, lang } = useServices();
  const { cancellation, shortName: express } = get(Membership).settings;
  const { forthStep } = cancellation;
  // Only shown if `isTrial` is false. Whichever text is chosen is filled in with `date`.
  const ended = isRefunded ? forthStep.refundEligibleText : forthStep.refundIneligibleText;
  return (
    <>
      <h1 tabIndex={-1}>
        {lang.templateAsString(isTrial ? forthStep.trialTitle : forthStep.membershipTitle, { express })}
      </h1>
      <p>{lang.templateAsString(isTrial ? forthStep.trialText : ended, { date })}</p>
      <ContinueShoppingLink>{texts.continueShopping}</ContinueShoppingLink>
    </>
  );
});
