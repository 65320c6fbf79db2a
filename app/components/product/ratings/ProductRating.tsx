/*
 * Shows the stars for an average rating, followed by a label that is left out when there is
 * nothing to say.
 */
import type { CSSProperties } from 'react';
import { Rating, type RatingProps } from '../../../shared/kit/Rating';
import './ratings.css';

interface ProductRatingProps {
  ratingAverage?: number;
  ratingCount?: number;
  showAverage?: boolean;
  labelStyles?: CSSProperties;
  ratingProps?: Omit<RatingProps, 'rating'>;
  /** Only changes the style. The parent handles clicks. */
  clickable?: boolean;
}

/** Average rating and number of ratings: "★★★★☆ 4.25 (8)". */
export function ProductRating({
  ratingAverage = 0,
  ratingCount = 0,
  showAverage = true,
  labelStyles,
  ratingProps,
  clickable,
}: ProductRatingProps) {
  // An average of 0 counts as no rating; 3 becomes "3.00".
  const average = showAverage && ratingAverage > 0 && ratingAverage.toFixed(2);
  // A count without an average is shown just if the average was turned off: 8 ratings with an
  // average of 0 give no label.
  const count = ratingCount > 0 && (average || !showAverage) && `(${ratingCount})`;
  const label = [average, count].filter(Boolean).join(' ');
  return (
    <span className="product-rating" data-clickable={clickable || undefined}>
      <Rating {...ratingProps} rating={ratingAverage} />
      {label && <span style={labelStyles}>{label}</span>}
    </span>
  );
}
