import type { FeatureModule } from '../../shell/services';
import { SearchService } from './service/searchService';
import { SearchSession } from './service/searchSession';
import { searchStates } from './service/searchStates';

export const searchModule: FeatureModule = {
  name: 'app.component.searchModule',
  services: {
    searchService: (services) => new SearchService(services),
    searchSession: () => new SearchSession(),
  },
  states: searchStates,
};
