import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';

export const cartButtonsModule: FeatureModule = {
  name: 'reactCartButton',
  widgets: {
    'react-cart-button': () => import('./CartButton').then((code) => ({ default: code.CartButton as ComponentType })),
    'react-cart-icon-button': () =>
      import('./CartIconButton').then((code) => ({ default: code.CartIconButton as ComponentType })),
  },
};
