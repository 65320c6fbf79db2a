import type { FeatureModule } from '../../shell/services';
import { MasterService, MobileNativeHrefService, RateApp } from './native';

export const nativeModule: FeatureModule = {
  name: 'mobileNativeHrefServicesModule',
  services: {
    mobileNativeHrefService: () => new MobileNativeHrefService(),
    rateApp: () => new RateApp(),
    masterService: () => new MasterService(),
  },
};
