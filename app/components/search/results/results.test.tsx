/*
 * Tests the result pages for web site content and recipes. The first test calls the search clients
 * directly with a mocked response and compares URL and posts. The others open the shop at a URL
 * and check what the shopper sees, replacing replies only where a failure or special content is
 * needed.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { openShop, startServices } from '../../../testing';
import { createContentSearch } from './contentSearch';

const shopper = { intent: 'pickup' } as const;
/**
 * Either part would set `window.hit` if the browser ran it. It serves as search term, title, type
 * and excerpt below.
 */
const attack = '<img src=x onerror="window.hit = 1"><script>window.hit = 1</script>';

// Each row has a name, the configuration, the expected URL, and the expected fields of the post
// together with `itemCount`, which the test separates again.
test.each<[string, ConfigLayer['contentSearchService'], string, Record<string, unknown>]>([
  [
    'the default service',
    {},
    '/wp-json/kovra/v2/search/oat%20%26%20milk?limit=5&offset=5',
    { excerpt: 'One two', itemCount: 120 },
  ],
  [
    '`BaseContentSearch`',
    { class: 'BaseContentSearch', props: { url: 'https://site.example' } },
    'https://site.example/search/oat%20%26%20milk?limit=5&offset=5',
    { excerpt: '<p class="a">One</p> two', itemCount: 120 },
  ],
  [
    '`BrackenholtContentSearch` with a limited number of results',
    { class: 'BrackenholtContentSearch', props: { endpoint: '/find' } },
    '/find?search_term=oat%20%26%20milk&limit=5&offset=5&max_results=50',
    { link: '/hit', title: 'Hit', excerpt: 'About', thumbnail: '/small.jpg', type: 'Tips', itemCount: 50 },
  ],
])('searches the web site with %s', async (_, contentSearchService, url, { itemCount, ...post }) => {
  const { services } = startServices('/404', { profile: { config: { contentSearchService } as ConfigLayer } });
  const fields = { title: 'Hit', description: 'About', search_thumbnail: '/small.jpg', category: 'Tips' };
  // Contains the fields of both reply formats, so one mock serves all three clients. Each client
  // reads just its own.
  const reply = {
    items: [{ excerpt: '<p class="a">One</p> two' }],
    itemCount: 120,
    hits: [{ id: '/hit', fields }],
    found: 120,
  };
  // Creates a new response for each call, because a body can be read only once.
  const fetch = vi.spyOn(services.http, 'fetchWithTimeout').mockImplementation(async () => Response.json(reply));
  // Page 1 is the second page, hence `offset=5` in the expected URLs. The ampersand checks the
  // encoding of the term.
  const found = await createContentSearch(services)?.searchContent('oat & milk', 1, 5);
  expect(fetch).toHaveBeenCalledExactlyOnceWith(url);
  expect(found).toEqual({ items: [post], itemCount });
});

test('web site results have several pages; a failed request shows an error with a retry button', async () => {
  const { services } = openShop('/search/types?search_term=milk', { profile: 'recipes', shopper });
  await screen.findByRole('heading', { name: '7 results for "milk"' });
  // The spy starts after the first page has loaded, so it counts only the scrolling caused by the
  // pager.
  const scrollToTop = vi.spyOn(services.utilService, 'scrollToTop');
  const originalFetch = globalThis.fetch;
  // Rejects as `fetch` does when the network fails, which differs from a response with an error
  // status.
  globalThis.fetch = () => Promise.reject(new TypeError('Failed to fetch'));
  await userEvent.click(screen.getByRole('button', { name: '2' }));
  expect(scrollToTop).toHaveBeenCalledOnce();
  await screen.findByText('Something went wrong...');
  // Has to be restored before the click on "Retry", or the second attempt would fail too.
  globalThis.fetch = originalFetch;
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  await screen.findByRole('link', { name: /Packing lunch/ });
});

test('unsafe HTML and links in web site results are removed', async () => {
  const { services } = openShop('/404', { profile: 'recipes', shopper });
  // Waiting on a page without results leaves time to install the mock before the search state
  // sends its request.
  await screen.findByRole('heading', { name: 'Page not found' });
  const title = `${attack}<a href="https://elsewhere.example">Soup</a>`;
  const items = [
    { link: 'javascript:alert(1)', thumbnail: 'javascript:alert(1)', type: attack, title, excerpt: attack },
  ];
  vi.spyOn(services.http, 'fetchWithTimeout').mockImplementation(async () => Response.json({ items, itemCount: 1 }));
  await services.router.stateService.go('main.search.types', { search_term: attack });
  // Finding the markup as literal text shows that the heading displays the term without
  // interpreting it.
  await screen.findByText(`1 result for "${attack}"`);
  const article = await screen.findByText('Soup');
  const post = article.closest('li') as HTMLElement;
  // Both links of the post stay in the list but have no `href`, since `javascript:` is not
  // accepted. The link inside the title is gone, while its text "Soup" remains.
  expect([...post.querySelectorAll('a')].map((link) => link.getAttribute('href'))).toEqual([null, null]);
  expect(post.querySelector('script, [onerror]')).toBeNull();
});

test('recipe results can be filtered by category and tag, and are logged', async () => {
  const { services } = openShop('/search/recipes?search_term=mint', { profile: 'recipes', shopper });
  const log = vi.spyOn(services.analytics, 'logSegmentEvent');
  await screen.findByRole('heading', { name: '3 results for "mint"' });
  const facts = { search_value: 'mint', search_results_count: 3, search_results_page: 1 };
  // Logging follows the reply and may come after the heading, so the test waits for it.
  await waitFor(() => expect(log).toHaveBeenCalledWith('search.recipe_search_results', expect.objectContaining(facts)));
  // Shows six of seven tags.
  const melon = screen.getByRole('heading', { name: 'Watermelon and Mint' }).parentElement as HTMLElement;
  expect(melon.querySelector('.recipe-cell-tags')?.textContent).toMatch(/\+ 1$/);
  const menu = within(screen.getByRole('navigation', { name: 'Filters' }));
  // Narrows the three results to one. The "Vegan" tag then leaves none, which brings up the link
  // that clears the tags.
  await userEvent.click(menu.getByRole('button', { name: /^Fish & Seafood \(1\)/ }));
  await screen.findByRole('heading', { name: '1 result for "mint"' });
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Vegan' }));
  await screen.findByRole('heading', { name: 'No results found for "mint"' });
  await userEvent.click(screen.getByRole('link', { name: 'Try Without Filters' }));
  // One result and not three: the link removes the tag but keeps the category.
  await screen.findByRole('heading', { name: '1 result for "mint"' });
});

test('saved recipes are highlighted in the results', async () => {
  openShop('/search/recipes?search_term=spaghetti', { profile: 'recipes', shopper: { ...shopper, signedIn: true } });
  // The saved state is loaded separately from the results, so the query waits until the button is
  // pressed.
  await screen.findByRole('button', { name: /^Toggle Save Recipe/, pressed: true });
});
