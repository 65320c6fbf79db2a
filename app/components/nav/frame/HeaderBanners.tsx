/*
 * Renders the banners that `nav` holds and passes dismissals back to it. Reserved space comes
 * first, then nothing if no banner can be shown, and otherwise the list. The impression is handled
 * before these returns, because hooks must run in every render.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import { HeaderBanner } from './HeaderBanner';
import { hasBannerContent, type NavState } from './navState';
import './HeaderBanners.css';

/** All banners of the default header, the newest first. */
export const HeaderBanners = observer(function HeaderBanners({ nav }: { nav: NavState }) {
  const { mobileService, placementsService } = useServices();
  const { headerBanners } = nav;
  usePlacementImpression(nav.hasShowableBanners() ? headerBanners : undefined, 'homepage', 'header_banner');
  if (nav.reservesBannerSpace) return <div className="nav-banners" />;
  if (!nav.hasShowableBanners()) return null;
  // Positions are assigned before filtering, so a banner without content leaves a gap: of three,
  // the last gets 0 and the first 2, even if the middle one is dropped. `reverse` changes only the
  // filtered copy, not `nav.headerBanners`.
  return (
    <div className="nav-banners">
      {headerBanners
        .map((banner, index) => ({ banner, position: headerBanners.length - 1 - index }))
        .filter(({ banner }) => hasBannerContent(banner))
        .reverse()
        .map(({ banner, position }) => (
          <HeaderBanner
            key={banner.id}
            banner={banner}
            closeId={`nav-acknowledge-header-banner-${mobileService.isMobile ? 'mobile-' : ''}${banner.id}`}
            onClickCapture={() => placementsService.logPromotedPlacement(banner, 'Header Banner', position)}
            onLinkClick={() => banner.target?.dismissOnClick && nav.acknowledgeHeaderBanner(banner)}
            onClose={() => nav.acknowledgeHeaderBanner(banner)}
          />
        ))}
    </div>
  );
});
