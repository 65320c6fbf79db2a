/*
 * Adds up the counts and draws one row for each level from 5 stars to 1, with a bar for its share
 * of the total, or nothing if there are no counts.
 */
import { observer } from 'mobx-react-lite';
import { texts } from '../../../shared/kit/texts';
import type { UserReviews } from '../../../shared/records/review';
import { useServices } from '../../../shell/services';

const STARS = [5, 4, 3, 2, 1];

/** Number of ratings for each number of stars. */
export const RatingDistribution = observer(function RatingDistribution({
  counts = [],
}: {
  counts?: UserReviews['rating_distribution'];
}) {
  const { lang } = useServices();
  if (!counts.length) return null;
  const total = counts.reduce((sum, { count }) => sum + count, 0);
  return (
    <ul className="rating-distribution">
      {STARS.map((stars) => {
        // A level that is missing from `counts` still gets its row, with 0.
        const count = counts.find(({ rating }) => rating === stars)?.count ?? 0;
        // Counts of 3 and 1 give a total of 4 and bars of 75% and 25%. If all counts are 0, `total
        // &&` yields 0% where the division would yield `NaN`.
        return (
          <li key={stars}>
            <span role="img" aria-label={lang.templateAsString(texts.starsOutOfFive, { rating: stars })}>
              {stars}&nbsp;
              <span className="rating-distribution-star" />
            </span>
            <span className="rating-distribution-bar">
              <span style={{ width: `${total && (count / total) * 100}%` }} />
            </span>
            <span>{count}</span>
          </li>
        );
      })}
    </ul>
  );
});
