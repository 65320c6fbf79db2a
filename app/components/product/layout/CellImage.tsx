import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { useFailedImage } from '../../../shared/images/useFailedImage';
import type { PromotedMedia } from '../../../shared/records/placement';
import { escapeImageUrl } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import { getDeviceMedia } from './cellService';
import { onceVisible } from './onceVisible';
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
  const media = getDeviceMedia(promotedMedia, mobileService);
  const imageUrl = media?.image_url ? transformImageUrl(media.image_url) : defaultImage;
  const [failedUrl, setFailedUrl] = useFailedImage();
  const url = imageUrl ? escapeImageUrl(imageUrl) : fallbackImage && utilService.loadStaticImage(fallbackImage);

  useEffect(() => {
    const element = image.current;
    if (!url || url === failedUrl || !element || !box.current) return;
    element.classList.remove('show');
    const load = () => {
      element.src = url;
    };
    return lazyLoadImage ? onceVisible(box.current, load) : load();
  }, [url, failedUrl, lazyLoadImage]);

  return (
    <span ref={box} className={media ? 'cell-image promoted' : 'cell-image'}>
      {url && (
        <img
          ref={image}
          alt={(useImageTag && media?.alt_text) || ''}
          onLoad={({ currentTarget }) => currentTarget.classList.add('show')}
          onError={() => setFailedUrl(url)}
        />
      )}
    </span>
  );
});
