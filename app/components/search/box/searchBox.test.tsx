/*
 * Drives the search box in a running shop, from typing to the router call and the logged event,
 * then checks `findSuggestions` and `submitSearch` directly. Replies are stubbed through the
 * sandbox, while spies on the router, history and `window.open` record where a search would lead.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';
import { findSuggestions } from './findSuggestions';
import { submitSearch } from './submitSearch';

const shopper = { intent: 'pickup' } as const;
const profile = { config: { enableRecipeSearch: true, dotComModule: { enableSearch: true } } };
const redirects = [{ redirect_name: 'Milk', redirect_category: 'Department', is_external_url: false, url: '/milk' }];
/**
 * Terms arrive as HTML. The expected labels have neither the tags nor the entity, which shows that
 * `plainText` ran.
 */
const product_autocompletes = ['<strong>mil</strong>k', 'sour <strong>mil</strong>k &amp; honey'];

test('fetches suggestions after three characters and a pause; a recipe suggestion opens recipe results', async () => {
  const { sandbox, services } = openShop('/shop', { profile, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  sandbox.fail('GET /autocomplete', 200, 1, { redirects, product_autocompletes });
  const request = vi.spyOn(services.http, 'request');
  const go = vi.spyOn(services.router.stateService, 'go').mockReturnValue(Promise.resolve() as never);
  const log = vi.spyOn(services.analytics, 'logSegmentEvent');
  await userEvent.type(field, 'mil');
  const options = await screen.findAllByRole('option');
  // `textContent` joins the label and its caption without a space, so the label Milk with the
  // category Department reads `MilkDepartment`.
  expect(options.map((option) => option.textContent)).toEqual([
    'MilkDepartment',
    'milk',
    'milkIn recipes',
    'milkIn content',
    'sour milk & honey',
  ]);
  // Typing changes the field three times, but `m` and `mi` are below the minimum length and start
  // no timer, which leaves one request.
  const requests = request.mock.calls.filter(([, path]) => String(path) === 'autocomplete');
  expect(requests.map(([, , options]) => options?.query)).toEqual([{ search_term: 'mil' }]);
  expect(screen.getByText('5 results are available.')).toBeTruthy();

  // The list opens under a stationary pointer.
  fireEvent.mouseOver(options[0] as HTMLElement);
  // Three steps from -1 reach index 2, the recipes row. If the mouse event above had activated row
  // 0, the same keys would end on index 3, the content row.
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{ArrowDown}{Enter}');
  // The submission lasts at least 400 ms, so the disabled state can be seen although the mocked
  // `go` resolves at once.
  expect(field).toHaveProperty('disabled', true);
  await waitFor(() => expect(field).toHaveProperty('disabled', false));
  const found = { search_term: 'milk', search_is_autocomplete: true, category_id: null, page: null };
  expect(go).toHaveBeenCalledExactlyOnceWith('main.search.recipes', expect.objectContaining(found));
  // The context is appended to the source: `autocomplete` and `recipes` give
  // `autocomplete_recipes`.
  const event = { search_value: 'milk', search_source: 'autocomplete_recipes', search_redirect_data: null };
  expect(log).toHaveBeenCalledWith('search.search', expect.objectContaining(event));
});

test('a text without suggestions is not announced as a search without results', async () => {
  openShop('/shop', { shopper });
  await userEvent.type(await screen.findByRole('combobox', { name: 'What can we help you find?' }), 'frozen pizza');
  // Comes from `resultsVoiceOver`, which speaks only once the empty list belongs to the current
  // text. The popup stays closed and announces nothing.
  await screen.findByText('0 suggestions available');
});

test('text entered before the first page is shown is kept, and cleared by the next page change', async () => {
  const { sandbox, services } = openShop('/shop/categories/101', { shopper });
  // Holds back the first page, so that the text is entered before the router has a current state.
  sandbox.delay('GET /categories', 2000);
  const field = await screen.findByRole<HTMLInputElement>('combobox', { name: 'What can we help you find?' });
  fireEvent.change(field, { target: { value: 'mi' } });
  expect(services.router.globals.current.name).toBe('');
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.shop.category'));
  expect(field.value).toBe('mi');
  // This page is lazy-loaded.
  await services.router.stateService.go('main.faq');
  await waitFor(() => expect(field.value).toBe(''));
});

// Columns after the title: the reply, lite mode, the expected labels. Lite mode drops the pages
// and the context entries although both are available.
test.each([
  ['pages without terms', { redirects, product_autocompletes: [] }, false, ['Milk']],
  ['only terms in lite mode', { redirects, product_autocompletes }, true, ['milk', 'sour milk & honey']],
  ['nothing for an incomplete reply', { redirects }, false, []],
])('`findSuggestions` returns %s', async (_, reply, liteMode, labels) => {
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  sandbox.fail('GET /autocomplete', 200, 1, reply);
  const suggestions = await findSuggestions(services, 'mil', { liteMode });
  expect(suggestions.map(({ label }) => label)).toEqual(labels);
});

test('suggested pages open without a reload, in the same tab or in a new one', async () => {
  const { services } = openShop('/faq', { shopper });
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const push = vi.spyOn(services.getHistory(), 'push').mockReturnValue();
  const openSuggestion = (redirectUrl: string, redirectIsExternal = false) =>
    submitSearch(services, { label: 'Page', isRedirect: true, redirectUrl, redirectIsExternal });
  // An absolute URL on the shop's own host is reduced to path, query and hash for the history.
  await openSuggestion(`${window.location.origin}/shop/categories?tags=vegan#list`);
  expect(push).toHaveBeenLastCalledWith('/shop/categories?tags=vegan#list');
  await openSuggestion('/shop/flyer');
  expect(push).toHaveBeenLastCalledWith('/shop/flyer');
  // Same host, but not a page of the shop, so it is opened as an absolute URL in the same tab.
  await openSuggestion('/rewards');
  await openSuggestion('https://www.dunmore.example/rewards');
  // Has no counterpart in the expected calls, because `isSafeUrl` rejects it before anything is
  // opened.
  await openSuggestion('javascript:alert(1)');
  await openSuggestion('cards.example', true);
  expect(open.mock.calls.map(([url, target]) => [url, target])).toEqual([
    [`${window.location.origin}/rewards`, '_self'],
    ['https://www.dunmore.example/rewards', '_self'],
    ['http://cards.example', '_blank'],
  ]);
});
