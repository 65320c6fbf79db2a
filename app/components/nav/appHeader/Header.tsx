import { observer } from 'mobx-react-lite';
import { isViewLibraryRoute } from '../../../shell/demoRoutes';
import { useServices } from '../../../shell/services';
import { isNewHeaderEnabled } from '../frame/AppHeader';
import { getCurrentState } from '../frame/pages';
import { SkipLink } from '../frame/SkipLink';
import { HeaderBanners } from './HeaderBanners';
import { HeaderDesktop } from './HeaderDesktop';
import { HeaderMobile } from './HeaderMobile';
import './Header.css';

/** The newer header: one announcement, and the device's bars. */
export const Header = observer(function Header() {
  const services = useServices();
  const { config, getHistory, mobileService, router, utilService } = services;
  const banners = config.react.enableHeaderBanner && <HeaderBanners />;
  // Other pages have what they need: a search or a cart more would lead away from them.
  const isInShop = !getCurrentState(services) || router.stateService.includes('main');
  const hasBars = (isInShop || isViewLibraryRoute(getHistory().location.pathname)) && !utilService.isFixedLayout();
  // The navigation's own bar may be the page's header.
  if (!isNewHeaderEnabled(services) || !hasBars) return banners;
  return (
    <header className="app-header">
      <SkipLink />
      {banners}
      {mobileService.isMobile ? <HeaderMobile /> : <HeaderDesktop />}
    </header>
  );
});
