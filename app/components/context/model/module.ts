/*
 * Registers the service that holds the selected shopping mode and supplies mode names.
 */
import type { FeatureModule } from '../../../shell/services';
import { ShoppingContextService } from './shoppingContextService';

export const shoppingContextModule: FeatureModule = {
  name: 'shoppingContextServiceModule',
  services: { shoppingContextService: (services) => new ShoppingContextService(services) },
};
