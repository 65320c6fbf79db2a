import type { Id } from './common';
import type { ProductRating } from './product';

/** What another shopper wrote: plain text, never markup. */
export interface UserReview {
  id: Id;
  /** 1 to 5 stars. */
  rating: number;
  submission_time: string;
  title?: string;
  message?: string;
  username?: string;
  location?: string;
}

/** A page of the reviews of a product or recipe, with what all of them say. */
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
  /** The shopper's name and town, as far as they are known. */
  username: string | null;
  location: string | null;
  user_ext_id: Id;
  /** Tells the server which device wrote it. */
  fingerprint?: string;
}

/** What a shopper's stars for a product are answered with. */
export interface RatingReply {
  rating: number;
  points?: { awarded: number; balance: number };
}
