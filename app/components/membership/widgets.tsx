/*
 * Makes membership features usable as standalone widgets. The dialogs sit in a `Closeable`, whose
 * `end` callback takes them down again. The two plan widgets load the eligible plans through the
 * same hook and render nothing until there is a value. The plan modal is the one that changes data
 * here: it refreshes the membership, then sends the chosen plan through `runChange`.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useFetched } from '../../shared/hooks/useFetched';
import { Closeable } from '../../shared/widgets/Closeable';
import { hasPage } from '../../shell/page';
import { useServices } from '../../shell/services';
import { Membership } from './express/membership';
import { ExpressPlans } from './join/ExpressPlans';
import { GiftCardDialog } from './join/GiftCardDialog';
import { PlanDialog } from './join/PlanDialog';
import { SignupDialog } from './join/SignupDialog';
import { MembershipTheme } from './layout/MembershipTheme';
import { AccountImportErrorModal, AccountImportModal, AccountImportSuccessModal } from './link/AccountImportDialogs';
import { SubscriptionCheckout } from './subscriptions/checkout/SubscriptionCheckout';
import { getStateName } from './subscriptions/checkout/steps';

// Widgets for custom markup. All props are strings.

const usePlans = () => {
  // Callers must treat a missing value as not ready, because the hook returns whatever
  // `useFetched` holds at that moment.
  const membership = useServices().get(Membership);
  return useFetched('plans', () => membership.fetchEligibleSubscriptionPlans()).value;
};

/** Display only: a selection has no effect. */
export function ReactExpressPlans({ defaultSelectedPlanId }: Record<string, string>) {
  const plans = usePlans();
  if (!plans) return null;
  return (
    <MembershipTheme>
      <ExpressPlans plans={plans} defaultSelectedPlanId={Number(defaultSelectedPlanId)} onPlanSelect={() => {}} />
    </MembershipTheme>
  );
}

/**
 * Needs both the plans and a current subscription, so a shopper without a subscription sees
 * nothing. The dialog offers the plans next to that subscription.
 */
export const ReactExpressPlanModal = observer(function ReactExpressPlanModal() {
  const { express, get } = useServices();
  const membership = get(Membership);
  const plans = usePlans();
  const { subscription } = express.userCurrentSubscription ?? {};
  // `void` makes the effect return undefined. React would otherwise take the returned promise for
  // a cleanup function.
  useEffect(() => void membership.refresh(), [membership]);
  // This return has to stay below the hooks, as React needs the same hooks to run on each render.
  if (!plans || !subscription) return null;
  // `end` is handed over as the success callback, so choosing a plan doesn't itself close the
  // dialog. Dismissing calls `end` directly and changes nothing.
  const save = (planId: number, onSuccess: () => void) =>
    void membership.runChange(() => membership.updateMembershipPlan(planId), onSuccess);
  return (
    <Closeable>
      {(end) => (
        <PlanDialog
          plans={plans}
          currentSubscription={subscription}
          close={(planId) => save(planId, end)}
          dismiss={end}
        />
      )}
    </Closeable>
  );
});

/**
 * Markup supplies the id as text, so '12' becomes 12, and a missing id becomes `NaN`.
 */
export const ReactExpressSignupModal = ({ planId }: Record<string, string>) => (
  <Closeable>{(end) => <SignupDialog planId={Number(planId)} close={end} dismiss={end} />}</Closeable>
);

export const ReactExpressGiftCardRedeemModal = () => (
  <Closeable>{(end) => <GiftCardDialog close={end} dismiss={end} />}</Closeable>
);

export const ReactAccountImportModal = () => (
  <Closeable>{(end) => <AccountImportModal close={end} dismiss={end} />}</Closeable>
);

export const ReactAccountImportSuccessModal = () => (
  <Closeable>{(end) => <AccountImportSuccessModal close={end} dismiss={end} />}</Closeable>
);

export const ReactAccountImportErrorModal = () => (
  <Closeable>{(end) => <AccountImportErrorModal close={end} dismiss={end} />}</Closeable>
);

/** First step of the subscription checkout. The others have their own pages. */
export const ReactSubscriptionCheckout = observer(() =>
  hasPage(useServices(), getStateName('marketing')) ? <SubscriptionCheckout /> : null,
);
