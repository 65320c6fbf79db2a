/*
 * Picks the invitation, the desktop page or one of two phone pages, and refreshes the shopper's
 * loyalty data on arrival. Rendering does not wait for these requests, so the pages start with the
 * data that `userService` already holds.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { LoyaltyOptInPlacement } from '../LoyaltyWidgets';
import { DesktopLoyaltyPage } from './DesktopLoyaltyPage';
import './LoyaltyPage.css';
import { PhoneLoyaltyPage } from './PhoneLoyaltyPage';
import { PhoneOffersPage } from './PhoneOffersPage';

interface LoyaltyPageProps {
  /** Shows only the invitation to the loyalty program. */
  isInvited: boolean;
}

/** Page of the loyalty card. */
export const LoyaltyPage = observer(function LoyaltyPage({ isInvited }: LoyaltyPageProps) {
  const { config, mobileService, router, userService, utilService } = useServices();
  useEffect(() => {
    // The invitation needs no card data, and a promo code parameter has no effect with it.
    if (isInvited) return;
    // A failed refresh is ignored, so the page stays usable with the earlier data.
    userService.getLoyaltyPasses().catch(() => {});
    userService.fetchLoyaltyCards().catch(() => {});
    if (router.globals.params.enterPromoCode) utilService.openPromoCodeModal();
  }, [isInvited, router, userService, utilService]);

  if (isInvited) return <LoyaltyOptInPlacement />;
  if (!mobileService.isMobile) return <DesktopLoyaltyPage />;
  return config.disableLoyaltyCard ? <PhoneOffersPage /> : <PhoneLoyaltyPage />;
});
