import type { FeatureModule } from '../../shell/services';
import { SearchService } from './service/searchService';
import { SearchSession } from './service/searchSession';
import { searchStates } from './service/searchStates';

const searchServiceModule: FeatureModule = {
  name: 'searchServiceModule',
  services: {
    searchService: (services) => new SearchService(services),
    searchSession: () => new SearchSession(),
  },
};

const searchComponentModule: FeatureModule = { name: 'SearchComponent', states: searchStates };

export const searchModule: FeatureModule = {
  name: 'app.component.searchModule',
  requires: [searchServiceModule, searchComponentModule],
};
