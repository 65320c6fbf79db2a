/*
 * Registers the two cart buttons as widgets under their element names. Each loader returns a
 * module-like object with the component as its default export.
 */
import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';
import { CartButton } from './CartButton';
import { CartIconButton } from './CartIconButton';

export const cartButtonsModule: FeatureModule = {
  name: 'reactCartButton',
  widgets: {
    'react-cart-button': async () => ({ default: CartButton as ComponentType }),
    'react-cart-icon-button': async () => ({ default: CartIconButton as ComponentType }),
  },
};
