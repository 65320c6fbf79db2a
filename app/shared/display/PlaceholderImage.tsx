import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../shell/services';
import { PlaceholderImageService, type PlaceholderType } from './placeholderImageService';
import './PlaceholderImage.css';
import { texts } from './texts';

interface PlaceholderImageProps {
  type: PlaceholderType;
  /** True once the content is loaded. */
  removeOn: boolean;
  /** Maximum number of cells; one is added every 500 ms. */
  showMax?: number;
}

/** Placeholder for product cells or a page while they are loading. */
export const PlaceholderImage = observer(function PlaceholderImage({
  type,
  removeOn,
  showMax = 1,
}: PlaceholderImageProps) {
  const { get } = useServices();
  const [cells, setCells] = useState(1);
  const isGrowing = !removeOn && cells < showMax;

  useEffect(() => {
    if (!isGrowing) return;
    const timer = setInterval(() => setCells((count) => count + 1), 500);
    return () => clearInterval(timer);
  }, [isGrowing]);

  if (removeOn) return null;
  const image = get(PlaceholderImageService).getImagePath(type);
  return (
    <div className="loading-shimmer" data-type={type} role="status">
      {image
        ? Array.from({ length: cells }, (_, index) => (
            <img key={index} src={image} alt={index ? '' : texts.aria.loadingImage} />
          ))
        : texts.loading}
    </div>
  );
});
