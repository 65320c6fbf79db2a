import type { ComponentType } from 'react';
import { SideCart } from './components/cart/side/SideCart';
import { AppFooter, Footer } from './components/footer/pageEnds';
import { Nav } from './components/nav/frame/Nav';

/**
 * What stands around every page. Each draws its own element, or nothing. The first three belong to the pages' frame;
 * those of the app stand outside of it, also around the few pages that have no frame. The last three are
 * the retailer's own parts of the navigation, of the footer and of the order history.
 */
type FrameViews = Partial<
  Record<
    | 'nav'
    | 'sideCart'
    | 'footer'
    | 'appHeader'
    | 'appFooter'
    | 'customNavTopMenuItems'
    | 'customFooter'
    | 'customOrderHistoryHeader',
    ComponentType
  >
>;

export function frameViews(): FrameViews {
  return { nav: Nav, sideCart: SideCart, footer: Footer, appFooter: AppFooter };
}
