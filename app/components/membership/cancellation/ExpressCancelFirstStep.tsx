/*
 * Opens the cancellation by reminding the shopper of the benefits and the remaining days. Texts
 * come from the settings in one version for trials and one for other memberships. The step sends
 * no request: its props go unchanged to `StepActions`, whose buttons call back into
 * `TlExpressCancellation`.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Markup } from '../../../shared/markup/Markup';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate, getMembershipRemainingDays } from '../express/dates';
import { Membership } from '../express/membership';
import { getAdList } from '../express/plans';
import { TlExpressAd } from '../join/TlExpressAd';
import { getGreetingTemplate } from '../layout/getGreetingTemplate';
import { getPlanTypeText } from './getPlanTypeText';
import { StepActions, type StepActionsProps } from './StepActions';

/** Lists the benefits that the shopper would lose. */
export const ExpressCancelFirstStep = observer(function ExpressCancelFirstStep(actions: StepActionsProps) {
  const services = useServices();
  const { auth, express, get, lang } = services;
  const { cancellation, name: expressName } = get(Membership).settings;
  const { membershipBottomText, membershipSubtitle, title, trialBottomText, trialSubtitle } = cancellation.firstStep;
  const isTrial = express.getMembershipStatus() === 'TRIAL';
  // Empty while the list is loading, so the texts and buttons appear at once and the benefits are
  // added later.
  const { value: list = [] } = useFetched('list', () => getAdList(services));
  // Without a first name this is an empty string, which `getGreetingTemplate` receives along with
  // the title.
  const user = auth.user?.first_name ?? '';
  // One set of values serves both the subtitle and the bottom text, whichever version is chosen.
  const values = { expressName, daysLeft: getMembershipRemainingDays(services), plan: getPlanTypeText(services) };
  return (
    <>
      <h1 tabIndex={-1}>
        <Markup html={lang.template(getGreetingTemplate(title, user), { user })} />
      </h1>
      <p>{lang.templateAsString(isTrial ? trialSubtitle : membershipSubtitle, values)}</p>
      {list.length > 0 && <TlExpressAd list={list} cancellationDate={getMembershipEndDate(services)} />}
      <p>{lang.templateAsString(isTrial ? trialBottomText : membershipBottomText, values)}</p>
      <StepActions {...actions} />
    </>
  );
});
