import type { FeatureModule } from '../../../shell/services';
import { FacetedFilterModalService } from './facetedFilterModalService';
import { FacetedSearchService } from './facetedSearchService';

export const facetedSearchModule: FeatureModule = {
  name: 'facetedSearchServicesModule',
  services: {
    facetedFilterModalService: (services) => new FacetedFilterModalService(services),
    facetedSearchService: (services) => new FacetedSearchService(services),
  },
  run: ({ facetedSearchService }) => facetedSearchService.start(),
};
