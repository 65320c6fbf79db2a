import type { ExpressCurrentSubscription } from '../../../shared/records/membership';
import type { ShoppingMode } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';

/** `…_ELIGIBLE`: the shopper has no plan and can get a trial, or only buy a membership. */
export type MembershipStatus = 'TRIAL' | 'TRIAL_ELIGIBLE' | 'MEMBERSHIP' | 'MEMBERSHIP_ELIGIBLE' | 'COUPON';

export function membershipStatusOf(current: ExpressCurrentSubscription | undefined): MembershipStatus {
  const plan = current?.subscription?.subscription_plan;
  if (!plan) return current?.eligible_for_trial ? 'TRIAL_ELIGIBLE' : 'MEMBERSHIP_ELIGIBLE';
  if (plan.polytype === 'trial') return 'TRIAL';
  return plan.polytype === 'coupon' ? 'COUPON' : 'MEMBERSHIP';
}

type Settings = ClientConfig['tlExpress'];

/** Position in the shop where the membership is offered. */
export type ExpressPlacement = keyof Settings['placements'];

interface PlacementRequest {
  placement: ExpressPlacement;
  isInEcomLightMode: boolean;
  tlExpress: Settings;
  intent?: ShoppingMode | null;
}

/** True if the placement is enabled for the shopping mode. */
export function isExpressPlacementEnabled({ placement, isInEcomLightMode, tlExpress, intent }: PlacementRequest) {
  const { enabled, placements } = tlExpress;
  if (isInEcomLightMode || !enabled) return false;
  if (placement === 'signin') return placements.signin.enabled;
  const modes: Partial<Record<ShoppingMode, { enabled: boolean }>> = placements[placement];
  return Boolean(intent && modes[intent]?.enabled);
}
