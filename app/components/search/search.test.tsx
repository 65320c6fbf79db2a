/*
 * Tests the search from the heading texts to complete pages. Some tests call a function or service
 * directly, others render the suggestions alone, and the rest open the shop at a URL and act as a
 * shopper would. Configuration passed to `openShop` selects the variant of the search under test.
 */
import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../shared/records/product';
import { ServicesContext } from '../../shell/services';
import { createServices } from '../../shell/start';
import { openShop } from '../../testing';
import { submitSearch } from './box/submitSearch';
import { TypeaheadPopup } from './box/TypeaheadPopup';
import { hasStrategy, type SearchReply, searchHeading } from './results/searchTexts';
import { SearchService } from './service/searchService';

const shopper = { intent: 'pickup' } as const;

/**
 * The items can stay empty, because the heading depends on `item_count` and the flags only.
 */
const reply = (more: Partial<SearchReply> = {}): SearchReply => ({ items: [], item_count: 12, ...more });
const corrected = (typed: string, meant: string) =>
  reply({
    initial_search_term: typed,
    primary_search_term: meant,
    recall_strategies_applied: ['SPELL_CORRECTION'],
  });

// Each row has the expected heading, the changes to the default input, and whether the term counts
// as corrected. "mlik" and "milk" differ, so the heading shows "milk". "Berry" and "berries" are
// forms of one word, as `y` becomes `ies`, so the typed term stays. An `item_count` of 0 falls
// back to the 2 placements.
test.each<[string, Partial<Parameters<typeof searchHeading>[1]>, boolean?]>([
  ['Searching for milk', { reply: undefined }],
  ['12 results for "milk"', {}],
  ['1 result for "milk"', { reply: reply({ item_count: 1 }) }],
  ['12 results for "milk"', { placementCount: 2 }],
  ['2 results for "milk"', { reply: reply({ item_count: 0 }), placementCount: 2 }],
  ['Results for "milk"', { hasSecondaryResults: true }],
  ['No results found for "milk"', { hasPrimaryResults: false }],
  ['12 results for "milk and "Organic" in Dairy"', { suffix: 'and "Organic" in Dairy' }],
  ['12 results for "milk",', { hasTail: true }],
  ['12 results for "milk"', { term: 'mlik', reply: corrected('mlik', 'milk') }, true],
  ['12 results for "Berry"', { term: 'Berry', reply: corrected('Berry', 'berries') }, false],
])('`searchHeading` returns %s', async (text, given, isCorrected = false) => {
  const { lang } = createServices();
  const heading = {
    term: 'milk',
    reply: reply(),
    placementCount: 0,
    hasPrimaryResults: true,
    hasSecondaryResults: false,
  };
  // `given` is spread last to override the defaults. This lets `reply: undefined` remove the
  // default reply and produce the "Searching for" text.
  expect(searchHeading({ lang }, { ...heading, hasTail: false, ...given })).toBe(text);
  expect(hasStrategy(given.reply, 'SPELL_CORRECTION')).toBe(isCorrected);
});

test('a search keeps its id, which can come from the web site’s cookie', () => {
  // biome-ignore lint/suspicious/noDocumentCookie: like the retailer's web site
  document.cookie = 'dotcomSearchId=site-7; path=/';
  const { get, searchSession } = createServices();
  const searchService = get(SearchService);
  // The elements are evaluated in order, so the cookie is read after `getSnrid` and has to be gone
  // by then. The id lives on in the session.
  expect([searchService.getSnrid(), searchSession.snrid, document.cookie]).toEqual(['site-7', 'site-7', '']);
  const id = searchSession.startNewSession();
  // The new id has the form of a UUID: groups of 8, 4, 4, 4 and 12 hexadecimal digits.
  expect(id).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  // The service has to follow the session and not hold on to the id from the cookie.
  expect(searchService.getSnrid()).toBe(id);
});

test('a disabled search type shows "Page not found" and has no tab', async () => {
  const { services } = openShop('/search/recipes?search_term=soup', { shopper });
  await screen.findByRole('heading', { name: 'Page not found' });
  // The redirect leaves the requested URL in place.
  expect(window.location.pathname).toBe('/search/recipes');
  const { config } = services;
  const searchService = services.get(SearchService);
  // Asks the service anew at each call, so the changed settings below show up without a restart.
  const labels = () => searchService.getTypes().map(({ label }) => label);
  expect(labels()).toEqual(['Products']);
  config.enableRecipeSearch = true;
  // Replaces the module's settings with a copy, so the original object stays as it was.
  config.dotComModule = { ...config.dotComModule, enableSearch: true };
  expect(labels()).toEqual(['Products', 'Recipes', 'Content']);
});

test('without facets, results can be filtered by department and brand', async () => {
  openShop('/search?search_term=milk', { shopper, profile: { config: { enableFacetedSearchFilters: false } } });
  const menu = await screen.findByRole('navigation', { name: 'Filters' });
  // The pattern accepts any number of results, so the test does not depend on the size of the
  // department.
  await userEvent.click(await within(menu).findByRole('button', { name: /^Dairy & Eggs \(\d+\)/ }));
  await screen.findByRole('heading', { name: /results for "milk in Dairy & Eggs"$/ });
  await userEvent.selectOptions(await screen.findByRole('combobox', { name: 'Choose brand' }), 'Dunmore');
  // The brand joins the department chosen before. In the heading, the brand comes first.
  await screen.findByRole('heading', { name: /results for "milk and "Dunmore" in Dairy & Eggs"$/ });
  // Choosing a filter leads to the first page, as an old page number may not exist in the shorter
  // list.
  expect(window.location.search).toContain('page=1');
});

test('search filters can be combined, stay checked, and are cleared by the next search', async () => {
  const { sandbox, services } = openShop('/search?search_term=milk&allow_autocorrect=false', { shopper });
  // Holds back the categories, so the menu has to cope with a late reply.
  sandbox.delay('GET /categories', 1500);
  const menu = await screen.findByRole('navigation', { name: 'Filters' });
  await within(menu).findByRole('button', { name: /^Dairy & Eggs \(/ });
  // Looks up the element at each call, so the test also finds a checkbox that was replaced by a
  // new render.
  const getCheckbox = (tag: string) => document.querySelector<HTMLInputElement>(`#facet-side-filter-checkbox-${tag}`);
  // The first round checks `gluten_free` alone. The second adds `vegetarian` and makes sure that
  // `gluten_free` is still checked.
  for (const tag of ['gluten_free', 'vegetarian']) {
    await waitFor(() => expect(getCheckbox(tag)?.checked).toBe(false));
    await userEvent.click(getCheckbox(tag) as HTMLInputElement);
    await waitFor(() => expect([getCheckbox('gluten_free')?.checked, getCheckbox(tag)?.checked]).toEqual([true, true]));
  }
  expect(services.router.globals.params.tags).toEqual(['gluten_free', 'vegetarian']);
  await submitSearch(services, { label: 'chese' });
  // The exact comparison shows that both the tags and `allow_autocorrect` are gone, so a new
  // search starts without the old restrictions.
  expect(window.location.search).toBe('?search_term=chese');
});

test('Trellisco’s search separates related results', async () => {
  openShop('/search?search_term=milk', { shopper, profile: { config: { enableTLSearch: true } } });
  // Spies on the prototype, because the shop creates its own instance of the service.
  const isPrimary = vi.spyOn(SearchService.prototype, 'isPrimaryResult');
  // Makes the split predictable: products with "Whole" in their name are primary, all others are
  // related.
  isPrimary.mockImplementation(({ name }: StoreProduct) => name.includes('Whole'));
  // With related results, the heading leaves out the number, so its first letter becomes a
  // capital.
  await screen.findByRole('heading', { name: 'Results for "milk"' });
  screen.getByRole('heading', { name: 'Explore related results' });
  // It supports fewer filters.
  expect(screen.queryByRole('checkbox', { name: 'Low Fat' })).toBeNull();
});

test('the search button focuses an empty field', async () => {
  openShop('/faq', { shopper });
  await userEvent.click(await screen.findByRole('button', { name: 'Search' }));
  // Focus is checked by id, as the field itself has to be active and not the button.
  expect(document.activeElement?.id).toBe('search-nav-input');
});

test('suggestions highlight the search text, show their category, and are announced', async () => {
  const select = vi.fn();
  const labels = ['Dairy & Eggs', 'milk', 'milk', 'Almond Milk'];
  // Belongs to `labels` by index. The two "milk" rows differ only in their context, which must
  // show in the text of the third row.
  const models = [
    { isRedirect: true, isLastRedirect: true, redirectCategory: 'Department' },
    {},
    { context: 'recipes' },
    {},
  ];
  // The models contain just the properties this test needs, hence the cast.
  const matches = labels.map((label, id) => ({ id: `row-${id}`, label, model: { label, ...models[id] } as never }));
  render(
    <ServicesContext value={createServices()}>
      <TypeaheadPopup matches={matches} isOpen activeIndex={1} query="mil" select={select} selectActive={() => {}} />
    </ServicesContext>,
  );
  screen.getByText('4 results are available.');
  const rows = screen.getAllByRole('option');
  expect(rows.map(({ title, textContent }) => [title, textContent])).toEqual([
    ['Dairy & Eggs - Department', 'Dairy & EggsDepartment'],
    ['milk', 'milk'],
    ['milk', 'milkIn recipes'],
    ['Almond Milk', 'Almond Milk'],
  ]);
  // The first label does not contain "mil", so nothing is highlighted. In "Almond Milk" the match
  // ignores case but keeps the capital of the label.
  expect(rows.map((row) => row.querySelector('strong')?.textContent)).toEqual([undefined, 'mil', 'mil', 'Mil']);
  // `activeIndex` counts from 0, so 1 selects the second row.
  expect(screen.getByRole('option', { selected: true }).id).toBe('row-1');
  await userEvent.click(rows[3] as HTMLElement);
  // The callback gets the index of the row, not its id or label.
  expect(select).toHaveBeenCalledWith(3);
});
