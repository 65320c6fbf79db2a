import { LoadingFallback, lazyComponent } from '../../../shell/lazyLoading';
import type { ReviewSubject } from './reviewsApi';

export interface UserReviewsProps extends Partial<ReviewSubject> {
  /** Number of reviews per request. */
  perPage?: number;
  /** Shows a button to load more reviews. */
  showPaging?: boolean;
  /** Opens the page with all reviews. */
  onShowAllClick?: () => void;
}

/** Reviews of a product or a recipe. Lazy-loaded. */
export const UserReviews = lazyComponent<UserReviewsProps>(
  () => import('./Reviews').then((code) => code.Reviews),
  LoadingFallback,
);
