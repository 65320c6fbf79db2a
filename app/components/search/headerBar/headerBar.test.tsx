/*
 * Types into the search field of a shop opened on a given path, then checks the suggestions, the
 * requests and the page that opens. Spies on `services.http` and `services.analytics` record what
 * the shop requests and logs. The sandbox gets its `/autocomplete` reply before the typing starts,
 * because typing is what triggers the request. The tests share the fixtures below and differ in
 * configuration and in when Enter is pressed.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { Profile } from '../../../../sandbox/profiles';
import { openShop } from '../../../testing';

const shopper = { intent: 'pickup' } as const;
/**
 * `enableRecipeSearch` adds the "In Recipes" row for the first term, so a page and three terms
 * make five rows.
 */
const profile: Profile = { config: { react: { enableHeader: true }, enableRecipeSearch: true } };
const page = { redirect_name: 'Milk', redirect_category: 'Department', is_external_url: false, url: '/shop/flyer' };
/**
 * The second term has both markup and an entity, so it shows that `sour milk & honey` is displayed
 * and searched as plain text.
 */
const product_autocompletes = ['<strong>mil</strong>k', 'sour <strong>mil</strong>k &amp; honey', 'mild'];

const list = () => document.getElementById('search-results');
const selected = () => screen.queryByRole('option', { selected: true })?.textContent;

test('fetches suggestions after three characters and a pause; a suggested term opens the product results', async () => {
  const { sandbox, services } = openShop('/search/recipes', { profile, shopper });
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
  // The spy records other requests too, hence the filter. A single entry with the whole word shows
  // that the prefix `mil`, already three characters long, sent no request while typing went on.
  const requests = request.mock.calls.filter(([, path]) => String(path) === 'autocomplete');
  expect(requests.map(([, , options]) => options?.query)).toEqual([{ search_term: 'milk' }]);

  // Leaves `mi`, which is below three characters: the rows for `milk` stay open and can still be
  // chosen.
  await userEvent.type(field, '{Backspace}{Backspace}');
  expect(screen.getAllByRole('option')).toHaveLength(5);
  // Arrow keys wrap around.
  await userEvent.keyboard('{ArrowUp}');
  expect(selected()).toBe('mild');
  await userEvent.keyboard('{ArrowDown}');
  expect(selected()).toBe('MilkDepartment');
  // From the first row, one step up wraps to `mild` and the next reaches `sour milk & honey`,
  // which Enter submits.
  await userEvent.keyboard('{ArrowUp}{ArrowUp}{Enter}');
  const { getHistory } = services;
  await waitFor(() => expect(getHistory().location.pathname).toBe('/search'));
  // The shop was opened on the recipe results, but the chosen term has the `product` context,
  // which wins over the current path.
  expect(services.router.globals.params).toMatchObject({
    search_term: 'sour milk & honey',
    search_is_autocomplete: 'true',
  });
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
  // Waits until the recorded requests have settled, so that the list had its chance to open.
  // Rejections are swallowed because they don't matter here.
  await Promise.all(request.mock.results.map(({ value }) => value.catch(() => {})));
  expect(list()).toBeNull();
});

test('Enter opens the first suggested page only if the suggestions belong to the current text', async () => {
  const config = { ...profile.config, searchNavEnableFirstRedirectOnEnter: true };
  const { sandbox, services } = openShop('/faq', { profile: { config }, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  sandbox.fail('GET /autocomplete', 200, 2, { redirects: [page], product_autocompletes });
  const { analytics, getHistory } = services;
  const log = vi.spyOn(analytics, 'logSegmentEvent');
  // The first round submits while the text is still `milk`. The second shortens it to `mi` with
  // the rows for `milk` still loaded, so Enter has to search for the typed text instead of opening
  // the page.
  for (const [next, opened] of [
    ['{Enter}', '/shop/flyer'],
    ['{Backspace}{Backspace}{Enter}', '/search?search_term=mi&search_is_autocomplete=false'],
  ] as const) {
    // The field keeps its text between rounds, and typing would append to it.
    await userEvent.clear(field);
    await userEvent.type(field, 'milk');
    await screen.findAllByRole('option');
    await userEvent.type(field, next);
    await waitFor(() => expect(getHistory().location.url).toBe(opened));
  }
  const event = { isAutocomplete: true, search_source: 'navigation', search_value: '/shop/flyer' };
  expect(log).toHaveBeenCalledWith('search.search', expect.objectContaining(event));
});
