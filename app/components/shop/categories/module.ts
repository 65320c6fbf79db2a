/*
 * Registers a factory that builds `CatalogCategoriesService` from the services object, under the
 * key `catalogCategoriesService`.
 */
import type { FeatureModule } from '../../../shell/services';
import { CatalogCategoriesService } from './catalogCategoriesService';

export const categoriesModule: FeatureModule = {
  name: 'catalogCategoriesServiceComponentModule',
  services: { catalogCategoriesService: (services) => new CatalogCategoriesService(services) },
};
