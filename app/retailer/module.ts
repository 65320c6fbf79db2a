import type { ComponentType } from 'react';
import { page } from '../shell/page';
import type { FeatureModule } from '../shell/services';
import { DunmoreIdpService } from './dunmoreIdpService';

const dunmoreIdpModule: FeatureModule = {
  name: 'DunmoreIdpModule',
  services: { dunmoreIdpService: (services) => new DunmoreIdpService(services) },
};

const footerPagesModule: FeatureModule = {
  name: 'DNMFooterModule',
  states(services) {
    const state = (name: string, url: string, title: string, load: () => Promise<ComponentType>) => ({
      name,
      url,
      onEnter: () => void services.titleService.setTitle(title),
      onExit: () => services.titleService.resetTitle(),
      ...page(load),
    });
    return [
      state('main.faq', '/faq', 'FAQ', () => import('./pages/FaqPage').then((code) => code.FaqPage)),
      state('main.customTerms', '/terms', 'Terms and Conditions', () =>
        import('./pages/TermsPage').then((code) => code.TermsPage),
      ),
      state('main.privacyPolicy', '/privacy', 'Privacy Policy', () =>
        import('./pages/PrivacyPage').then((code) => code.PrivacyPage),
      ),
    ];
  },
};

/** What only this retailer has. */
export const retailerModule: FeatureModule = {
  name: 'dunmore.components.additional',
  requires: [dunmoreIdpModule, footerPagesModule],
};
