import type { FeatureModule } from '../../../shell/services';
import { CatalogCategoriesService } from './catalogCategoriesService';

export const categoriesModule: FeatureModule = {
  name: 'catalogCategoriesServicesModule',
  services: { catalogCategoriesService: () => new CatalogCategoriesService() },
};
