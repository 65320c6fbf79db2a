import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { AddressLink } from '../../../shared/markup/AddressLink';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import { isShowable, type NavState } from './navState';
import './HeaderBanners.css';
import { texts } from './texts';

/** What the retailer has to say on every page, the newest first. */
export const HeaderBanners = observer(function HeaderBanners({ nav }: { nav: NavState }) {
  const { headerBanners } = nav;
  usePlacementImpression(nav.hasShowableBanners() ? headerBanners : undefined, 'homepage', 'header_banner');
  if (nav.keepsRoomForBanners) return <div className="nav-banners" />;
  if (!nav.hasShowableBanners()) return null;
  return (
    <div className="nav-banners">
      {headerBanners
        .map((banner, index) => ({ banner, position: headerBanners.length - 1 - index }))
        .filter(({ banner }) => isShowable(banner))
        .reverse()
        .map(({ banner, position }) => (
          <HeaderBanner key={banner.id} banner={banner} position={position} nav={nav} />
        ))}
    </div>
  );
});

function HeaderBanner({ banner, position, nav }: { banner: Placement; position: number; nav: NavState }) {
  const { mobileService, placementsService, transformImageUrl, utilService } = useServices();
  const { click } = useAnalyticsProps();
  const { isMobile } = mobileService;
  const { id, media, target } = banner;
  const { alt_text, cssClass = '', image, text, type } = media ?? {};
  const name = alt_text || text;

  function close({ currentTarget }: MouseEvent<HTMLElement>) {
    // The button goes: the focus moves on to what follows it.
    const controls = utilService.getFocusableElements(currentTarget.closest('header') ?? document.body);
    controls[controls.indexOf(currentTarget) + 1]?.focus();
    nav.acknowledgeHeaderBanner(banner);
  }

  return (
    <section
      aria-label={`${texts.aria.headerBanner}: ${name}`}
      className={`nav-banner ${cssClass}`}
      onClickCapture={() => placementsService.logPromotedPlacement(banner, 'Header Banner', position)}
    >
      <AddressLink
        id={`nav-header-banner-${id}`}
        href={target?.url}
        target={target?.openIn === 'new_tab' ? '_blank' : undefined}
        aria-label={type === 'image' ? name : alt_text || undefined}
        {...click('header banner link', 'click', String(id), target?.url)}
        onClick={() => nav.acknowledgeHeaderBanner(banner, target?.dismissOnClick === true)}
      >
        {type === 'image' ? image && <img src={transformImageUrl(image)} alt={alt_text ?? ''} /> : text}
        {!isMobile && cssClass.includes('tl-express-header') && <b>{texts.tlExpress.getExpress}</b>}
      </AddressLink>
      <Button
        id={`nav-acknowledge-header-banner-${isMobile ? 'mobile-' : ''}${id}`}
        variant="plain"
        size="small"
        round
        iconBefore="icon-close"
        aria-label={texts.close}
        onClick={close}
      />
    </section>
  );
}
