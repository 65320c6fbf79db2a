/*
 * Draws the image of a placement, or a skeleton as long as there is no placement to show. The
 * image URL passes through `transformImageUrl` first and is escaped afterwards.
 */
import { observer } from 'mobx-react-lite';
import { Image } from '../../../shared/kit/Image';
import { Skeleton } from '../../../shared/kit/Skeleton';
import type { Placement } from '../../../shared/records/placement';
import { escapeImageUrl } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import { contentAlt } from '../placements/contentAlt';
import { texts } from './texts';

interface PlacementImageProps {
  placement: Placement;
  /** Empty if the same text is next to the image. */
  alt?: string;
  /**
   * Also requests the image with high priority. Meant for an image that is visible at once.
   */
  eager?: boolean;
}

export const PlacementImage = observer(function PlacementImage({ placement, alt, eager }: PlacementImageProps) {
  const { transformImageUrl } = useServices();
  const { media } = placement;
  // `??` keeps an empty `alt` from the caller, while `||` lets an empty `alt_text` fall through to
  // the text from `contentAlt`.
  return (
    <Image
      src={media?.image && escapeImageUrl(transformImageUrl(media.image))}
      alt={alt ?? (media?.alt_text || contentAlt(placement))}
      eager={eager}
      fetchPriority={eager ? 'high' : undefined}
    />
  );
});

/** Placeholder with the size of the image. */
export const ImagePlaceholder = observer(function ImagePlaceholder({ className }: { className: string }) {
  // Role and label give the otherwise empty block a name for screen readers.
  return (
    <div className={className} role="img" aria-label={texts.aria.loadingImage}>
      <Skeleton />
    </div>
  );
});
