import type { LoyaltyCard } from '../../../shared/records/loyalty';

/** Progress to the next redemption step; `undefined` if the card has no steps. */
export function getNextRedemption({ points_balance = 0, points_increment }: LoyaltyCard) {
  if (!points_increment) return undefined;
  const collected = points_balance % points_increment;
  return { missing: points_increment - collected, percent: (collected / points_increment) * 100 };
}
