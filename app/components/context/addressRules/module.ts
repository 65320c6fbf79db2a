import type { FeatureModule } from '../../../shell/services';
import { AddressValidationService } from './addressValidationService';

export const addressValidationModule: FeatureModule = {
  name: 'app.component.addressValidationModule',
  services: { addressValidationService: (services) => new AddressValidationService(services) },
};
