import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useFailedImage } from '../../../shared/images/useFailedImage';
import type { PromotedMedia } from '../../../shared/records/placement';
import { escapeImageUrl } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import { mediaFor } from './cellService';
import { whenSeen } from './whenSeen';
import './CellImage.css';

export interface CellImageProps {
  /** Shows in place of the default image where it is made for this device. */
  promotedMedia?: PromotedMedia;
  defaultImage?: string;
  /** Name of an image that every shop has. */
  fallbackImage?: string;
  /** The picture has a text of its own for screen readers; otherwise the name beside it does. */
  useImageTag?: boolean;
  /** Fetched when a tenth of it comes into view. */
  lazyLoadImage?: boolean;
}

/** The picture of a cell. */
export const CellImage = observer(function CellImage({
  promotedMedia,
  defaultImage,
  fallbackImage,
  useImageTag,
  lazyLoadImage,
}: CellImageProps) {
  const { mobileService, transformImageUrl, utilService } = useServices();
  const box = useRef<HTMLSpanElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const media = mediaFor(promotedMedia, mobileService);
  const address = media?.image_url ? transformImageUrl(media.image_url) : defaultImage;
  const [lost, setLost] = useFailedImage();
  const url = address ? escapeImageUrl(address) : fallbackImage && utilService.loadStaticImage(fallbackImage);

  useEffect(() => {
    const element = image.current;
    if (!url || url === lost || !element || !box.current) return;
    element.classList.remove('show');
    const load = () => {
      element.src = url;
    };
    return lazyLoadImage ? whenSeen(box.current, load) : load();
  }, [url, lost, lazyLoadImage]);

  return (
    <span ref={box} className={media ? 'cell-image promoted' : 'cell-image'}>
      {url && (
        <img
          ref={image}
          alt={(useImageTag && media?.alt_text) || ''}
          onLoad={({ currentTarget }) => currentTarget.classList.add('show')}
          onError={() => setLost(url)}
        />
      )}
    </span>
  );
});
