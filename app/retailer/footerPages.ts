/*
 * Builds the router states of the footer pages from statically imported components, so importing
 * this code brings in all three pages.
 */
import type { ComponentType } from 'react';
import { pageView } from '../shell/page';
import type { Services } from '../shell/services';
import { FaqPage } from './pages/FaqPage';
import { PrivacyPage } from './pages/PrivacyPage';
import { TermsPage } from './pages/TermsPage';

export default function footerPages({ titleService }: Services) {
  const state = (name: string, title: string, Page: ComponentType) => ({
    name,
    // `void` drops what `setTitle` returns, so the hook gives the router undefined.
    onEnter: () => void titleService.setTitle(title),
    onExit: () => titleService.resetTitle(),
    ...pageView(Page),
  });
  return [
    state('main.faq', 'FAQ', FaqPage),
    state('main.customTerms', 'Terms and Conditions', TermsPage),
    state('main.privacyPolicy', 'Privacy Policy', PrivacyPage),
  ];
}
