/*
 * Draws placeholder images while something loads, starting with one and adding more on a timer.
 * `count` drives both the drawing and the timer: when it reaches the type's `maxCount`,
 * `isGrowing` turns false and the effect's cleanup stops the interval.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { platformImage } from '../images/assets';
import './PlaceholderImage.css';
import { texts } from './texts';

/**
 * `productCell` reaches its 10 cells after 9 × 500 = 4500 ms; `productDetails` starts at its
 * limit, so it sets no timer.
 */
const PLACEHOLDERS = {
  productCell: { image: 'emt-product-cell-img.svg', maxCount: 10 },
  productDetails: { image: 'emt-blocks-img.svg', maxCount: 1 },
};

/** Placeholder for product cells or a page while they are loading. Adds a cell every 500 ms. */
export const PlaceholderImage = observer(function PlaceholderImage({ type }: { type: keyof typeof PLACEHOLDERS }) {
  const { image, maxCount } = PLACEHOLDERS[type];
  const [count, setCount] = useState(1);
  const isGrowing = count < maxCount;

  // Depends on `isGrowing` rather than `count`, so one interval serves all steps instead of being
  // set anew for each cell.
  useEffect(() => {
    if (!isGrowing) return;
    const timer = setInterval(() => setCount((current) => current + 1), 500);
    return () => clearInterval(timer);
  }, [isGrowing]);

  // Only the first image has an alternative text, so a screen reader gets the message once and not
  // for each cell.
  return (
    <div className="loading-shimmer" data-type={type} role="status">
      {Array.from({ length: count }, (_, index) => (
        <img key={index} src={platformImage(image)} alt={index ? '' : texts.aria.loadingImage} />
      ))}
    </div>
  );
});
