/*
 * Registers `offersService` with the shell through a factory that creates it.
 */
import type { FeatureModule } from '../../shell/services';
import { OffersService } from './offersService';

export const offersModule: FeatureModule = {
  name: 'app.component.offersModule',
  services: { offersService: () => new OffersService() },
};
