/*
 * Registers the utility service and the image URL function, both built from the application's
 * services, as one feature module.
 */
import type { FeatureModule } from '../../shell/services';
import { createImageTransform } from './imageTransform';
import { UtilService } from './utilService';

export const utilModule: FeatureModule = {
  name: 'utilServicesModule',
  services: { utilService: (services) => new UtilService(services), transformImageUrl: createImageTransform },
  run: ({ utilService }) => utilService.start(),
};
