import type { ComponentType } from 'react';
import { SideCart } from './components/cart/side/SideCart';
import { AppFooter, Footer } from './components/footer/pageEnds';
import { AppHeader } from './components/nav/frame/AppHeader';
import { Nav } from './components/nav/frame/Nav';
import type { LoyaltyCard } from './shared/records/loyalty';
import { later } from './shell/later';

/**
 * What stands around every page. Each draws its own element, or nothing. The first three belong to the pages' frame;
 * those of the app stand outside of it, also around the few pages that have no frame. The others are the retailer's own
 * parts of the navigation, of the footer, of the order history, of the loyalty card and of the sign-up.
 */
type FrameViews = {
  loyaltyCardExtended?: ComponentType<{ card: LoyaltyCard }>;
  /** The account is what the shopper has typed so far. What changes in it is sent with the rest. */
  smsOptInContent?: ComponentType<{ account: object; onChange: (changes: object) => void }>;
} & Partial<
  Record<
    | 'nav'
    | 'sideCart'
    | 'footer'
    | 'appHeader'
    | 'appFooter'
    | 'customNavTopMenuItems'
    | 'customFooter'
    | 'customOrderHistoryHeader'
    | 'registerFormExtraContent',
    ComponentType
  >
>;

const loyaltyCardExtended = later(() => import('./retailer/RewardsBalance').then((code) => code.RewardsBalance));

export function frameViews(): FrameViews {
  return {
    nav: Nav,
    sideCart: SideCart,
    footer: Footer,
    appHeader: AppHeader,
    appFooter: AppFooter,
    loyaltyCardExtended,
  };
}
