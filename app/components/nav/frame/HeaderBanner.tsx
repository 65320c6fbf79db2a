/*
 * Shows one placement as a section with a link and a close button. It doesn't decide whether the
 * banner stays: clicks go to the caller's handlers, and the caller removes the banner. What it
 * handles itself is the accessible name, the choice between text and image, and the focus on
 * closing.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent, MouseEventHandler } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { Placement } from '../../../shared/records/placement';
import { getFocusableElements } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { contentAlt } from '../../content/placements/contentAlt';
import './HeaderBanners.css';
import { texts } from './texts';

interface HeaderBannerProps {
  banner: Placement;
  /** Element id of the close button. */
  closeId: string;
  onLinkClick: () => void;
  onClose: () => void;
  /**
   * Runs in the capture phase on the whole section, so before the handlers of the link and the
   * close button, and for clicks on either.
   */
  onClickCapture?: MouseEventHandler;
}

/** A banner with a link and a close button. */
export const HeaderBanner = observer(function HeaderBanner({
  banner,
  closeId,
  onLinkClick,
  onClose,
  onClickCapture,
}: HeaderBannerProps) {
  const { mobileService, transformImageUrl } = useServices();
  const { click } = useAnalyticsProps();
  const { id, media, target } = banner;
  const { alt_text, cssClass = '', image, text, type } = media ?? {};
  // `||` also skips empty strings, so the section gets the first of these names that has any
  // content.
  const name = alt_text || text || contentAlt(banner);
  const imageElement = image && <img src={transformImageUrl(image)} alt={name} />;

  function close({ currentTarget }: MouseEvent<HTMLElement>) {
    // The button is about to be removed: move the focus to the next element.
    const controls = getFocusableElements(currentTarget.closest('header') ?? document.body);
    // Has to happen before `onClose`, while the button is still among the controls. From index 3
    // the focus moves to index 4; if the button is the last control, there is no next one and
    // nothing is focused.
    controls[controls.indexOf(currentTarget) + 1]?.focus();
    onClose();
  }

  // A banner of type `image` shows just its image, even if it has a text. Others show the text and
  // fall back to the image.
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
        {type === 'image' ? imageElement : text || imageElement}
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
