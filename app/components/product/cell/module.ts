import type { FeatureModule } from '../../../shell/services';
import { ProductsService } from './productsService';

export const productCellModule: FeatureModule = {
  name: 'app.shared.productCell',
  services: { productsService: (services) => new ProductsService(services) },
};
