/*
 * Passes the potential savings of the cart to the loyalty placement, provided that both the
 * setting for the cart page and the loyalty service allow it.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { LoyaltyPlacement } from '../../loyalty/LoyaltyWidgets';
import { LoyaltyService } from '../../loyalty/loyaltyService';

/** Shows what the shopper could save with a loyalty card. */
export const LoyaltyInvitation = observer(function LoyaltyInvitation() {
  const { cartService, config, get } = useServices();
  // The setting is checked first, so `LoyaltyService` isn't even requested where the feature is
  // off.
  if (!config.loyalty.enableLoyaltyOptIn.cartPage || !get(LoyaltyService).showLoyaltyPlacement()) return null;
  return <LoyaltyPlacement savings={cartService.cart?.potential_loyalty_savings} />;
});
