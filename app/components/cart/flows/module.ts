import { type Late, late } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import type { CartValidationService } from './cartValidationService';
import type { OrderModificationService } from './orderModificationService';

declare module '../../../shell/services' {
  interface Services {
    cartValidationService: Late<CartValidationService>;
    orderModificationService: Late<OrderModificationService>;
  }
}

export const cartFlowsModule: FeatureModule = {
  name: 'cartFlowsModule',
  services: {
    cartValidationService: late(() => import('./cartValidationService').then((code) => code.CartValidationService)),
    orderModificationService: late(() =>
      import('./orderModificationService').then((code) => code.OrderModificationService),
    ),
  },
};
