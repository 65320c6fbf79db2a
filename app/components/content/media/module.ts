/*
 * Declares the feature module that offers the video player to other code as `videoModalService`.
 */
import type { FeatureModule } from '../../../shell/services';
import { VideoModalService } from './videoModalService';

export const mediaModule: FeatureModule = {
  name: 'app.component.externalPageModule',
  services: { videoModalService: () => new VideoModalService() },
};
