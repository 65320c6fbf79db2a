import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { LoyaltyOptInPlacement } from '../LoyaltyWidgets';
import { DesktopLoyaltyPage } from './DesktopLoyaltyPage';
import './LoyaltyPage.css';
import { PhoneLoyaltyPage } from './PhoneLoyaltyPage';
import { PhoneOffersPage } from './PhoneOffersPage';

interface LoyaltyPageProps {
  /** Who has no card is invited to the programme, and sees nothing else. */
  isInvited: boolean;
}

/** The shopper's loyalty card, and all that he can do with it. */
export const LoyaltyPage = observer(function LoyaltyPage({ isInvited }: LoyaltyPageProps) {
  const { config, mobileService, router, userService, utilService } = useServices();
  useEffect(() => {
    if (isInvited) return;
    userService.getLoyaltyPasses().catch(() => {});
    userService.fetchLoyaltyCards().catch(() => {});
    if (router.globals.params.enterPromoCode) utilService.openPromoCodeModal();
  }, [isInvited, router, userService, utilService]);

  if (isInvited) return <LoyaltyOptInPlacement />;
  if (!mobileService.isMobile) return <DesktopLoyaltyPage />;
  return config.disableLoyaltyCard ? <PhoneOffersPage /> : <PhoneLoyaltyPage />;
});
