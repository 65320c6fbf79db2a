/*
 * Answers the requests for ratings and reviews of goods and recipes. Reading a product's reviews
 * creates its starting set, and later submissions are added to that same array. Both ways of
 * rating go through `rate` for the shared average, then note the stars in the shopper's tastes,
 * which decide about points and about a second review.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { UserReview } from '../../app/shared/records/review';
import { type Area, bodyOf, kept, nextId, notFound, registered, type Shopper, type World } from '../world';
import { goodById } from './assortment';
import { ratingsIn, tastesOf } from './personal';
import { API_DATE } from './weeks';

/**
 * The position in this list determines a review's id and age, and the length determines how many
 * reviews each product starts with, so adding or moving an entry changes the reviews of many
 * products.
 */
const OPINIONS: [rating: number, title: string, message: string, username: string, location: string][] = [
  [5, 'A regular in our basket', 'We buy it every week and have never been let down.', 'Priya', 'Durham, NC'],
  [4, 'Good value', 'Does what it should. A bit more of it would not hurt.', 'Marcus', 'Raleigh, NC'],
  [5, 'The kids ask for it', 'And that says everything.', 'Jo', 'Chapel Hill, NC'],
  [2, 'Not for me', 'Arrived in good shape, but I had expected something else.', 'Dana', 'Cary, NC'],
  [4, '', 'Fresh, and well packed at pickup.', 'Theo', 'Asheville, NC'],
  [3, 'All right', 'Fine for the price.', 'Carmen', 'Charlotte, NC'],
  [5, 'Excellent', 'I would drive to another town for this.', 'Walt', 'Greensboro, NC'],
  [1, 'Changed?', 'I liked the old one better.', 'Bea', 'Raleigh, NC'],
];

/** Reviews by product, of other shoppers at first. */
const reviewsIn = kept((_: World) => new Map<number, UserReview[]>());

/**
 * Starts a product with the first `id % 9` opinions, so the result is the same for each id.
 * Product 101 gets two (101 % 9), with the ids 10100 and 10101, dated 16 and 35 days back (101 %
 * 17 = 16, then 19 more). An id divisible by 9 starts with none.
 */
function reviewsOf(id: number, world: World): UserReview[] {
  const reviews = reviewsIn(world);
  const first = OPINIONS.slice(0, id % (OPINIONS.length + 1)).map(
    ([rating, title, message, username, location], at) => ({
      id: id * 100 + at,
      rating,
      title,
      message,
      username,
      location,
      submission_time: dayjs()
        .subtract(at * 19 + (id % 17), 'day')
        .format(API_DATE),
    }),
  );
  // Stored only once, as overwriting would drop the reviews that shoppers have added. Callers get
  // the stored array itself and may push to it.
  if (!reviews.has(id)) reviews.set(id, first);
  return reviews.get(id) ?? [];
}

/** Counts a rating of 1 to 5 stars into the average. */
export function rate(world: World, id: number, rating: number) {
  // Without earlier ratings the count is 0, so the first rating becomes the average. An average of
  // 4.5 from 10 ratings and a new 1 give 46 / 11, stored as 4.2. The next rating builds on this
  // rounded value.
  const { user_count, average_rating } = ratingsIn(world).get(id) ?? { user_count: 0, average_rating: 0 };
  const average = (average_rating * user_count + rating) / (user_count + 1);
  ratingsIn(world).set(id, { user_count: user_count + 1, average_rating: Math.round(average * 10) / 10 });
}

const stars = v.pipe(v.number(), v.integer(), v.minValue(1), v.maxValue(5));

/**
 * The texts may be missing or null, and unknown fields pass. The default '' replaces only a
 * missing text; null stays null and is turned into '' when the review is stored.
 */
const reviewBody = v.looseObject({
  rating: stars,
  title: v.optional(v.nullable(v.string()), ''),
  message: v.optional(v.nullable(v.string()), ''),
  username: v.optional(v.nullable(v.string()), ''),
  location: v.optional(v.nullable(v.string()), ''),
});

/**
 * Throws for an unknown product, so handlers can rely on the id they get back.
 */
const productId = (id: string) => {
  const good = goodById(Number(id));
  if (!good) throw notFound('Product');
  return good.id;
};

const POINTS_FOR_RATING = 2;

/** Onto the loyalty card; nothing for who has none. */
function awardPoints(shopper: Shopper, awarded: number) {
  // The first card gets the points. A missing list and an empty one both leave `card` undefined.
  const [card, ...others] = shopper.user.loyalty_cards ?? [];
  if (!card) return undefined;
  const balance = (card.points_balance ?? 0) + awarded;
  // Replaces the user record instead of changing it, and keeps the other cards in their order.
  // With emma's 1234 points, a first rating gives a balance of 1236.
  shopper.user = { ...shopper.user, loyalty_cards: [{ ...card, points_balance: balance }, ...others] };
  return { awarded, balance };
}

export const ratings: Area = (app, world) => {
  app.post('/storeproduct_ratings', async (context) => {
    const shopper = registered(context);
    const { product_id, rating } = await bodyOf(context, v.object({ product_id: v.number(), rating: stars }));
    const id = productId(String(product_id));
    // Must be read before the rating is stored below, or it would be false each time and no points
    // would be given.
    const isFirst = !tastesOf(shopper).ratings.has(id);
    rate(world, id, rating);
    tastesOf(shopper).ratings.set(id, rating);
    // For a repeated rating, spreading `false` adds nothing. Without a card `points` is undefined,
    // which JSON leaves out.
    return context.json({ rating, ...(isFirst && { points: awardPoints(shopper, POINTS_FOR_RATING) }) });
  });
};

/** The reviews of goods or of recipes. */
export const reviewsFor =
  (kind: 'store_products' | 'recipes', idOf = productId): Area =>
  (app, world) => {
    // Reviews and ratings are kept under the bare id for both kinds, so a product and a recipe
    // must not share one.
    app.get(`/${kind}/:id/review`, (context) => {
      const id = idOf(context.req.param('id'));
      const { sort = 'SubmissionTime', order = 'desc', limit = '5', offset = '0' } = context.req.query();
      const key = sort === 'Rating' ? 'rating' : 'submission_time';
      const sign = order === 'asc' ? 1 : -1;
      // In descending order `sign` is -1, so the smaller value gets 1 and moves back. `toSorted`
      // leaves the stored array in its own order.
      const sorted = reviewsOf(id, world).toSorted((one, other) => (one[key] < other[key] ? -sign : sign));
      return context.json({
        user_reviews: {
          reviews: sorted.slice(Number(offset), Number(offset) + Number(limit)),
          total_reviews: sorted.length,
          rating: ratingsIn(world).get(id),
          rating_distribution: [5, 4, 3, 2, 1].map((rating) => ({
            rating,
            count: sorted.filter((review) => review.rating === rating).length,
          })),
        },
      });
    });
    app.post(`/${kind}/:id/review/create`, async (context) => {
      const shopper = registered(context);
      const id = idOf(context.req.param('id'));
      const { rating, title, message, username, location } = await bodyOf(context, reviewBody);
      // Stars given without a review count here too, as both routes write to the same map. The
      // refusal is a normal response with `success: false`, not an error status.
      if (tastesOf(shopper).ratings.has(id))
        return context.json({ success: false, message: 'You have reviewed this product already.' });
      reviewsOf(id, world).push({
        id: nextId(),
        rating,
        title: title ?? '',
        message: message ?? '',
        username: username ?? '',
        location: location ?? '',
        submission_time: dayjs().format(API_DATE),
      });
      rate(world, id, rating);
      tastesOf(shopper).ratings.set(id, rating);
      return context.json({ success: true });
    });
    app.get(`/${kind}/:id/review/user`, (context) => {
      const rating = tastesOf(context.var.shopper).ratings.get(idOf(context.req.param('id')));
      // The lowest rating is 1, so a falsy value can only mean that there is none.
      return context.json(rating ? { user_review: { rating } } : {});
    });
  };
