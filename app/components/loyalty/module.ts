/*
 * Maps service names to factories, so a service is constructed when its factory is called, not
 * when this module is loaded.
 */
import type { FeatureModule } from '../../shell/services';
import { LoyaltyInfoService, LoyaltyOnboardingService, LoyaltyService, UserService } from './userService';

export const loyaltyModule: FeatureModule = {
  name: 'userServicesModule',
  services: {
    userService: () => new UserService(),
    loyaltyService: () => new LoyaltyService(),
    loyaltyOnboardingService: () => new LoyaltyOnboardingService(),
    loyaltyInfoService: (services) => new LoyaltyInfoService(services),
  },
};
