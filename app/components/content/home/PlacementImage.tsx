import { Image } from '../../../shared/kit/Image';
import { Skeleton } from '../../../shared/kit/Skeleton';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** The picture of a placement. */
export function PlacementImage({ placement: { media, name }, eager }: { placement: Placement; eager?: boolean }) {
  const { transformImageUrl, utilService } = useServices();
  return (
    <Image
      src={media?.image && utilService.escapeImageUrl(transformImageUrl(media.image))}
      alt={media?.alt_text || name}
      eager={eager}
      fetchPriority={eager ? 'high' : undefined}
    />
  );
}

/** Keeps the place of a picture. */
export function WaitingImage({ className }: { className: string }) {
  return (
    <div className={className} role="img" aria-label={texts.aria.loadingImage}>
      <Skeleton />
    </div>
  );
}
