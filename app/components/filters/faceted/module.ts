/*
 * Registers two feature modules whose services are built by factories from the shared services
 * object. Only the first has a `run` step, which calls `start` on the search service it registers.
 */
import type { FeatureModule } from '../../../shell/services';
import { FacetedFilterModalService } from './facetedFilterModalService';
import { FacetedSearchService } from './facetedSearchService';

export const facetedSearchModule: FeatureModule = {
  name: 'facetedSearchServicesModule',
  services: { facetedSearchService: (services) => new FacetedSearchService(services) },
  run: ({ facetedSearchService }) => facetedSearchService.start(),
};

export const facetedFilterModalModule: FeatureModule = {
  name: 'facetedFilterModalServicesModule',
  services: { facetedFilterModalService: (services) => new FacetedFilterModalService(services) },
};
