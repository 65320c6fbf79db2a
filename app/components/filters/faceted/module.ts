import type { FeatureModule } from '../../../shell/services';
import { FacetedSearchService } from './facetedSearchService';

export const facetedSearchModule: FeatureModule = {
  name: 'facetedSearchServicesModule',
  services: { facetedSearchService: () => new FacetedSearchService() },
};
