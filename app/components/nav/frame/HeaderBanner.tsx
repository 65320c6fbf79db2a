import { observer } from 'mobx-react-lite';
import type { MouseEvent, MouseEventHandler } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { contentAlt } from '../../content/placements/contentAlt';
import './HeaderBanners.css';
import { texts } from './texts';

interface HeaderBannerProps {
  banner: Placement;
  /** Id of the button that closes it. */
  closeId: string;
  /** Its link was pressed. */
  onLinkClick: () => void;
  onClose: () => void;
  onClickCapture?: MouseEventHandler;
}

/** One announcement of the retailer, which the shopper can close. */
export const HeaderBanner = observer(function HeaderBanner({
  banner,
  closeId,
  onLinkClick,
  onClose,
  onClickCapture,
}: HeaderBannerProps) {
  const { mobileService, transformImageUrl, utilService } = useServices();
  const { click } = useAnalyticsProps();
  const { id, media, target } = banner;
  const { alt_text, cssClass = '', image, text, type } = media ?? {};
  const name = alt_text || text || contentAlt(banner);
  const picture = image && <img src={transformImageUrl(image)} alt={name} />;

  function close({ currentTarget }: MouseEvent<HTMLElement>) {
    // The button goes: the focus moves on to what follows it.
    const controls = utilService.getFocusableElements(currentTarget.closest('header') ?? document.body);
    controls[controls.indexOf(currentTarget) + 1]?.focus();
    onClose();
  }

  return (
    <section
      aria-label={`${texts.aria.headerBanner}: ${name}`}
      className={`nav-banner ${cssClass}`}
      onClickCapture={onClickCapture}
    >
      <SafeLink
        id={`nav-header-banner-${id}`}
        href={target?.url}
        target={target?.openIn === 'new_tab' ? '_blank' : undefined}
        referrerPolicy="no-referrer"
        aria-label={alt_text || undefined}
        {...click('header banner link', 'click', String(id), target?.url)}
        onClick={onLinkClick}
      >
        {type === 'image' ? picture : text || picture}
        {!mobileService.isMobile && cssClass.includes('tl-express-header') && <b>{texts.tlExpress.getExpress}</b>}
      </SafeLink>
      <Button
        id={closeId}
        variant="plain"
        size="small"
        round
        iconBefore="icon-close"
        aria-label={texts.close}
        onClick={close}
      />
    </section>
  );
});
