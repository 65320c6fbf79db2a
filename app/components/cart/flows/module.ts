/*
 * Registers two cart services whose classes load through dynamic imports; the type-only imports
 * above the declaration add nothing to the bundle.
 */
import { type Late, lateService } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import type { CartValidationService } from './cartValidationService';
import type { OrderModificationService } from './orderModificationService';

/**
 * Merges both names into the shared interface, so the keys here and in the module's services have
 * to stay the same.
 */
declare module '../../../shell/services' {
  interface Services {
    cartValidationService: Late<CartValidationService>;
    orderModificationService: Late<OrderModificationService>;
  }
}

export const cartFlowsModule: FeatureModule = {
  name: 'cartFlowsModule',
  services: {
    cartValidationService: lateService(() =>
      import('./cartValidationService').then((code) => code.CartValidationService),
    ),
    orderModificationService: lateService(() =>
      import('./orderModificationService').then((code) => code.OrderModificationService),
    ),
  },
};
