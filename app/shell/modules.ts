import { cartModule } from '../components/cart/module';
import { shopModule } from '../components/shop/module';
import { platformModule } from '../platform/module';
import { runtimeRoutesModule } from './runtimeRoutes';
import type { FeatureModule } from './services';

// The order of a list is the order in which its modules start, and so the order of their hooks and listeners.

/** Everything without a screen. A new module adds its import and its line. */
export const appService: FeatureModule = {
  name: 'app.service',
  requires: [platformModule, cartModule, runtimeRoutesModule],
};

/** Controls and small pieces that all features use. */
export const appShared: FeatureModule = {
  name: 'app.shared',
  requires: [],
};

/** The features with their pages. */
export const appComponents: FeatureModule = {
  name: 'app.components',
  requires: [appShared, shopModule],
};
