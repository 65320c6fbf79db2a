import type { FeatureModule } from '../../../shell/services';
import { CartValidationService } from './cartValidationService';
import { OrderModificationService } from './orderModificationService';

export const cartFlowsModule: FeatureModule = {
  name: 'cartFlowsModule',
  services: {
    cartValidationService: (services) => new CartValidationService(services),
    orderModificationService: () => new OrderModificationService(),
  },
};
