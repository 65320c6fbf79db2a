/*
 * Declares the module that provides `placementsService`. It requires the collection dialog's
 * module, because clicks on image placements can open a collection through `collectionModal`.
 */
import type { FeatureModule } from '../../../shell/services';
import { collectionModalModule } from '../../product/layout/collectionModalModule';
import { PlacementsService } from './placementsService';

export const placementsModule: FeatureModule = {
  name: 'placementsServicesModule',
  requires: [collectionModalModule],
  services: { placementsService: (services) => new PlacementsService(services) },
  run: ({ placementsService }) => placementsService.start(),
};
