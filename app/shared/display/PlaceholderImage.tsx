import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { platformImage } from '../images/assets';
import './PlaceholderImage.css';
import { texts } from './texts';

const IMAGES = { productCell: 'emt-product-cell-img.svg', productDetails: 'emt-blocks-img.svg' };

interface PlaceholderImageProps {
  type: keyof typeof IMAGES;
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
  const [cells, setCells] = useState(1);
  const isGrowing = !removeOn && cells < showMax;

  useEffect(() => {
    if (!isGrowing) return;
    const timer = setInterval(() => setCells((count) => count + 1), 500);
    return () => clearInterval(timer);
  }, [isGrowing]);

  if (removeOn) return null;
  const image = platformImage(IMAGES[type]);
  return (
    <div className="loading-shimmer" data-type={type} role="status">
      {Array.from({ length: cells }, (_, index) => (
        <img key={index} src={image} alt={index ? '' : texts.aria.loadingImage} />
      ))}
    </div>
  );
});
