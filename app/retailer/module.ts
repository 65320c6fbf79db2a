/*
 * Bundles the retailer's login service and footer pages into one module that the shell can
 * require. The page addresses are known at once, while the page code comes through a dynamic
 * import.
 */
import { latePages } from '../shell/latePages';
import type { FeatureModule } from '../shell/services';
import { DunmoreIdpService } from './dunmoreIdpService';

const dunmoreIdpModule: FeatureModule = {
  name: 'DunmoreIdpModule',
  services: { dunmoreIdpService: (services) => new DunmoreIdpService(services) },
};

/**
 * These names must match the states in `pages/module`, which carry no `url`.
 */
const footerAddresses = [
  { name: 'main.faq', url: '/faq' },
  { name: 'main.customTerms', url: '/terms' },
  { name: 'main.privacyPolicy', url: '/privacy' },
];

const footerPagesModule: FeatureModule = {
  name: 'DNMFooterModule',
  states: (services) =>
    latePages(services, footerAddresses, () => import('./pages/module').then((code) => code.footerPagesModule)),
};

/** What only this retailer has. */
export const retailerModule: FeatureModule = {
  name: 'dunmore.components.additional',
  requires: [dunmoreIdpModule, footerPagesModule],
};
