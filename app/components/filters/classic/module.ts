/*
 * Registers `filterModalService` with a factory that hands it the shared services.
 */
import type { FeatureModule } from '../../../shell/services';
import { FilterModalService } from './filterModalService';

export const filterModalModule: FeatureModule = {
  name: 'app.shared.filterModal',
  services: { filterModalService: (services) => new FilterModalService(services) },
};
