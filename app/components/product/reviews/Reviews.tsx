/*
 * Builds the review section around one `ReviewsStore`, which its children read and call. `Reviews`
 * fills in the defaults and gives the section a key; `ReviewsSection` creates the store, starts it
 * after mounting and passes it to the shopper's own rating and to the list.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { Alert } from '../../../shared/kit/Alert';
import { LoadingDots } from '../../../shared/kit/Loading';
import { useServices } from '../../../shell/services';
import { ProductRating } from '../ratings/ProductRating';
import { AddReview } from './AddReview';
import { RatingDistribution } from './RatingDistribution';
import { ReviewsList } from './ReviewsList';
import { ReviewsStore } from './reviewsStore';
import './reviews.css';
import { texts } from './texts';
import type { UserReviewsProps } from './UserReviews';

export function Reviews({ reviewType = 'products', perPage = 5, showPaging = true, ...props }: UserReviewsProps) {
  // A change to one of these values remounts the section, which is needed because the store takes
  // them once, in its constructor. `showPaging` is left out, since it affects just the display.
  // For `entityId` 12 without an `entityExtId` the key is `products 12  5`: a missing value leaves
  // an empty place.
  const key = [reviewType, props.entityId, props.entityExtId, perPage].join(' ');
  return <ReviewsSection key={key} {...{ reviewType, perPage, showPaging, ...props }} />;
}

const ReviewsSection = observer(function ReviewsSection(
  props: UserReviewsProps & Required<Pick<UserReviewsProps, 'reviewType' | 'perPage' | 'showPaging'>>,
) {
  const { reviewType, entityId, entityExtId, perPage, showPaging, onShowAllClick } = props;
  const services = useServices();
  const [store] = useState(() => new ReviewsStore(services, { reviewType, entityId, entityExtId }, perPage));
  // React uses the result of `start` as the cleanup, so it has to be a function or `undefined`,
  // not a promise.
  useEffect(() => store.start(), [store]);
  const { average_rating, user_count } = store.userReviews?.rating ?? {};

  // A failure before the first reviews arrive offers a retry of the first load. Later failures
  // appear as an alert below the list, so the reviews already fetched stay visible.
  return (
    <section className="user-reviews" aria-busy={store.isLoading}>
      <div className="user-reviews-summary">
        <div>
          <h2>{texts.userReviews.heading}</h2>
          <ProductRating ratingAverage={average_rating} ratingCount={user_count} ratingProps={{ iconSize: 20 }} />
        </div>
        <AddReview store={store} />
        <RatingDistribution counts={store.userReviews?.rating_distribution} />
      </div>
      <ReviewsList store={store} {...{ perPage, showPaging, onShowAllClick }} />
      {store.isLoading && <LoadingDots />}
      {store.failure &&
        (store.userReviews ? (
          <Alert type="error" live>
            {store.failure}
          </Alert>
        ) : (
          <LoadFailure onRetry={() => store.loadFirst()} />
        ))}
    </section>
  );
});
