/*
 * Picks one banner from the list of `useHeaderBanners` and passes clicks and closings back to it.
 * Once a banner is closed it leaves that list, and the next render picks another. Whether there
 * was a banner is also stored for later page loads.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import { BannersPlaceholder } from '../frame/AppHeader';
import { HeaderBanner } from '../frame/HeaderBanner';
import { expectsBanners, HAD_BANNERS_KEY } from '../frame/navState';
import { useHeaderBanners } from './useHeaderBanners';

/** Banners for `react.enableHeaderBanner`. Shows one at a time, the next one after it was closed. */
export const HeaderBanners = observer(function HeaderBanners() {
  const services = useServices();
  const { legacyStorage, placementsService } = services;
  const { banners, close, isLoading } = useHeaderBanners();
  usePlacementImpression(banners, 'homepage', 'header_banner');
  // Banners are taken from the end of the list, so the last one is seen first.
  const banner = banners.at(-1);
  const hasBanner = Boolean(banner);
  useEffect(() => {
    // Nothing is stored while loading, since an empty list then doesn't mean that there are no
    // banners.
    if (!isLoading) legacyStorage.setItem(HAD_BANNERS_KEY, hasBanner);
  }, [hasBanner, isLoading, legacyStorage]);
  // The placeholder needs both a running load and the expectation of banners. Otherwise an empty
  // list takes up no space.
  if (!banner) return isLoading && expectsBanners(services) && <BannersPlaceholder />;

  function handleLinkClick(clicked: NonNullable<typeof banner>) {
    // With `dismissOnClick`, following the link counts as closing the banner. The click is logged
    // in either case.
    if (clicked.target?.dismissOnClick) close(clicked.id);
    placementsService.logPromotedPlacement(clicked, 'Header Banner', 0);
  }

  return (
    <div className="nav-banners app-banners">
      <HeaderBanner
        key={banner.id}
        banner={banner}
        closeId={`nav-acknowledge-header-banner-${banner.id}`}
        onLinkClick={() => handleLinkClick(banner)}
        onClose={() => close(banner.id)}
      />
    </div>
  );
});
