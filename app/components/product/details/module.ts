import type { FeatureModule } from '../../../shell/services';
import { ProductDetailsModal } from './productDetailsModal';

export const productDetailsModule: FeatureModule = {
  name: 'app.component.productDetailsModule',
  services: { productDetailsModal: () => new ProductDetailsModal() },
};
