import type { ComponentType } from 'react';
import { SideCart } from './components/cart/side/SideCart';
import { AppFooter, Footer } from './components/footer/lazyFooters';
import { AppHeader } from './components/nav/frame/AppHeader';
import { Nav } from './components/nav/frame/Nav';
import { PageNotices } from './components/nav/frame/PageNotices';
import type { LoyaltyCard } from './shared/records/loyalty';
import { lazyComponent } from './shell/lazyLoading';

/** Components of the page frame. Each renders its own root element or nothing. */
interface FrameViews {
  pageNotes?: ComponentType;
  nav?: ComponentType;
  sideCart?: ComponentType;
  footer?: ComponentType;

  /** Also shown on the few pages without a frame. */
  appHeader?: ComponentType;
  appFooter?: ComponentType;

  // Extension points for the retailer: navigation, footer, order history, loyalty card and sign-up.
  customNavTopMenuItems?: ComponentType;
  customFooter?: ComponentType;
  customOrderHistoryHeader?: ComponentType;
  loyaltyCardExtended?: ComponentType<{ card: LoyaltyCard }>;
  registerFormExtraContent?: ComponentType;
  /** `account`: current values of the sign-up form. Changes are sent with the form. */
  smsOptInContent?: ComponentType<{ account: object; onChange: (changes: object) => void }>;
}

const loyaltyCardExtended = lazyComponent(() =>
  import('./retailer/RewardsBalance').then((code) => code.RewardsBalance),
);

export function frameViews(): FrameViews {
  return {
    pageNotes: PageNotices,
    nav: Nav,
    sideCart: SideCart,
    footer: Footer,
    appHeader: AppHeader,
    appFooter: AppFooter,
    loyaltyCardExtended,
  };
}
