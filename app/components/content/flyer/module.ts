/*
 * Declares the factory that builds the weekly ad service from the shell's shared services.
 */
import type { FeatureModule } from '../../../shell/services';
import { FlyerPreviewService } from './flyerPreviewService';

export const flyerPreviewModule: FeatureModule = {
  name: 'flyerPreviewServicesModule',
  services: { flyerPreviewService: (services) => new FlyerPreviewService(services) },
};
