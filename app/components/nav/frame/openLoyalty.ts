import { hasPage } from '../../../shell/page';
import type { Services } from '../../../shell/services';

const CARD_PAGE = 'main.account.loyalty';

/** Leads to the shopper's loyalty card, or to what there is to know about having one. */
export function openLoyalty(services: Services) {
  const { config, loyaltyInfoService, loyaltyOnboardingService, router, userService } = services;
  if (userService.loyaltyCards.length && hasPage(services, CARD_PAGE)) void router.stateService.go(CARD_PAGE);
  else if (config.enableLoyaltyOnboarding) loyaltyOnboardingService.initOnboarding('intro').catch(() => {});
  else loyaltyInfoService.open().catch(() => {});
}
