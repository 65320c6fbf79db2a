import { lazyComponent } from '../../../shell/lazyLoading';
import type { ReviewSubject } from './reviewsApi';
import { texts } from './texts';

export interface UserReviewsProps extends Partial<ReviewSubject> {
  /** How many come at a time. */
  perPage?: number;
  /** Whether the others can be had here. */
  showPaging?: boolean;
  /** Leads to where all of them are. */
  onShowAllClick?: () => void;
}

/** What shoppers write about a product or a recipe. */
export const UserReviews = lazyComponent<UserReviewsProps>(
  () => import('./Reviews').then((code) => code.Reviews),
  () => texts.loading,
);
