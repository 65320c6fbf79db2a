import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import { BannersPlace } from '../frame/AppHeader';
import { HeaderBanner } from '../frame/HeaderBanner';
import { expectsBanners, HAD_BANNERS } from '../frame/navState';
import { useHeaderBanners } from './useHeaderBanners';

/** One announcement at a time; the next one shows when it is closed. */
export const HeaderBanners = observer(function HeaderBanners() {
  const services = useServices();
  const { legacyStorage, placementsService } = services;
  const { banners, close, isComing } = useHeaderBanners();
  usePlacementImpression(banners, 'homepage', 'header_banner');
  const banner = banners.at(-1);
  const hasBanner = Boolean(banner);
  useEffect(() => {
    if (!isComing) legacyStorage.setItem(HAD_BANNERS, hasBanner);
  }, [hasBanner, isComing, legacyStorage]);
  if (!banner) return isComing && expectsBanners(services) && <BannersPlace />;

  function follow(followed: NonNullable<typeof banner>) {
    if (followed.target?.dismissOnClick) close(followed.id);
    placementsService.logPromotedPlacement(followed, 'Header Banner', 0);
  }

  return (
    <div className="nav-banners app-banners">
      <HeaderBanner
        key={banner.id}
        banner={banner}
        closeId={`nav-acknowledge-header-banner-${banner.id}`}
        onFollow={() => follow(banner)}
        onClose={() => close(banner.id)}
      />
    </div>
  );
});
