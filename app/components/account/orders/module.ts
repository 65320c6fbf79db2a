/*
 * Registers the order service through a factory that receives the services it needs.
 */
import type { FeatureModule } from '../../../shell/services';
import { OrderService } from './orderService';

export const ordersModule: FeatureModule = {
  name: 'OrderServicesModule',
  services: { orderService: (services) => new OrderService(services) },
};
