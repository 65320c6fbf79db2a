import type { Services } from '../../../shell/services';

/** Leads to the shopper's loyalty card, or to what there is to know about having one. */
export function openLoyalty({ config, loyaltyInfoService, loyaltyOnboardingService, router, userService }: Services) {
  if (userService.loyaltyCards.length) void router.stateService.go('main.account.loyalty');
  else if (config.enableLoyaltyOnboarding) loyaltyOnboardingService.initOnboarding('intro').catch(() => {});
  else loyaltyInfoService.open().catch(() => {});
}
