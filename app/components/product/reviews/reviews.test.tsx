/*
 * Runs the reviews section inside a whole shop opened at a URL, and checks what the shopper sees,
 * which requests go out and which events are logged. `open` starts the shop for a signed-in
 * shopper and spies on HTTP and analytics, while the sandbox it returns makes chosen endpoints
 * fail, lag or give a fixed reply. The tests cover paging and sorting, submitting, the login of a
 * guest, and the rendering of markup. The last one calls `getDeviceFingerprint` directly, without
 * a shop, on fake timers.
 */
import { act, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { UserReview } from '../../../shared/records/review';
import { openShop, type ShopOptions } from '../../../testing';
import { getDeviceFingerprint } from './fingerprint';

const emma = { signedIn: true, intent: 'pickup' } as const;
const profile = { config: { userReviews: { enabled: true, fingerprintSrc: '' } } };
const RECIPE = '/recipes/9001';

/**
 * Waits for the button to appear, so each use has to be awaited.
 */
const button = (name: string | RegExp) => screen.findByRole('button', { name });
/**
 * A function rather than a constant, because `querySelectorAll` returns a snapshot that misses
 * items rendered later.
 */
const getReviewItems = () => document.querySelectorAll('.user-reviews-list > li');

/**
 * `options` comes last and replaces whole entries: a test that passes its own `profile` or
 * `shopper` gets nothing merged in from the defaults. The spies still call the real methods, so
 * requests reach the sandbox.
 */
function open(url: string, options: ShopOptions = {}) {
  const shop = openShop(url, { profile, shopper: emma, ...options });
  const logSegmentEvent = vi.spyOn(shop.services.analytics, 'logSegmentEvent');
  const request = vi.spyOn(shop.services.http, 'request');
  return { ...shop, logSegmentEvent, request };
}

test('loads reviews page by page, retries a failed page, and ignores the response for a previous sort order', async () => {
  const { sandbox, logSegmentEvent, request } = open(RECIPE);
  await screen.findByText('1-5 of 24 Reviews');
  await userEvent.click(await button('5 more reviews'));
  await screen.findByText('1-10 of 24 Reviews');
  // After an error the same page is fetched again.
  sandbox.fail('GET /recipes/9001/review', 400, 1, { message: 'Not now.' });
  await userEvent.click(await button('5 more reviews'));
  await screen.findByText('Not now.');
  await userEvent.click(await button('5 more reviews'));
  await screen.findByText('1-15 of 24 Reviews');
  await userEvent.click(await button('5 more reviews'));
  // With 20 of 24 reviews loaded, the label drops from 5 to 4. The focus must stay on the button,
  // or keyboard users would lose their place after each page.
  expect(document.activeElement).toBe(await button('4 more reviews'));

  // The response to the first request arrives after the second one.
  sandbox.delay('GET /recipes/9001/review', 100);
  const sort = screen.getByRole('combobox', { name: 'Sort' });
  await userEvent.selectOptions(sort, 'Sort by the Lowest Rated');
  await userEvent.selectOptions(sort, 'Sort By Highest Rated');
  await screen.findByText('1-5 of 24 Reviews');
  // Waits until every request has settled, including the delayed one for the lowest rating.
  // Without this, the check below could pass before the late response had a chance to replace the
  // list. `allSettled` is needed because the failed page rejected.
  await act(() => Promise.allSettled(request.mock.results.map(({ value }) => value)));
  expect(
    within(getReviewItems()[0] as HTMLElement)
      .getByRole('img')
      .getAttribute('aria-label'),
  ).toMatch(/^5/);
  const subject = { id: 9001, ext_id: 'RECIPE-9001', review_type: 'recipes' };
  expect(logSegmentEvent).toHaveBeenCalledWith('store.sort_user_reviews', {
    ...subject,
    sort: 'Rating',
    order: 'desc',
  });
  // The path is an array, which `toString` joins with commas: `recipes,9001,review` is kept, while
  // `recipes,9001,review,user` is dropped.
  const queries = request.mock.calls.flatMap(([, path, options]) =>
    path.toString().endsWith('review') ? [options?.query] : [],
  );
  // First page, second page, the failed third page and its retry, fourth page, then one first page
  // for each of the two sort orders.
  expect(queries.map((query) => query?.offset)).toEqual([0, 5, 10, 10, 15, 0, 0]);
  expect(queries[0]).not.toHaveProperty('sku');
});

test('offers a retry if the reviews can’t be fetched', async () => {
  const { sandbox } = open(RECIPE);
  sandbox.fail('GET /recipes/9001/review', 500);
  await userEvent.click(await button('Try Again'));
  await screen.findByText('1-5 of 24 Reviews');
});

// The store sets the new order before it fetches, so a failure has to bring back the order of the
// visible reviews. Otherwise the next page would append reviews sorted differently.
test('after a failed request for another sort order, the reviews continue in the order that is shown', async () => {
  const { sandbox, request } = open(RECIPE);
  await screen.findByText('1-5 of 24 Reviews');
  sandbox.fail('GET /recipes/9001/review', 400, 1, { message: 'Not now.' });
  const sort = screen.getByRole<HTMLSelectElement>('combobox', { name: 'Sort' });
  const { value } = sort;
  await userEvent.selectOptions(sort, 'Sort by the Lowest Rated');
  await screen.findByText('Not now.');
  expect(sort.value).toBe(value);
  await userEvent.click(await button('5 more reviews'));
  await screen.findByText('1-10 of 24 Reviews');
  // Five reviews are still shown, so the next page starts at 5 and uses the order from before the
  // failed change.
  expect(request.mock.lastCall?.[2]?.query).toMatchObject({ sort: 'SubmissionTime', offset: 5 });
});

test('submits a review with name and location of the shopper, and keeps the form after an error', async () => {
  const { sandbox, logSegmentEvent, request } = open('/product/701?tab=reviews');
  await userEvent.click(await button('Add Review'));
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Review Title' }));
  await userEvent.click(await button('Submit Review'));
  await screen.findByText('Please complete all required fields');
  // No rating was chosen, so validation fails and the focus moves to the first star, the start of
  // the missing field.
  expect(document.activeElement).toBe(screen.getByRole('radio', { name: /^1/ }));
  await userEvent.click(await screen.findByRole('radio', { name: /^4/ }));
  await userEvent.type(await screen.findByRole('textbox', { name: 'Review Title' }), 'Good');
  // A refusal can arrive as a successful HTTP response. The store then looks at `success` and
  // shows the server's message.
  sandbox.respondWith('POST /store_products/701/review/create', () =>
    Response.json({ success: false, message: 'No links, please.' }),
  );
  await userEvent.click(await button('Submit Review'));
  await screen.findByText('No links, please.');
  // The form keeps its content when another tab is opened.
  await userEvent.click(screen.getByRole('tab', { name: 'Ingredients' }));
  await userEvent.click(screen.getByRole('tab', { name: 'Reviews' }));
  // The empty message makes the store fall back to its own `submitError` text.
  sandbox.fail('POST /store_products/701/review/create', 500, 1, { message: '' });
  await userEvent.click(await button('Submit Review'));
  await screen.findByText('Error adding review');
  expect(screen.getByRole<HTMLInputElement>('textbox', { name: 'Review Title' }).value).toBe('Good');
  // Neither the refusal nor the server error may count as an added review.
  expect(logSegmentEvent).not.toHaveBeenCalledWith('store.add_user_review', expect.anything());

  await userEvent.click(await button('Submit Review'));
  await screen.findByText(/^Thank you for rating! .* 30 minutes/);
  screen.getByText('Your Rating');
  expect(screen.queryByRole('textbox', { name: 'Review Title' })).toBeNull();
  const review = { rating: 4, title: 'Good', message: '', username: 'Emma Carter', location: 'Chapel Hill, NC' };
  // `objectContaining` leaves room for the `fingerprint` field that `post` adds to the body. The
  // `sku` is the external id of the product, not the 701 from the URL.
  const sent = expect.objectContaining({ query: { sku: '4000701' }, body: expect.objectContaining(review) });
  expect(request).toHaveBeenCalledWith('POST', expect.anything(), sent);
  expect(logSegmentEvent).toHaveBeenCalledWith(
    'store.add_user_review',
    expect.objectContaining({ ...review, id: 701, ext_id: '4000701', review_type: 'products' }),
  );
});

test('a guest logs in to review, and the form keeps the selected rating', async () => {
  const config = { ...profile.config, auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };
  const { services } = open(RECIPE, { profile: { config }, shopper: { intent: 'pickup' } });
  // Only the first login is rejected, as if the dialog had been closed. The second call reaches
  // the real service.
  const openLogin = vi.spyOn(services.registrationService, 'open').mockRejectedValueOnce('closed');
  await userEvent.click(await screen.findByRole('radio', { name: /^5/ }));
  expect(openLogin).toHaveBeenCalledWith('login', { loginContext: 'recipeUserReview' });
  expect(screen.queryByRole('textbox', { name: 'Review Title' })).toBeNull();

  // The abandoned 5 has been cleared from storage, so this 4 is the rating that must survive the
  // login.
  await userEvent.click(screen.getByRole('radio', { name: /^4/ }));
  await userEvent.type(await screen.findByLabelText(/^Email/), 'emma@example.com');
  await userEvent.type(screen.getByLabelText(/^Password/), 'groceries1{Enter}');
  await screen.findByRole('textbox', { name: 'Review Title' });
  expect(screen.getByRole<HTMLInputElement>('radio', { name: /^4/ }).checked).toBe(true);
});

test('renders reviews as plain text', async () => {
  const attack = '<img src=x onerror="window.hit = 1"><script>window.hit = 1</script>{{constructor}}';
  const review: UserReview = {
    id: 1,
    rating: 5,
    submission_time: attack,
    title: attack,
    message: attack,
    username: attack,
    location: attack,
  };
  // Starts on a page without reviews, so that the fixed response is in place before the recipe
  // asks for it.
  const { sandbox } = open('/404');
  const user_reviews = {
    reviews: [review],
    total_reviews: 1,
    rating: { average_rating: 5, user_count: 1 },
    rating_distribution: [],
  };
  sandbox.respondWith('GET /recipes/9001/review', () => Response.json({ user_reviews }));
  window.history.pushState(null, '', RECIPE);
  // `pushState` doesn't fire `popstate` itself, so the router has to be told about the new URL.
  window.dispatchEvent(new PopStateEvent('popstate'));
  await waitFor(() => expect(getReviewItems()).toHaveLength(1));
  // Five fields hold the string. Four elements must show it unchanged as their text.
  expect(screen.getAllByText(attack)).toHaveLength(4);
  // The stars have the role `img` but aren't an `img` element, so this selector finds only
  // elements created from the review's text.
  expect(getReviewItems()[0]?.querySelector('img, script')).toBeNull();
});

test('`getDeviceFingerprint` waits for the script, and rejects after 5.5 seconds', async () => {
  // Holds just the two services that the function uses. `as never` lets the partial object pass as
  // `Services`.
  const services = {
    config: { userReviews: { fingerprintSrc: '/fingerprint.js' } },
    utilService: { loadScript: () => Promise.resolve() },
  } as never;
  vi.useFakeTimers();
  window.IGLOO = { getBlackbox: () => ({ finished: false }) };
  // The expectation is attached before the clock moves. Otherwise the promise would reject with no
  // handler in place.
  const missing = expect(getDeviceFingerprint(services)).rejects.toThrow('Device fingerprint could not be found.');
  // Eleven checks run from 0 to 5000 ms, and the wait after the last one ends at 5500 ms.
  await vi.advanceTimersByTimeAsync(5500);
  await missing;
  const found = getDeviceFingerprint(services);
  // The first check has already run synchronously and found nothing, so the result is picked up by
  // the second check, 500 ms later.
  window.IGLOO = { getBlackbox: () => ({ finished: true, blackbox: 'device-7' }) };
  await vi.advanceTimersByTimeAsync(500);
  expect(await found).toBe('device-7');
  vi.useRealTimers();
  window.IGLOO = undefined;
});
