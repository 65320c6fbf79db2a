import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { texts } from '../../loyalty/texts';

const CARD_PAGE = 'main.account.loyalty';

/** Opens the loyalty card, or information about the loyalty program if the shopper has no card. */
export function openLoyalty(services: Services) {
  const { config, loyaltyOnboardingService, modals, router, userService } = services;
  if (userService.loyaltyCards.length && hasPage(services, CARD_PAGE)) void router.stateService.go(CARD_PAGE);
  else if (config.enableLoyaltyOnboarding) loyaltyOnboardingService.initOnboarding('intro').catch(() => {});
  else
    modals.open(
      () => import('../../loyalty/LoyaltyInfoDialog').then((code) => code.LoyaltyInfoDialog),
      {},
      { label: texts.loyaltyCard },
    );
}
