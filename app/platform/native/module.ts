import type { FeatureModule } from '../../shell/services';
import { BarcodeScanner } from './barcodeScanner';
import { MasterService, MobileNativeHrefService, RateApp } from './native';

export const nativeModule: FeatureModule = {
  name: 'mobileNativeHrefServicesModule',
  services: {
    barcodeScanner: () => new BarcodeScanner(),
    mobileNativeHrefService: () => new MobileNativeHrefService(),
    rateApp: () => new RateApp(),
    masterService: () => new MasterService(),
  },
};
