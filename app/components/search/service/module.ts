/*
 * Registers `searchService`, built from the services container that it keeps for later reads.
 */
import type { FeatureModule } from '../../../shell/services';
import { SearchService } from './searchService';

export const searchServiceModule: FeatureModule = {
  name: 'searchServiceModule',
  services: { searchService: (services) => new SearchService(services) },
};
