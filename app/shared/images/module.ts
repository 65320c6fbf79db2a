/*
 * Offers a factory for `ImageURLService` under the service name `imageURLService`.
 */
import type { FeatureModule } from '../../shell/services';
import { ImageURLService } from './imageURLService';

export const imagesModule: FeatureModule = {
  name: 'imageURLServicesModule',
  services: { imageURLService: () => new ImageURLService() },
};
