/*
 * Provides the account page with the text of the current card and with the actions that change the
 * membership. An action with a dialog loads its code on demand, waits for the result and drops a
 * dismissal or an unchanged choice. The plan, card and reminder changes then go through
 * `membership.runChange`, with a first callback that sends the request and a second that sets the
 * success message.
 */
import { useEffect } from 'react';
import { getErrorText } from '../../../shared/forms/errorText';
import { useFetched } from '../../../shared/hooks/useFetched';
import { sameId } from '../../../shared/records/common';
import type { ExpressSubscriptionPlan } from '../../../shared/records/membership';
import { useServices } from '../../../shell/services';
import { Membership, TRIAL_PLAN_ID } from '../express/membership';
import { MembershipMessages } from '../express/messages';
import { formatCreditCard } from './formatCreditCard';
import { getPlanDetails } from './membershipDetails';
import { texts } from './texts';

/**
 * The same filter is used to register and fetch the cards, and its `service_type` to read them
 * back.
 */
const CARDS = { payment_type: 'auth_capture', service_type: 'express' } as const;

/** Data and actions of the membership's account page. Failed requests show their own error message. */
export function useMembershipAccount() {
  const services = useServices();
  const { errorModalService, express, get, lang, mobileService, modals, rootScope, storedCards } = services;
  const membership = get(Membership);
  const messages = get(MembershipMessages);
  const { subscription } = express.userCurrentSubscription ?? {};
  // The dialogs need the plans.
  useEffect(() => void membership.fetchEligibleSubscriptionPlans(true).catch(() => {}), [membership]);
  // The value only tells that loading has finished; the cards themselves are read from
  // `storedCards` below. Until then `cardText` stays empty instead of claiming that no card is
  // selected.
  const { value: hasLoadedCards } = useFetched('cards', async () => {
    await storedCards.register(CARDS);
    await storedCards.fetch(CARDS);
    return true;
  });
  // Undefined if no stored card belongs to the subscription; `formatCreditCard` then returns the
  // text for a missing card.
  const currentCard = storedCards
    .cardsFor(CARDS.service_type)
    .find(({ ext_id }) => sameId(ext_id, subscription?.ext_instrument_id));
  const size = mobileService.isMobile ? 'full' : undefined;
  // Shared by the plan and gift card dialogs. The card dialog only takes `size`.
  const persistent = { backdrop: 'static', keyboard: false, size } as const;

  /** Resolves to `undefined` after a failure, which is shown to the shopper. */
  async function fetchPlans() {
    try {
      const plans = await rootScope.withLoadingBar(membership.fetchEligibleSubscriptionPlans());
      // The trial can't be chosen for the next period, so the dialogs don't get to list it.
      return plans.filter(({ id }) => id !== TRIAL_PLAN_ID);
    } catch (failure) {
      await errorModalService.showMessage(getErrorText(failure));
      return undefined;
    }
  }

  async function changePlan(selectedPlan?: ExpressSubscriptionPlan) {
    // Also ends the action after a dismissal, where no plan was found. The comparison is with the
    // next plan, not the current one, because that is what the request changes.
    if (!selectedPlan || selectedPlan.id === subscription?.next_subscription_plan?.id) return;
    // Decides the wording only: a trial gets the text saying that the plan starts at the end of
    // the trial.
    const isTrial = subscription?.subscription_plan.id === TRIAL_PLAN_ID;
    const plan = getPlanDetails(services, selectedPlan).name;
    await membership.runChange(
      () => membership.updateMembershipPlan(selectedPlan.id),
      () => {
        const text = isTrial ? texts.trialPlanUpdate : texts.planUpdate;
        messages.setMessage(texts.membershipUpdated, lang.templateAsString(text, { plan }), 'membership');
      },
    );
  }

  return {
    /** Empty until the cards are loaded. */
    cardText: hasLoadedCards ? formatCreditCard(currentCard) : '',

    async openPlansModalNew() {
      const plans = await fetchPlans();
      // After a failure `plans` is undefined and no dialog opens. An empty list would still open
      // it.
      if (!subscription || !plans) return;
      const load = () => import('../join/PlanDialog').then((code) => code.PlanDialog);
      const props = { plans, currentSubscription: subscription };
      // A dismissal rejects `result`, which becomes 0 here. No plan is expected to have this id,
      // so `find` returns undefined and `changePlan` does nothing.
      const id = await modals.open(load, props, { ...persistent, label: texts.changeMyPlan }).result.catch(() => 0);
      await changePlan(plans.find((plan) => plan.id === id));
    },

    /** Opens the dialog of the older layout. */
    async openPlansModal() {
      const plans = await fetchPlans();
      if (!subscription || !plans) return;
      const { next_subscription_plan: next, subscription_plan: current } = subscription;
      // The trial was filtered out of `plans`, so marking it would mark nothing. A trial followed
      // by the yearly plan thus marks Yearly, while a monthly member sees Monthly marked.
      const selectedPlan = current.id === TRIAL_PLAN_ID && next ? next : current;
      const load = () => import('./OlderPlanDialog').then((code) => code.OlderPlanDialog);
      const props = { plans: plans.map((plan) => getPlanDetails(services, plan)), selectedPlan };
      const id = await modals.open(load, props, { ...persistent, label: texts.changeMyPlan }).result.catch(() => 0);
      // The list also lets the shopper pick the marked plan, which counts as no change.
      if (id !== selectedPlan.id) await changePlan(plans.find((plan) => plan.id === id));
    },

    async openAddCreditCardModal() {
      const load = () => import('./CardDialog').then((code) => code.CardDialog);
      const card = await modals
        .open(load, { currentCard }, { label: texts.changePaymentMethod, size })
        .result.catch(() => undefined);
      // Covers both a dismissal and the choice of the card already in use; neither sends a
      // request.
      if (!card || sameId(card.ext_id, currentCard?.ext_id)) return;
      // All three ids come from the same card and are sent together, so that they can't point to
      // different cards.
      const { ext_id, ext_payer_id, id: credit_card_id } = card;
      await membership.runChange(
        () => membership.updateSubscription({ ext_id, ext_payer_id, credit_card_id }),
        () => messages.setMessage(texts.paymentMethodUpdated, null, 'payment'),
      );
    },

    async openGiftCardRedeemModal() {
      const load = () => import('../join/GiftCardDialog').then((code) => code.GiftCardDialog);
      // No result is read here, so it is enough to wait until the dialog has closed.
      await modals.open(load, {}, { ...persistent, label: texts.expressGiftcardCTA }).closed;
    },

    toggleReminder: () =>
      membership.runChange(
        () => membership.toggleReminder(),
        () => {
          // Has to be read again from `express`: the `subscription` above belongs to the render
          // before the request and may hold the old reminder.
          const isOn = express.userCurrentSubscription?.subscription?.send_reminder_on;
          const message = isOn ? texts.reminderTurnedOn : texts.reminderTurnedOff;
          messages.setMessage(texts.reminderUpdated, message, 'payment');
        },
      ),

    // Sets no success message of its own.
    revertTrialCancellation: () =>
      membership.runChange(() => membership.updateSubscription({ cancel: false, autorenew: true })),
  };
}
export type MembershipAccount = ReturnType<typeof useMembershipAccount>;
