/*
 * Combines the loyalty settings with the shopper's cards and employee id into one yes or no.
 */
import type { Services } from '../../../shell/services';

/** True if the navigation shows a link to the loyalty card. */
export function isLoyaltyLinkVisible({ auth, config, userService }: Services) {
  const hasCard = userService.loyaltyCards.length > 0;
  const isEmployee = Boolean(auth.user?.ext_data?.employee_id);
  const { customerLoyaltyOverride, disableLoyaltyWhenAccountless, disableLoyaltyWhenEmployeeIdless } = config;
  // With customerLoyaltyOverride a card is enough, even if an employee id is required and missing.
  return (
    config.hasLoyalty &&
    !config.disableLoyaltyLinks &&
    ((customerLoyaltyOverride && hasCard) ||
      ((!disableLoyaltyWhenAccountless || hasCard) && (!disableLoyaltyWhenEmployeeIdless || isEmployee)))
  );
}
