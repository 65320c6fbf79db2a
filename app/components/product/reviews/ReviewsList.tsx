/*
 * Lists the reviews that the store holds, with a count, a sort menu and a button for the next
 * page. It keeps no state: a new sort or a request for more goes to the store, and the observer
 * renders again when the store's data changes. `SORTS` links each menu text to a sort, and
 * `getKey` converts a sort to the string that the menu works with.
 */
import { observer } from 'mobx-react-lite';
import { apiDate } from '../../../shared/filters/dates';
import { ariaDisabled } from '../../../shared/kit/ariaDisabled';
import { Button } from '../../../shared/kit/Button';
import { Rating } from '../../../shared/kit/Rating';
import { Select } from '../../../shared/kit/Select';
import type { ReviewSort, UserReview } from '../../../shared/records/review';
import { useServices } from '../../../shell/services';
import type { ReviewsStore } from './reviewsStore';
import { texts } from './texts';

/**
 * The order here is the order in the menu. The store's current sort should be one of these, or the
 * menu has no option that matches its value.
 */
const SORTS: [text: 'mostRecent' | 'highestRated' | 'lowestRated', sort: ReviewSort][] = [
  ['mostRecent', { sort: 'SubmissionTime', order: 'desc' }],
  ['highestRated', { sort: 'Rating', order: 'desc' }],
  ['lowestRated', { sort: 'Rating', order: 'asc' }],
];

/**
 * `{ sort: 'Rating', order: 'asc' }` becomes `Rating_asc`. Comparing these strings also works when
 * the store holds a different object with the same content.
 */
const getKey = ({ sort, order }: ReviewSort) => `${sort}_${order}`;

interface ReviewsListProps {
  store: ReviewsStore;
  /**
   * Used here just for the text and visibility of the button. It must equal the page size given to
   * the store, or the button would announce a wrong number.
   */
  perPage: number;
  showPaging: boolean;
  /**
   * Without this callback the button to show all reviews is left out.
   */
  onShowAllClick?: () => void;
}

/** The reviews that were fetched so far. */
export const ReviewsList = observer(function ReviewsList(props: ReviewsListProps) {
  const { store, perPage, showPaging, onShowAllClick } = props;
  const { lang } = useServices();
  const reviewTexts = texts.userReviews;
  // Nothing is shown before the first reply, while a reply without reviews gets a message and no
  // sort menu.
  if (!store.userReviews) return null;
  const { reviews, total_reviews: total } = store.userReviews;
  if (!reviews.length) return <p>{reviewTexts.noResults}</p>;
  // Size of the next page: with 5 per page and 10 of 12 reviews shown, the button offers 2. At 0
  // the button disappears.
  const nextCount = Math.min(perPage, total - reviews.length);
  // The rows use their index as key. After a new sort they are reused for other reviews, which
  // works because `Review` holds no state; if it gets some, the key must identify the review.
  return (
    <>
      <div className="user-reviews-bar">
        <span role="status">
          {lang.templateAsString(reviewTexts.pagedReviewsCount, { start: 1, end: reviews.length, total })}
        </span>
        {onShowAllClick && (
          <Button
            variant="link"
            onClick={() => {
              store.logShowAll();
              onShowAllClick();
            }}
          >
            {reviewTexts.showAll}
          </Button>
        )}
        <Select
          label={reviewTexts.sort}
          hideLabel
          size="small"
          value={getKey(store.sort)}
          options={SORTS.map(([text, sort]) => ({ value: getKey(sort), label: reviewTexts[text] }))}
          onChange={({ target }) => {
            // The event carries just the key, so the sort is looked up again. An unknown key is
            // ignored.
            const chosen = SORTS.find(([, sort]) => getKey(sort) === target.value);
            if (chosen) store.sortBy(chosen[1]);
          }}
        />
      </div>
      <ul className="user-reviews-list">
        {reviews.map((review, index) => (
          <Review key={index} review={review} />
        ))}
      </ul>
      {showPaging && nextCount > 0 && (
        <Button
          variant="outline"
          className="user-reviews-more"
          onClick={() => store.loadMore()}
          {...ariaDisabled(store.isLoading)}
        >
          {lang.templateAsString(nextCount === 1 ? reviewTexts.moreReviews : reviewTexts.moreReviews_plural, {
            count: nextCount,
          })}
        </Button>
      )}
    </>
  );
});

/** Renders the review as plain text, because it is untrusted input. */
const Review = observer(function Review({ review }: { review: UserReview }) {
  // An empty title or message leaves out its element, while the elements for name and location are
  // rendered even without content.
  const { rating, submission_time, title, message, username, location } = review;
  return (
    <li>
      <div className="user-review-author">
        <strong>{username}</strong>
        <span>{location}</span>
      </div>
      <div className="user-review-text">
        <p>
          <Rating rating={rating} iconSize={16} />{' '}
          <time dateTime={submission_time}>{apiDate(submission_time, 'MMMM D, YYYY')}</time>
        </p>
        {title && <h3>{title}</h3>}
        {message && <p>{message}</p>}
      </div>
    </li>
  );
});
