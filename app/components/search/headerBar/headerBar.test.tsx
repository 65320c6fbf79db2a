import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { ServicesContext } from '../../../shell/services';
import { openShop } from '../../../testing';
import type { SearchSubmission } from './Searchbox';
import { useSearchSubmit } from './useSearchSubmit';

const shopper = { intent: 'pickup' } as const;
const profile: Profile = { config: { react: { enableHeader: true }, enableRecipeSearch: true } };
const page = { redirect_name: 'Milk', redirect_category: 'Department', is_external_url: false, url: '/shop/flyer' };
const product_autocompletes = ['<strong>mil</strong>k', 'sour <strong>mil</strong>k &amp; honey', 'mild'];

const list = () => document.getElementById('search-results');
const selected = () => screen.queryByRole('option', { selected: true })?.textContent;

test('fetches suggestions after three characters and a pause; arrow keys wrap around, Enter submits', async () => {
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  const request = vi.spyOn(services.http, 'request');
  const log = vi.spyOn(services.analytics, 'logSegmentEvent');
  sandbox.fail('GET /autocomplete', 200, 1, { redirects: [page], product_autocompletes });
  await userEvent.type(field, 'milk');
  const rows = await screen.findAllByRole('option');
  expect(rows.map((row) => row.textContent)).toEqual([
    'MilkDepartment',
    'milk',
    'milkIn Recipes',
    'sour milk & honey',
    'mild',
  ]);
  const requests = request.mock.calls.filter(([, path]) => String(path) === 'autocomplete');
  expect(requests.map(([, , options]) => options?.query)).toEqual([{ search_term: 'milk' }]);

  await userEvent.type(field, '{Backspace}{Backspace}');
  expect(screen.getAllByRole('option')).toHaveLength(5);
  await userEvent.keyboard('{ArrowUp}');
  expect(selected()).toBe('mild');
  await userEvent.keyboard('{ArrowDown}');
  expect(selected()).toBe('MilkDepartment');
  await userEvent.keyboard('{ArrowUp}{ArrowUp}{Enter}');
  const { getHistory } = services;
  const results = '/search?search_term=sour%20milk%20%26%20honey&search_is_autocomplete=true';
  await waitFor(() => expect(getHistory().location.url).toBe(results));
  expect([list(), field.getAttribute('value')]).toEqual([null, 'sour milk & honey']);
  const event = { isAutocomplete: true, search_source: 'autocomplete', is_search_redirect: false };
  expect(log).toHaveBeenCalledWith('search.search', expect.objectContaining(event));
});

test('suggestions that arrive after the search was submitted stay closed', async () => {
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  const request = vi.spyOn(services.http, 'request');
  sandbox.fail('GET /autocomplete', 200, 1, { redirects: [page], product_autocompletes });
  await userEvent.type(field, 'milk{Enter}');
  await waitFor(() => expect(request.mock.calls.some(([, path]) => String(path) === 'autocomplete')).toBe(true));
  await Promise.all(request.mock.results.map(({ value }) => value.catch(() => {})));
  expect(list()).toBeNull();
});

test('Enter opens the first suggested page only if the suggestions belong to the current text', async () => {
  const config = { ...profile.config, searchNavEnableFirstRedirectOnEnter: true };
  const { sandbox, services } = openShop('/faq', { profile: { config }, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  sandbox.fail('GET /autocomplete', 200, 2, { redirects: [page], product_autocompletes });
  const { getHistory } = services;
  for (const [next, opened] of [
    ['{Enter}', '/shop/flyer'],
    ['{Backspace}{Backspace}{Enter}', '/search?search_term=mi&search_is_autocomplete=false'],
  ] as const) {
    await userEvent.clear(field);
    await userEvent.type(field, 'milk');
    await screen.findAllByRole('option');
    await userEvent.type(field, next);
    await waitFor(() => expect(getHistory().location.url).toBe(opened));
  }
});

const redirect = (value: string, isExternalRedirect = false): SearchSubmission => ({
  value,
  source: 'autocomplete',
  autocompleteItem: { key: value, display: 'Page', meta: { isRedirect: true, isExternalRedirect } },
});
const term = (context: 'product' | 'recipes' | 'content'): SearchSubmission => ({
  value: 'milk',
  source: 'autocomplete',
  autocompleteItem: { key: 'milk', display: 'milk', meta: { context } },
});
const typed = { value: 'a&b #1', source: 'navigation' } as const;
const TERM = 'search_term=milk&search_is_autocomplete=true';

test.each<[string, SearchSubmission, string, string]>([
  [
    'entered text opens the product results',
    typed,
    '/faq',
    '/search?search_term=a%26b%20%231&search_is_autocomplete=false',
  ],
  [
    'entered text on the recipe results opens recipe results',
    typed,
    '/search/recipes',
    '/search/recipes?search_term=a%26b%20%231&search_is_autocomplete=false',
  ],
  ['a product suggestion opens the product results', term('product'), '/search/recipes', `/search?${TERM}`],
  ['a content suggestion opens the web site results', term('content'), '/faq', `/search/types?${TERM}`],
  [
    'a shop page opens without a reload',
    redirect(`${window.location.origin}/shop?tags=vegan#list`),
    '/faq',
    '/shop?tags=vegan#list',
  ],
  [
    'another page of the retailer opens in the same tab',
    redirect('https://cards.example/'),
    '/faq',
    '_self https://cards.example/',
  ],
  [
    'an external page opens in a new tab',
    redirect('cards.example/?next=http://a', true),
    '/faq',
    '_blank https://cards.example/?next=http://a',
  ],
  ['an external `javascript:` URL is ignored', redirect('javascript:alert("http")', true), '/faq', ''],
  ['a `javascript:` URL is ignored', redirect('javascript:alert(1)'), '/faq', ''],
])('submitting a search: %s', async (_, submission, from, to) => {
  const { services } = openShop('/faq', { shopper });
  const opened: string[] = [];
  vi.spyOn(services.getHistory(), 'push').mockImplementation((url) => void opened.push(String(url)));
  vi.spyOn(window, 'open').mockImplementation((url, target) => void opened.push(`${target} ${url}`) as never);
  services.getHistory().location = { ...services.getHistory().location, pathname: from };
  const Search = () => {
    const submit = useSearchSubmit();
    return (
      <button type="button" onClick={() => submit(submission)}>
        Go on
      </button>
    );
  };
  render(
    <ServicesContext value={services}>
      <Search />
    </ServicesContext>,
  );
  screen.getByRole('button', { name: 'Go on' }).click();
  expect(opened.join()).toBe(to);
});
