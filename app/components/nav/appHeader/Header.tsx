import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { SkipLink } from '../cartButtons/SkipLink';
import { hasNewerHeader } from '../frame/AppHeader';
import { HeaderBanners } from './HeaderBanners';
import { HeaderDesktop } from './HeaderDesktop';
import { HeaderMobile } from './HeaderMobile';
import './Header.css';

/** The newer header: one announcement, and the device's bars. */
export const Header = observer(function Header() {
  const services = useServices();
  const { config, mobileService, utilService } = services;
  const banners = config.react.enableHeaderBanner && <HeaderBanners />;
  // The navigation's own bar is the page's header then.
  if (!hasNewerHeader(services)) return banners;
  if (utilService.isFixedLayout()) return null;
  return (
    <header className="app-header">
      <SkipLink />
      {banners}
      {mobileService.isMobile ? <HeaderMobile /> : <HeaderDesktop />}
    </header>
  );
});
