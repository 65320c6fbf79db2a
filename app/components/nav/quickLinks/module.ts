/*
 * Registers the list as a widget that loads on demand; the named export is passed on as `default`.
 */
import type { ComponentType } from 'react';
import type { FeatureModule } from '../../../shell/services';

export const quickLinksModule: FeatureModule = {
  name: 'reactMobileListNav',
  widgets: {
    'react-mobile-list-nav': () =>
      import('./MobileListNav').then((code) => ({ default: code.MobileListNav as ComponentType })),
  },
};
