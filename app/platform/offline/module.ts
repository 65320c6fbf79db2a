/*
 * Declares the feature module that provides offline mode as the `offline` service.
 */
import type { FeatureModule } from '../../shell/services';
import { Offline } from './offline';

export const offlineModule: FeatureModule = {
  name: 'app.component.offlineModule',
  services: { offline: () => new Offline() },
};
