/*
 * Draws an image placement as a button that fits among product cells and passes clicks on to
 * `placementsService`. A placement without an image for the present device becomes an empty tile,
 * still clickable and labelled with its name.
 */
import { observer } from 'mobx-react-lite';
import type { CSSProperties } from 'react';
import { Image } from '../../../shared/kit/Image';
import type { Placement } from '../../../shared/records/placement';
import { escapeImageUrl } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import { contentAlt } from '../placements/contentAlt';
import { toPlacementTile } from '../placements/placementLists';

/** An image placement between the products of a collection. */
export const PlacementTile = observer(function PlacementTile({
  placement,
  index,
}: {
  placement: Placement;
  /**
   * Position among the image placements shown, starting at 0; it is handed on with the click.
   */
  index: number;
}) {
  const { analytics, mobileService, placementsService, transformImageUrl } = useServices();
  const { desktop, mobile } = placement.promoted_media ?? {};
  // There is no fallback between the two: with only a desktop image, the tile is empty on mobile.
  const media = mobileService.isMobile ? mobile : desktop;

  function handleClick() {
    analytics.logEvent(`catalog placement ID ${placement.id}`, 'click');
    const tile = toPlacementTile(placement, 'collection_banner');
    placementsService.handleImagePlacementClick(tile, 'collection carousel', index);
  }

  // With an image, its alternative text names the button, so `aria-label` is set only without one.
  return (
    <button
      type="button"
      className={media?.image_url ? 'placement-tile' : 'placement-tile empty'}
      aria-label={media?.image_url ? undefined : placement.name}
      style={{ '--span': media?.span ?? 1 } as CSSProperties}
      onClick={handleClick}
    >
      {media?.image_url && (
        <Image
          src={escapeImageUrl(transformImageUrl(media.image_url))}
          alt={media.alt_text || contentAlt(placement)}
          fillStyle="cover"
        />
      )}
    </button>
  );
});
