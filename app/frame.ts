import type { ComponentType } from 'react';
import { SideCart } from './components/cart/side/SideCart';
import { AppFooter, Footer } from './components/footer/pageEnds';
import { AppHeader } from './components/nav/frame/AppHeader';
import { Nav } from './components/nav/frame/Nav';
import { PageNotes } from './components/nav/frame/PageNotes';
import type { LoyaltyCard } from './shared/records/loyalty';
import { lazyComponent } from './shell/lazyLoading';

/** What stands around every page. Each draws its own element, or nothing. */
interface FrameViews {
  pageNotes?: ComponentType;
  nav?: ComponentType;
  sideCart?: ComponentType;
  footer?: ComponentType;

  /** They also stand around the few pages that have no frame. */
  appHeader?: ComponentType;
  appFooter?: ComponentType;

  // The retailer's own parts of the navigation, the footer, the order history, the loyalty card and the sign-up.
  customNavTopMenuItems?: ComponentType;
  customFooter?: ComponentType;
  customOrderHistoryHeader?: ComponentType;
  loyaltyCardExtended?: ComponentType<{ card: LoyaltyCard }>;
  registerFormExtraContent?: ComponentType;
  /** The account is what the shopper has typed so far. What changes in it is sent with the rest. */
  smsOptInContent?: ComponentType<{ account: object; onChange: (changes: object) => void }>;
}

const loyaltyCardExtended = lazyComponent(() =>
  import('./retailer/RewardsBalance').then((code) => code.RewardsBalance),
);

export function frameViews(): FrameViews {
  return {
    pageNotes: PageNotes,
    nav: Nav,
    sideCart: SideCart,
    footer: Footer,
    appHeader: AppHeader,
    appFooter: AppFooter,
    loyaltyCardExtended,
  };
}
