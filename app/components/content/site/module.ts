/*
 * Registers two services for the retailer's web site as factories, each of which creates an
 * instance when called.
 */
import type { FeatureModule } from '../../../shell/services';
import { HeaderFooterSyncService, WordpressRestApiService } from './siteServices';

export const siteModule: FeatureModule = {
  name: 'headerFooterServicesModule',
  services: {
    headerFooterSyncService: () => new HeaderFooterSyncService(),
    wordpressRestApiService: () => new WordpressRestApiService(),
  },
};
