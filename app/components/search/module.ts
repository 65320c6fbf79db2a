import type { FeatureModule } from '../../shell/services';
import { SearchService } from './service/searchService';
import { SearchSession } from './service/searchSession';

export const searchModule: FeatureModule = {
  name: 'searchServiceModule',
  services: {
    searchService: (services) => new SearchService(services),
    searchSession: () => new SearchSession(),
  },
};
