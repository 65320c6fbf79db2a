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

/**
 * The new header, for `react.enableHeader` and `react.enableMobileHeader`: a single banner and the bars for the device.
 * `Nav` contains the default header.
 */
export const Header = observer(function Header() {
  const services = useServices();
  const { config, getHistory, mobileService, router, utilService } = services;
  const banners = config.react.enableHeaderBanner && <HeaderBanners />;
  // Pages outside of `main` have no search and no cart button, which would distract from their task.
  const isInShop = !getCurrentState(services) || router.stateService.includes('main');
  const hasBars = (isInShop || isViewLibraryRoute(getHistory().location.pathname)) && !utilService.isFixedLayout();
  // Without the new header, `Nav` renders the default bar.
  if (!isNewHeaderEnabled(services) || !hasBars) return banners;
  return (
    <header className="app-header">
      <SkipLink />
      {banners}
      {mobileService.isMobile ? <HeaderMobile /> : <HeaderDesktop />}
    </header>
  );
});
