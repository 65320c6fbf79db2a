/*
 * Serves ratings and reviews of products, and of other kinds of items through
 * `createReviewRoutes`. Each item starts with an initial rating, from which matching reviews are
 * generated when first requested and then kept per world. Both posting routes end in `rate`, which
 * updates the item's average and remembers the shopper's own rating. That memory decides whether a
 * rating earns points and whether a review is accepted, so it has to be checked before `rate`
 * runs.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { ProductRating } from '../../app/shared/records/product';
import type { UserReview } from '../../app/shared/records/review';
import {
  memoizeByOwner,
  nextId,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';
import { API_DATE } from './adWeek';
import { findCatalogProduct } from './assortment';
import { reviewers, reviewTexts } from './data/reviewTexts';
import { activityOf, createInitialRating, ratingsOf } from './personalize';

type Kind = keyof typeof reviewTexts;

const ratingOf = (id: number, world: World) => ratingsOf(world).get(id) ?? createInitialRating(id);

/** Returns a number of ratings per star that fits the average. */
function getRatingDistribution({ average_rating, user_count }: ProductRating) {
  // A bell curve with its peak half a star above the average. For an average of 4.5 and 4 users,
  // the shares of 5, 4 and 3 stars are about 62, 33 and 5 percent, which round to 2, 1 and 0. The
  // missing rating goes to 5 stars, so the counts add up to 4 again.
  const shares = [1, 2, 3, 4, 5].map((stars) => Math.exp(-((stars - average_rating - 0.5) ** 2) / 1.6));
  const total = shares.reduce((sum, share) => sum + share, 0);
  const counts = shares.map((share) => Math.round((share / total) * user_count));
  // Assigns the rounding difference to the largest count.
  const missing = user_count - counts.reduce((sum, count) => sum + count, 0);
  const largest = counts.indexOf(Math.max(...counts));
  return counts.map((count, index) => ({ rating: index + 1, count: index === largest ? count + missing : count }));
}

const MAX_REVIEWS = 47;

/** Generates reviews that fit the initial rating. */
function createReviews(kind: Kind, id: number): UserReview[] {
  // One entry per rating, in ascending order of stars.
  const stars = getRatingDistribution(createInitialRating(id)).flatMap(({ rating, count }) =>
    Array<number>(count).fill(rating),
  );
  // Between 0 and 46 reviews, and never more than there are ratings. The same id gives the same
  // number each time.
  const count = Math.min(stars.length, id % MAX_REVIEWS);
  return Array.from({ length: count }, (_, index) => {
    // With 10 reviews and 50 ratings, index 1 reads position 35 and index 2 position 20.
    const rating = stars[Math.floor((((index * 7) % count) / count) * stars.length)] ?? 5;
    const texts = reviewTexts[kind][rating] ?? [];
    // Without texts for this rating, the remainder is `NaN` and the title and message stay empty.
    const [title = '', message = ''] = texts[(id + index) % texts.length] ?? [];
    const [username = '', location = ''] = reviewers[(id * 3 + index) % reviewers.length] ?? [];
    // Later indexes are older. For id 101, the first review is 17 days old and the second 26.
    const day = dayjs().subtract(index * 9 + (id % 17) + 1, 'day');
    return { id: id * 100 + index, rating, title, message, username, location, submission_time: day.format(API_DATE) };
  });
}

/** By product or recipe id. */
const reviewsByItem = memoizeByOwner((_: World) => new Map<number, UserReview[]>());

function reviewsOf(kind: Kind, id: number, world: World): UserReview[] {
  // The key has no kind, so products and recipes must not share ids. Callers get the stored array
  // itself: pushing to it adds a review, and sorting has to make a copy.
  const reviews = reviewsByItem(world).get(id) ?? createReviews(kind, id);
  reviewsByItem(world).set(id, reviews);
  return reviews;
}

/** Stores the shopper's rating, and updates the average. */
function rate(world: World, shopper: Shopper, id: number, rating: number) {
  const { user_count, average_rating } = ratingOf(id, world);
  const { ratings } = activityOf(shopper);
  const previousRating = ratings.get(id);
  // A changed rating replaces the old one and leaves the count alone. With 10 ratings of 4.0 on
  // average, a new 5 gives 45 / 11, rounded to 4.1. Changing it to 3 gives (45.1 - 5 + 3) / 11,
  // rounded to 3.9.
  const count = previousRating ? user_count : user_count + 1;
  const average = (average_rating * user_count - (previousRating ?? 0) + rating) / count;
  ratingsOf(world).set(id, { user_count: count, average_rating: Math.round(average * 10) / 10 });
  ratings.set(id, rating);
}

/**
 * Rejects 0, 6 and fractions such as 4.5.
 */
const stars = v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(5));

/**
 * Texts may be missing or null. The default covers only the first case, so the route replaces null
 * itself.
 */
const reviewBody = v.looseObject({
  rating: stars,
  title: v.optional(v.nullable(v.string()), ''),
  message: v.optional(v.nullable(v.string()), ''),
  username: v.optional(v.nullable(v.string()), ''),
  location: v.optional(v.nullable(v.string()), ''),
  fingerprint: v.optional(v.pipe(v.string(), v.startsWith('device-'))),
});

const parseProductId = (id: string) => {
  const product = findCatalogProduct(Number(id));
  if (!product) throw notFound('Product');
  return product.id;
};

const POINTS_FOR_RATING = 2;

/** Returns `undefined` if the shopper has no loyalty card. */
function awardPoints(shopper: Shopper, awarded: number) {
  // Only the first card collects points.
  const [card, ...others] = shopper.user.loyalty_cards ?? [];
  if (!card) return undefined;
  const balance = (card.points_balance ?? 0) + awarded;
  shopper.user = { ...shopper.user, loyalty_cards: [{ ...card, points_balance: balance }, ...others] };
  return { awarded, balance };
}

export const ratings: RouteModule = (app, world) => {
  app.post('/storeproduct_ratings', async (context) => {
    const shopper = requireRegistered(context);
    const { product_id, rating } = await parseJsonBody(context, v.object({ product_id: v.number(), rating: stars }));
    const id = parseProductId(String(product_id));
    // Has to be read before `rate`, which records the rating and would make every rating look like
    // a repeated one.
    const isFirst = !activityOf(shopper).ratings.has(id);
    rate(world, shopper, id, rating);
    // Without a loyalty card, `points` is undefined and disappears from the JSON.
    return context.json({ rating, ...(isFirst && { points: awardPoints(shopper, POINTS_FOR_RATING) }) });
  });
};

/** Creates the review routes for products or recipes. `idOf` validates the id. */
export const createReviewRoutes =
  (kind: Kind, idOf = parseProductId): RouteModule =>
  (app, world) => {
    app.get(`/${kind}/:id/review`, (context) => {
      const id = idOf(context.req.param('id'));
      const { sort = 'SubmissionTime', order = 'desc', limit = '5', offset = '0' } = context.req.query();
      // Any other sort falls back to the date, which is compared as text.
      const key = sort === 'Rating' ? 'rating' : 'submission_time';
      const sign = order === 'asc' ? 1 : -1;
      const sorted = reviewsOf(kind, id, world).toSorted((one, other) => (one[key] < other[key] ? -sign : sign));
      return context.json({
        user_reviews: {
          reviews: sorted.slice(Number(offset), Number(offset) + Number(limit)),
          total_reviews: sorted.length,
          rating: ratingOf(id, world),
          rating_distribution: getRatingDistribution(ratingOf(id, world)),
        },
      });
    });
    app.post(`/${kind}/:id/review/create`, async (context) => {
      const shopper = requireRegistered(context);
      const id = idOf(context.req.param('id'));
      const { rating, title, message, username, location } = await parseJsonBody(context, reviewBody);
      // Ratings from `/storeproduct_ratings` count as well, so a shopper who has only rated a
      // product cannot review it afterwards.
      if (activityOf(shopper).ratings.has(id))
        return context.json({ success: false, message: 'You have reviewed this already.' });
      reviewsOf(kind, id, world).push({
        id: nextId(),
        rating,
        title: title ?? '',
        message: message ?? '',
        username: username ?? '',
        location: location ?? '',
        submission_time: dayjs().format(API_DATE),
      });
      rate(world, shopper, id, rating);
      return context.json({ success: true });
    });
    app.get(`/${kind}/:id/review/user`, (context) => {
      const rating = activityOf(context.var.shopper).ratings.get(idOf(context.req.param('id')));
      return context.json(rating ? { user_review: { rating } } : {});
    });
  };
