import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';
import { useFetched } from '../../shared/hooks/useFetched';
import { useServices } from '../../shell/services';
import { Membership } from './express/membership';
import { ExpressPlans } from './join/ExpressPlans';
import { GiftCardWindow } from './join/GiftCardWindow';
import { PlanWindow } from './join/PlanWindow';
import { SignupWindow } from './join/SignupWindow';
import { MembershipLook } from './look/MembershipLook';

/** For markup from outside, whose attributes are texts: the windows stand in the page until they are closed. */
function Closeable({ children }: { children: (end: () => void) => ReactNode }) {
  const [isClosed, setClosed] = useState(false);
  return isClosed ? null : children(() => setClosed(true));
}

const usePlans = () => {
  const membership = useServices().get(Membership);
  return useFetched('plans', () => membership.fetchEligibleSubscriptionPlans()).value;
};

/** To look at: the window that sells them has its own. */
export function ReactExpressPlans({ defaultSelectedPlanId }: Record<string, string>) {
  const plans = usePlans();
  if (!plans) return null;
  return (
    <MembershipLook>
      <ExpressPlans plans={plans} defaultSelectedPlanId={Number(defaultSelectedPlanId)} onPlanSelect={() => {}} />
    </MembershipLook>
  );
}

export const ReactExpressPlanModal = observer(function ReactExpressPlanModal() {
  const { express, get } = useServices();
  const membership = get(Membership);
  const plans = usePlans();
  const { subscription } = express.userCurrentSubscription ?? {};
  useEffect(() => void membership.refresh(), [membership]);
  if (!plans || !subscription) return null;
  const save = (planId: number) => void membership.updateMembershipPlan(planId).catch(() => {});
  return (
    <Closeable>
      {(end) => <PlanWindow plans={plans} currentSubscription={subscription} close={save} dismiss={end} />}
    </Closeable>
  );
});

export const ReactExpressSignupModal = ({ planId }: Record<string, string>) => (
  <Closeable>{(end) => <SignupWindow planId={Number(planId)} close={end} dismiss={end} />}</Closeable>
);

export const ReactExpressGiftCardRedeemModal = () => (
  <Closeable>{(end) => <GiftCardWindow close={end} dismiss={end} />}</Closeable>
);
