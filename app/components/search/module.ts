/*
 * Registers the factory that creates the `SearchSession` service as `searchSession`.
 */
import type { FeatureModule } from '../../shell/services';
import { SearchSession } from './service/searchSession';

export const searchModule: FeatureModule = {
  name: 'searchSessionModule',
  services: { searchSession: () => new SearchSession() },
};
