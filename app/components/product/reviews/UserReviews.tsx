import type { Id } from '../../../shared/records/common';

interface ReviewsUserData {
  id?: Id;
  name: string;
  /** "Springfield, IL" */
  location: string | null;
  isTrial: boolean;
}

interface UserReviewsProps {
  id: Id;
  extId?: string;
  userData: ReviewsUserData;
  /** Reviews come page by page. */
  paging?: boolean;
  onShowAll?: () => void;
  onTermsOfUse?: () => void;
  /** Called when only signed-in shoppers can go on. */
  onLoginRequired: () => void;
}

/** What shoppers write about a product. */
export function UserReviews(_: UserReviewsProps) {
  return null;
}
