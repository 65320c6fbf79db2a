import { observer } from 'mobx-react-lite';
import { isViewLibraryRoute } from '../../../shell/demoRoutes';
import { useServices } from '../../../shell/services';
import { hasNewerHeader } from '../frame/AppHeader';
import { currentState } from '../frame/pages';
import { SkipLink } from '../frame/SkipLink';
import { HeaderBanners } from './HeaderBanners';
import { HeaderDesktop } from './HeaderDesktop';
import { HeaderMobile } from './HeaderMobile';
import './Header.css';

/** The newer header: one announcement, and the device's bars. */
export const Header = observer(function Header() {
  const services = useServices();
  const { config, getHistory, mobileService, utilService } = services;
  const state = currentState(services);
  // Other pages have what they need: a search or a cart more would lead away from them.
  const isUsual = !state || state.startsWith('main.') || isViewLibraryRoute(getHistory().location.pathname);
  if (!isUsual || utilService.isFixedLayout()) return null;
  const banners = config.react.enableHeaderBanner && <HeaderBanners />;
  // The navigation's own bar is the page's header then.
  if (!hasNewerHeader(services)) return banners;
  return (
    <header className="app-header">
      <SkipLink />
      {banners}
      {mobileService.isMobile ? <HeaderMobile /> : <HeaderDesktop />}
    </header>
  );
});
