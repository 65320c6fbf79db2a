/*
 * Registers the `productDetailsModal` service through a factory that hands it the shared services.
 */
import type { FeatureModule } from '../../../shell/services';
import { ProductDetailsModal } from './productDetailsModal';

export const productDetailsModalModule: FeatureModule = {
  name: 'app.shared.productDetails',
  services: { productDetailsModal: (services) => new ProductDetailsModal(services) },
};
