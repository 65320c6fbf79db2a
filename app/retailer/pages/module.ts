/*
 * Defines the footer page states with a separate dynamic import for each page, so a page's code is
 * requested when its `load` function is called.
 */
import type { ComponentType } from 'react';
import { page } from '../../shell/page';
import type { FeatureModule } from '../../shell/services';

export const footerPagesModule: FeatureModule = {
  name: 'footerPages',
  states(services) {
    const state = (name: string, title: string, load: () => Promise<ComponentType>) => ({
      name,
      onEnter: () => void services.titleService.setTitle(title),
      onExit: () => services.titleService.resetTitle(),
      ...page(load),
    });
    // The names repeat those in `footerAddresses`, which supplies the URLs; a rename must be made
    // in both places.
    return [
      state('main.faq', 'FAQ', () => import('./FaqPage').then((code) => code.FaqPage)),
      state('main.customTerms', 'Terms and Conditions', () => import('./TermsPage').then((code) => code.TermsPage)),
      state('main.privacyPolicy', 'Privacy Policy', () => import('./PrivacyPage').then((code) => code.PrivacyPage)),
    ];
  },
};
