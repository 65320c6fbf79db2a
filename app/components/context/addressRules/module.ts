/*
 * Registers the address validation service so that its class is fetched through a dynamic import.
 * The class is otherwise imported only as a type, which adds no code to the module that registers
 * it.
 */
import { type Late, lateService } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import type { AddressValidationService } from './addressValidationService';

declare module '../../../shell/services' {
  interface Services {
    addressValidationService: Late<AddressValidationService>;
  }
}

export const addressValidationModule: FeatureModule = {
  name: 'app.component.addressValidationModule',
  services: {
    addressValidationService: lateService(() =>
      import('./addressValidationService').then((code) => code.AddressValidationService),
    ),
  },
};
