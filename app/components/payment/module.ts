/*
 * Registers the factory that creates the `EbtCardService` under the key `ebtCardService`.
 */
import type { FeatureModule } from '../../shell/services';
import { EbtCardService } from './ebtCardService';

export const paymentModule: FeatureModule = {
  name: 'ebtCardModule',
  services: { ebtCardService: () => new EbtCardService() },
};
