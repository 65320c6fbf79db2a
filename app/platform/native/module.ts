/*
 * Lists factories for three phone services, under the names by which other code reaches them, such
 * as `services.rateApp`.
 */
import type { FeatureModule } from '../../shell/services';
import { BarcodeScanner } from './barcodeScanner';
import { MobileNativeHrefService, RateApp } from './native';

export const nativeModule: FeatureModule = {
  name: 'mobileNativeHrefServicesModule',
  services: {
    barcodeScanner: () => new BarcodeScanner(),
    mobileNativeHrefService: () => new MobileNativeHrefService(),
    rateApp: () => new RateApp(),
  },
};
