import type { ExpressCurrentSubscription } from '../../../shared/records/membership';
import type { ShoppingMode } from '../../../shared/records/user';
import type { ClientConfig } from '../../../shell/config/config';

/** What a shopper is to the membership. Who has no plan may have the trial, or else buy one. */
export type MembershipStatus = 'TRIAL' | 'TRIAL_ELIGIBLE' | 'MEMBERSHIP' | 'MEMBERSHIP_ELIGIBLE' | 'COUPON';

export function membershipStatusOf(current: ExpressCurrentSubscription | undefined): MembershipStatus {
  const plan = current?.subscription?.subscription_plan;
  if (!plan) return current?.eligible_for_trial ? 'TRIAL_ELIGIBLE' : 'MEMBERSHIP_ELIGIBLE';
  if (plan.polytype === 'trial') return 'TRIAL';
  return plan.polytype === 'coupon' ? 'COUPON' : 'MEMBERSHIP';
}

type Settings = ClientConfig['tlExpress'];

/** A place of the shop in which the membership is offered. */
export type ExpressPlacement = keyof Settings['placements'];

interface PlacementRequest {
  placement: ExpressPlacement;
  isInEcomLightMode: boolean;
  tlExpress: Settings;
  intent?: ShoppingMode | null;
}

/** Whether this shop has the membership there, for the way in which the shopper shops. */
export function isExpressPlacementEnabled({ placement, isInEcomLightMode, tlExpress, intent }: PlacementRequest) {
  const { enabled, placements } = tlExpress;
  if (isInEcomLightMode || !enabled) return false;
  if (placement === 'signin') return placements.signin.enabled;
  const places: Partial<Record<ShoppingMode, { enabled: boolean }>> = placements[placement];
  return Boolean(intent && places[intent]?.enabled);
}
