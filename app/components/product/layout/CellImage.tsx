import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';
import { platformImage } from '../../../shared/images/assets';
import { useFailedImage } from '../../../shared/images/useFailedImage';
import type { PromotedMedia } from '../../../shared/records/placement';
import { escapeImageUrl } from '../../../shared/util/text';
import { useServices } from '../../../shell/services';
import { getDeviceMedia } from './cellService';
import { onceVisible } from './onceVisible';
import './CellImage.css';

export interface CellImageProps {
  /** Replaces the default image if there is a version for this device. */
  promotedMedia?: PromotedMedia;
  defaultImage?: string;
  /** Name of a static image. */
  fallbackImage?: string;
  /** Uses the alternative text of the promoted media. Otherwise the image is hidden from screen readers. */
  useImageTag?: boolean;
  /** Loads the image once a tenth of it is visible. */
  lazyLoadImage?: boolean;
}

export const CellImage = observer(function CellImage({
  promotedMedia,
  defaultImage,
  fallbackImage,
  useImageTag,
  lazyLoadImage,
}: CellImageProps) {
  const { mobileService, transformImageUrl } = useServices();
  const box = useRef<HTMLSpanElement>(null);
  const image = useRef<HTMLImageElement>(null);
  const media = getDeviceMedia(promotedMedia, mobileService);
  const imageUrl = media?.image_url ? transformImageUrl(media.image_url) : defaultImage;
  const [failedUrl, setFailedUrl] = useFailedImage();
  const url = imageUrl ? escapeImageUrl(imageUrl) : fallbackImage && platformImage(fallbackImage);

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
