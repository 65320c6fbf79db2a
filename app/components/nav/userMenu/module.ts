/*
 * Maps two widget names to loaders that import the component on demand and return it as `default`,
 * like a module with a default export.
 */
import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';

export const userMenuModule: FeatureModule = {
  name: 'reactUserMenu',
  widgets: {
    'react-user-menu': () =>
      import('./HeaderUserMenu').then((code) => ({ default: code.HeaderUserMenu as ComponentType })),
    'react-user-menu-links': () =>
      import('./ReactUserMenuLinks').then((code) => ({ default: code.ReactUserMenuLinks })),
  },
};
