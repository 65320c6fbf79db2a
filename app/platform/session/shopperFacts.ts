import type { Services } from '../../shell/services';

// What decides about prices and badges, beside the product.

/** Whether the shopper gets the prices for members. */
export const hasLoyaltyCard = ({ userService }: Services) => userService.loyaltyCards.length > 0;

/** Whether the shopper can pay with EBT what is eligible. */
export function canUseEbt({ auth, config }: Services) {
  const { store, status } = auth.user ?? {};
  return Boolean(
    config.ebt.enabled && config.oneCart.enabled && store?.ebt_enabled_in_state && status && status !== 'trial',
  );
}
