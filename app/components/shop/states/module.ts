/*
 * Registers the shop's addresses up front and hands `latePages` a callback that imports the page
 * code on demand.
 */
import { latePages } from '../../../shell/latePages';
import type { FeatureModule } from '../../../shell/services';
import { catalogAddresses } from './addresses';

export const shopStatesModule: FeatureModule = {
  name: 'ShopComponentModule',
  states: (services) =>
    latePages(services, catalogAddresses, () => import('./pages').then((code) => code.catalogPagesModule)),
};
