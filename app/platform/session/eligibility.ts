import type { Services } from '../../shell/services';

/** True if the shopper gets member prices. */
export const hasLoyaltyCard = ({ userService }: Services) => userService.loyaltyCards.length > 0;

/** True if the shopper can pay eligible products with EBT. */
export function canUseEbt({ auth, config }: Services) {
  const { store, status } = auth.user ?? {};
  return Boolean(
    config.ebt.enabled && config.oneCart.enabled && store?.ebt_enabled_in_state && status && status !== 'trial',
  );
}
