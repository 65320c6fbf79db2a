/*
 * Tests the label of `ProductRating` and the stars of `ProductRatingInput`. The table cases render
 * fixed ratings, while the last test clicks a star in a test shop and follows the new rating to
 * the other inputs. The stars are compared as a string of their class names.
 */
import { render, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { ProductRating } from './ProductRating';
import { ProductRatingInput } from './ProductRatingInput';

test.each([
  [{ ratingAverage: 4.25, ratingCount: 8 }, '4.25 (8)'],
  [{ ratingAverage: 4.25, ratingCount: 8, showAverage: false }, '(8)'],
  [{ ratingAverage: 3 }, '3.00'],
  [{ ratingCount: 8 }, ''],
  [{}, ''],
])('`ProductRating` with %j renders "%s"', (props, label) => {
  const { container } = render(
    <ServicesContext value={createServices()}>
      <ProductRating {...props} />
    </ServicesContext>,
  );
  expect(container.textContent).toBe(label);
});

/**
 * A star without a class gives an empty part, so five empty stars read ",,,,".
 */
const getStarClasses = (container: Element) =>
  [...container.querySelectorAll('button')].map((star) => star.className).join();

// The values around 2.5 fix the rounding, and 0 fixes the minimum of one star. The last row shows
// that stars above the user's rating stay empty although the prediction is 5.
test.each([
  [{ reco_rating: 2.4 }, false, 'full,full,,,'],
  [{ reco_rating: 2.5 }, false, 'full,full,full,,'],
  [{ reco_rating: 0 }, false, 'full,,,,'],
  [{ reco_rating: null }, false, ',,,,'],
  [{ reco_rating: 5 }, true, ',,,,'],
  [{ reco_rating: 5, user_rating: 2 }, false, 'user-star,user-star,,,'],
])(
  '`ProductRatingInput` for %j with `disableRecoRating: %s` has the stars "%s"',
  async (product, disableRecoRating, expected) => {
    const services = createServices();
    services.config.disableRecoRating = disableRecoRating;
    const { container } = render(
      <ServicesContext value={services}>
        <ProductRatingInput product={{ id: 101, ...product }} />
      </ServicesContext>,
    );
    expect(getStarClasses(container)).toBe(expected);
    // The hint must appear exactly when stars are filled from a prediction.
    expect(container.textContent?.includes('Our Best Guess')).toBe(expected.includes('full'));
  },
);

test('a new rating updates all inputs for the same product, unless the request fails', async () => {
  const { services, sandbox } = openShop('/nowhere', { shopper: { signedIn: true } });
  await services.auth.ready();
  const onRate = vi.fn();
  const product = { id: 101, reco_rating: 3 };
  // The first two inputs share a product, and the third has another id and must not change.
  const page = render(
    <ServicesContext value={services}>
      <ProductRatingInput product={product} />
      <ProductRatingInput product={product} onRate={onRate} />
      <ProductRatingInput product={{ ...product, id: 102 }} />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  // The fourth star of the first input, which has no `onRate` itself.
  const four = within(page.container).getAllByRole('button', { name: 'Set rating to 4 out of 5 stars' })[0] as Element;
  const rated = 'user-star,user-star,user-star,user-star,';
  const all = () => [...page.container.children].map(getStarClasses);
  // Affects the first click; the second one is expected to succeed.
  sandbox.fail('POST /storeproduct_ratings', 500);
  await userEvent.click(four);
  expect(all()).toEqual(Array(3).fill('full,full,full,,'));
  await userEvent.click(four);
  await waitFor(() => expect(all()).toEqual([rated, rated, 'full,full,full,,']));
  // The callback of the second input runs although the first was clicked, and just once, because
  // the failed request reports nothing.
  expect(onRate.mock.calls).toEqual([[expect.objectContaining({ rating: 4 })]]);
});
