/*
 * Lays out the desktop header: banners, then the site header or the top row, then a block that can
 * stick to the window. Selector, search, cart and departments sit in that block and so move
 * together. The current state and the services decide which parts appear.
 */
import { observer } from 'mobx-react-lite';
import { useSticky } from '../../../shared/hooks/useSticky';
import { useServices } from '../../../shell/services';
import { ModifyOrderBanner } from '../../checkout/modify/ModifyOrderBanner';
import { CartOverlay } from '../buttons/CartOverlay';
import { NavCart } from '../buttons/NavCart';
import { DesktopSelector } from '../context/DesktopSelector';
import { CategoriesMenu } from '../departments/CategoriesMenu';
import { HeaderBanners } from './HeaderBanners';
import { isSiteHeaderShown } from './isSiteHeaderShown';
import { NavSearch } from './NavSearch';
import type { NavState } from './navState';
import { getCurrentState } from './pages';
import { SiteHeader } from './SiteHeader';
import { StickyLogo } from './StickyLogo';
import { TopRow } from './TopRow';
import './DesktopBar.css';

/**
 * In these states the cart button is left out, while `CartOverlay` itself is still rendered.
 */
const STATES_WITHOUT_CART = ['main.checkout.cart', 'main.checkout.cartV2', 'main.inStoreList.review'];

/** The default header on desktops. Search, cart and departments are sticky in wide windows. */
export const DesktopBar = observer(function DesktopBar({ nav }: { nav: NavState }) {
  const services = useServices();
  const { eComLightService, utilService } = services;
  const sticky = useSticky({ minWidth: 1250, bodyClass: 'nav-sticky' });
  // The hook reports through its class name whether the block is stuck. Only then does the logo
  // join the middle row.
  const isStuck = sticky.className === 'sticky';
  const state = getCurrentState(services);
  // This return has to stay below `useSticky`, since React requires the same hooks in every
  // render.
  if (utilService.isFixedLayout()) return null;
  return (
    <header className="nav-desktop">
      <HeaderBanners nav={nav} />
      {isSiteHeaderShown(services) ? <SiteHeader nav={nav} /> : <TopRow />}
      <div {...sticky} className="nav-sticky-block">
        <ModifyOrderBanner />
        <div className="nav-middle-row">
          {isStuck && <StickyLogo />}
          <DesktopSelector />
          <NavSearch />
          <CartOverlay>{!STATES_WITHOUT_CART.includes(state) && <NavCart />}</CartOverlay>
        </div>
        {!eComLightService.inEComLightMode && <CategoriesMenu />}
      </div>
    </header>
  );
});
