/*
 * Adds `productsService` to the shell's services through a factory that receives the services
 * object.
 */
import type { FeatureModule } from '../../../shell/services';
import { ProductsService } from './productsService';

export const productCellModule: FeatureModule = {
  name: 'productsServicesModule',
  services: { productsService: (services) => new ProductsService(services) },
};
