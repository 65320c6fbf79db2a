/*
 * Runs the join flow as three steps kept in one state: benefits with a plan choice, card
 * selection, and a success message. `fetchOffer` supplies the benefits, plans and default plan,
 * `getEntryTexts` the wording, and `useEntryActions` the reactions to the buttons, with a callback
 * that moves on to the card step. Cancelling that step leads back to the benefits, and a
 * successful subscription leads to the last step. The chosen plan lives here, above the steps, so
 * it survives going back and forth.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Button } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Id } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { getMembershipEndDate } from '../express/dates';
import { Membership } from '../express/membership';
import { getMembershipImage } from '../layout/getMembershipImage';
import { MembershipTheme } from '../layout/MembershipTheme';
import { TlExpressFooter } from '../layout/TlExpressFooter';
import { ChosenPlan } from './ChosenPlan';
import { fetchOffer } from './fetchOffer';
import { getEntryTexts } from './getEntryTexts';
import './TlExpressEntry.css';
import { TlExpressAd } from './TlExpressAd';
import { TlExpressForm } from './TlExpressForm';
import { texts } from './texts';
import type { EntryStep } from './tlExpressModalService';
import { useEntryActions } from './useEntryActions';

interface TlExpressEntryProps {
  /**
   * `FORM` skips the benefits and opens on the cards. Later changes of this prop have no effect,
   * because it just seeds the state.
   */
  initialStep?: EntryStep;
  /** Order that the membership starts with. */
  orderId?: Id;
  /** Called by the button of the success step. Defaults to opening the home page. */
  onSuccessRedirect?: () => void;
  /** True if the membership was just fetched. */
  skipRefetch?: boolean;
}

/** Steps to join: benefits, card selection, success. */
export const TlExpressEntry = observer(function TlExpressEntry(props: TlExpressEntryProps) {
  const { initialStep = 'AD', skipRefetch = false, orderId, onSuccessRedirect } = props;
  const services = useServices();
  const { get, router } = services;
  const { settings } = get(Membership);
  const [step, setStep] = useState(initialStep);
  const [chosenPlanId, setPlanId] = useState<number>();
  const { value: offer } = useFetched('offer', () => fetchOffer(services, skipRefetch));
  // The shopper's pick wins over the default of the offer. Without a pick, it is undefined while
  // the offer loads and for a shopper without a linked account.
  const planId = chosenPlanId ?? offer?.planId;
  // Undefined if the id is not among the fetched plans, or if fetching them failed. The card step
  // then omits the plan summary but still submits `planId`.
  const plan = offer?.plans?.find(({ id }) => id === planId);
  const { status, title, subtitle, button, link, linkDescription } = getEntryTexts(services, step);
  // Hooks have to run in the same order on each render, so this call stays above the early return
  // for the missing offer.
  const actions = useEntryActions(planId, () => setStep('FORM'));
  if (!offer) return <LoadingDots />;
  // `TlExpressModal` passes its `dismiss`, so there the button closes the dialog.
  const handleContinue = onSuccessRedirect ?? (() => void router.stateService.go('main.home'));
  // The success step takes its heading straight from the settings, as `getEntryTexts` picks
  // wording by membership status and has none for a finished purchase.
  const isDone = step === 'SUCCESS';
  return (
    <MembershipTheme>
      <div className="tl-express-entry">
        <header>
          <h1>{isDone ? settings.ad.successTitle : title}</h1>
          <p>{isDone ? settings.ad.successSubTitle : subtitle}</p>
        </header>
        {step === 'AD' && (
          <>
            <TlExpressAd
              list={offer.list}
              cancellationDate={getMembershipEndDate(services)}
              userSubscriptionStatus={status}
              eligibleSubscriptionPlans={offer.plans}
              planIdToSubscribeTo={planId}
              onPlanSelectedCallback={setPlanId}
              ctaButtonLabel={button}
              onCtaButtonClicked={() => void actions.join(status)}
              ctaLinkButtonLabel={link}
              ctaLinkButtonDescription={linkDescription}
              onCtaLinkButtonClicked={actions.linkAccount}
            />
            {settings.showExpressRedeemByGiftcard && status !== 'UNAUTHENTICATED' && (
              <Button variant="link" onClick={() => void actions.redeem()}>
                {texts.tlExpress.redeemGiftCard.showModalCTA}
              </Button>
            )}
          </>
        )}
        {step === 'FORM' && (
          <>
            {plan && <ChosenPlan plan={plan} />}
            <TlExpressForm
              planIdToSubscribeTo={planId}
              orderId={orderId}
              onSubscriptionSuccess={() => setStep('SUCCESS')}
              onCancelFormClick={() => setStep('AD')}
            />
          </>
        )}
        {isDone && (
          <>
            <img src={getMembershipImage(settings.modalSignupFlow.successImage)} alt="" width="200" height="120" />
            <p>{settings.ad.successMessage}</p>
            <Button onClick={handleContinue}>{texts.continueShopping}</Button>
          </>
        )}
        <TlExpressFooter />
      </div>
    </MembershipTheme>
  );
});
