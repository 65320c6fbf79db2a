/*
 * Maps the element names of the header widgets to functions that load their components on demand.
 */
import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';

/**
 * `typeof import` is a type only and loads nothing, but makes the compiler reject names that the
 * widgets don't export.
 */
const widget = (name: keyof typeof import('./widgets')) => async () => {
  const widgets = await import('./widgets');
  return { default: widgets[name] as ComponentType<Record<string, string>> };
};

/**
 * Names can differ between the sides: `kovra-registration-dropdown` loads `HeaderUserMenu`.
 */
export const navWidgetsModule: FeatureModule = {
  name: 'KovraCategoriesMenuModule',
  widgets: {
    'kovra-cart-total-label': widget('CartTotalLabel'),
    'kovra-categories-menu': widget('CategoriesMenu'),
    'kovra-first-name-label': widget('FirstNameLabel'),
    'kovra-mobile-header-home-button': widget('MobileHeaderHomeButton'),
    'kovra-nav-cart': widget('NavCart'),
    'kovra-nav-toggle-button': widget('NavToggleButton'),
    'kovra-registration-dropdown': widget('HeaderUserMenu'),
    'kovra-search-nav': widget('KovraSearchNav'),
    'kovra-shopping-context-icon': widget('ShoppingContextIcon'),
    'kovra-shopping-selector-nav': widget('ShoppingSelectorNav'),
    'kovra-storeid-label': widget('StoreidLabel'),
  },
};
