/*
 * Lets the shopper rate a product and shows the result on the same five stars. A click sends the
 * rating through `productsService`, but the display changes only when `productRatingChange`
 * arrives, which keeps several inputs for one product in step. The shopper's own rating takes
 * precedence over the predicted one.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useState } from 'react';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import type { RatingReply } from '../record/productsApi';
import './ratings.css';
import { texts } from './texts';

const STARS = [1, 2, 3, 4, 5];

interface ProductRatingInputProps {
  product: Pick<StoreProduct, 'id' | 'reco_rating' | 'user_rating'>;
  /** Called after the shopper has rated the product, in this or another component. */
  onRate?: (reply: RatingReply) => void;
}

/** Five stars to rate a product. Shows the predicted rating until the shopper has rated it. */
export const ProductRatingInput = observer(function ProductRatingInput({ product, onRate }: ProductRatingInputProps) {
  const { analytics, config, lang, productsService, rootScope } = useServices();
  const { aria } = texts;
  const [submitted, setSubmitted] = useState<{ id: number; rating: number }>();
  // The product may change while the component stays mounted, so a submitted rating counts only
  // for the id it was given for.
  const userRating = submitted?.id === product.id ? submitted.rating : product.user_rating;
  const predictedRating = config.disableRecoRating ? null : product.reco_rating;
  // A prediction of 0 is still a prediction, whereas a user rating of 0 means not rated.
  const isPrediction = !userRating && predictedRating != null;

  const handleRating = useEffectEvent((reply: RatingReply, id: number) => {
    // The event also reports ratings of other products.
    if (id !== product.id) return;
    setSubmitted({ id, rating: reply.rating });
    onRate?.(reply);
  });
  // `useEffectEvent` lets the handler see the latest `product` and `onRate` without subscribing
  // again on each render.
  useEffect(() => rootScope.on('productRatingChange', (reply, id) => handleRating(reply, id)), [rootScope]);

  function rate(rating: number) {
    analytics.logEvent('rating', 'click');
    // A failed request is ignored, and the stars stay as they were.
    productsService.rate(product.id, rating).catch(() => {});
  }

  function getStarClass(star: number) {
    if (userRating && userRating >= star) return 'user-star';
    // Rounds to whole stars: the third star needs at least 2.5, so 2.4 fills two. The first star
    // is filled even for a prediction of 0.
    return isPrediction && (star === 1 || predictedRating >= star - 0.5) ? 'full' : undefined;
  }

  return (
    <div
      className={['product-rating-input', userRating && 'user', predictedRating != null && 'reco']
        .filter(Boolean)
        .join(' ')}
    >
      <div>
        {STARS.map((star) => (
          <button
            key={star}
            type="button"
            className={getStarClass(star)}
            aria-current={star === userRating || undefined}
            aria-label={lang.templateAsString(aria.setRatingOutOf, { stars: star })}
            onClick={() => rate(star)}
          />
        ))}
      </div>
      <p>
        {isPrediction && (
          <>
            <VisuallyHidden>
              {Math.max(1, Math.round(predictedRating))} {aria.recommendedRating}
            </VisuallyHidden>
            {texts.ourBestGuessForYou}{' '}
          </>
        )}
        {texts.clickToRate}
      </p>
    </div>
  );
});
