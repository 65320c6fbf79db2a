import type { Id } from './common';
import type { ProductRating } from './product';

/** Review by a shopper. Plain text, must not be rendered as markup. */
export interface UserReview {
  id: Id;
  /** 1 to 5. */
  rating: number;
  submission_time: string;
  title?: string;
  message?: string;
  username?: string;
  location?: string;
}

/** Page of reviews, with the totals of all reviews. */
export interface UserReviews {
  reviews: UserReview[];
  total_reviews: number;
  rating: ProductRating;
  rating_distribution: { rating: number; count: number }[];
}

export interface ReviewSort {
  sort: 'SubmissionTime' | 'Rating';
  order: 'asc' | 'desc';
}

export interface NewReview extends Pick<UserReview, 'rating' | 'title' | 'message'> {
  /** Name and city of the shopper, if known. */
  username: string | null;
  location: string | null;
  user_ext_id: Id;
  /** Device fingerprint. */
  fingerprint?: string;
}
