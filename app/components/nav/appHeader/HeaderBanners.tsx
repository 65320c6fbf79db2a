import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import { HeaderBanner } from '../frame/HeaderBanner';
import { useHeaderBanners } from './useHeaderBanners';

/** One announcement at a time; the next one shows when it is closed. */
export const HeaderBanners = observer(function HeaderBanners() {
  const { placementsService } = useServices();
  const { banners, close } = useHeaderBanners();
  usePlacementImpression(banners, 'homepage', 'header_banner');
  const banner = banners.at(-1);
  if (!banner) return null;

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
