/*
 * Registers `collectionsService` with the shell through a factory that receives the other
 * services.
 */
import type { FeatureModule } from '../../../shell/services';
import { CollectionsService } from './collectionsService';

export const collectionsModule: FeatureModule = {
  name: 'collectionsServicesModule',
  services: { collectionsService: (services) => new CollectionsService(services) },
  run: ({ collectionsService, rootScope }) => void rootScope.on('reloadState', () => collectionsService.clear()),
};
