/*
 * Registers one widget whose component is imported when its loader function is called.
 */
import type { FeatureModule } from '../../../shell/services';

export const cartControlsModule: FeatureModule = {
  name: 'app.shared.addToCartButton',
  widgets: {
    'react-add-to-cart-button': () =>
      import('./AddToCartButton').then((code) => ({ default: code.ReactAddToCartButton })),
  },
};
