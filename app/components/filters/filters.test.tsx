/*
 * Starts a shop with `openShop` for each case and drives the filters mostly as a shopper would, by
 * role and accessible name. The results are read from the URL, the buttons that remove filters,
 * the checkboxes and the focused element. These change some time after a click, so most checks
 * wait for them. Two cases also call code directly: one sends competing facet requests, the other
 * awaits the filter dialog's result.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../testing';
import { openFilterDialog } from './classic/openFilterDialog';
import type { FacetGroup } from './faceted/facetedSearchService';
import { FacetedSearchService } from './faceted/facetedSearchService';
import { sortOptionsFor } from './filterOptions';

const shopper = { intent: 'pickup' } as const;
const CATEGORY = '/shop/categories/101';
/**
 * Decoded, so that the expected URLs can be written with plain spaces and `&`.
 */
const getUrl = () => decodeURIComponent(window.location.pathname + window.location.search);
/**
 * Cuts the fixed words off each label: "Remove Organic Filter" gives "Organic". `queryAllByRole`
 * returns an empty list if there are no such buttons, where `getAllByRole` would throw.
 */
const crumbs = () =>
  screen
    .queryAllByRole('button', { name: /^Remove .* Filter$/ })
    .map((button) => button.getAttribute('aria-label')?.slice('Remove '.length, -' Filter'.length));

test('facets are sorted by priority; a late response for another list is ignored', async () => {
  const { sandbox, services } = openShop(CATEGORY, { shopper });
  await screen.findByRole('heading', { name: 'Fresh Fruit' });
  const facetedSearchService = services.get(FacetedSearchService);
  const group = (title: string, group_priority?: number): FacetGroup => ({
    group_display_name: title,
    group_priority,
    items: [{ name: title.toLowerCase(), display_name: `All ${title}`, item_count: 1 }],
  });
  // The priorities are out of order on purpose. One is absent and one is 0, to show that neither
  // group gets into the side filters.
  const items = [group('Diet', 2), group('Categories'), group('Brands', 1), group('Other', 0)];
  const route = 'GET /store_products/facets';
  // The first request arrives last.
  sandbox.delay(route, 20);
  // The replies are used in the order of arrival: the second request takes this one with the
  // groups, and the delayed first request takes the empty one.
  sandbox.respondWith(route, () => Response.json({ items, default: false }));
  sandbox.respondWith(route, () => Response.json({ items: [], default: true }));
  const outdated = facetedSearchService.getAllFacets({ category_id: '1' });
  await facetedSearchService.getAllFacets({ category_id: '2' });
  // Without this wait, the checks could run before the late reply arrives and would prove nothing
  // about it.
  await outdated;
  const { brands, categories, sideFilters } = facetedSearchService.categorizedFacetsObject;
  // Brands (1) comes before Diet (2), although Diet came first in the reply. Categories is only
  // found under its own key.
  expect([brands, categories, sideFilters]).toEqual([items[2], items[1], [items[2], items[0]]]);
  expect(facetedSearchService.hideFacets).toBe(false);
  // One id for each step of `getName`: "diet" is named by the facets, "organic" by the configured
  // tags, and "new" is known to neither, so its name is made from the id.
  expect(['diet', 'organic', 'new'].map((id) => services.tagsService.getName(id))).toEqual([
    'All Diet',
    'Organic',
    'New',
  ]);
});

test('active filters keep the order in which they were added; each button removes only its own filter', async () => {
  openShop(`${CATEGORY}?tags=gluten_free`, { shopper });
  await userEvent.click(await screen.findByRole('checkbox', { name: /^Dunmore Organics/ }));
  // The brand is added after the tag from the URL. Waiting here lets the first change finish
  // before the next click.
  await waitFor(() => expect(crumbs()).toEqual(['Gluten Free', 'Dunmore Organics']));
  await userEvent.click(screen.getByRole('checkbox', { name: 'Organic' }));
  await waitFor(() => expect(crumbs()).toEqual(['Gluten Free', 'Dunmore Organics', 'Organic']));
  // Each tag has its group. The group of a tag from the URL is taken from the facets.
  expect(getUrl()).toBe(
    `${CATEGORY}?tags=gluten_free&tags=organic&brand_name=Dunmore Organics&group_display_name=Dietary Preferences&group_display_name=organic`,
  );
  // The group `Dietary Preferences` has to leave the URL together with its tag, while the other
  // tag, its group and the brand stay.
  await userEvent.click(screen.getByRole('button', { name: 'Remove Gluten Free Filter' }));
  await waitFor(() =>
    expect(getUrl()).toBe(`${CATEGORY}?tags=organic&brand_name=Dunmore Organics&group_display_name=organic`),
  );
  // The page can have several buttons with this name, for which `getByRole` would throw.
  await userEvent.click(screen.getAllByRole('button', { name: 'Reset' })[0] as HTMLElement);
  await waitFor(() => expect(getUrl()).toBe(CATEGORY));
  expect(crumbs()).toEqual([]);
  // `closest` also matches the bar itself, so the focus may be on the bar or on anything inside
  // it.
  await waitFor(() => expect(document.activeElement?.closest('#filters-bar')).toBeTruthy());
});

test.each([
  [`${CATEGORY}?tags=organic`, 'Reset'],
  ['/search?search_term=milk', /^Dairy & Eggs/],
])('in the side menu of %s, the button "%s" moves the focus to the filter bar', async (url, name) => {
  openShop(url, { shopper });
  const [menu] = await screen.findAllByRole('navigation', { name: 'Filters' });
  await userEvent.click(await within(menu as HTMLElement).findByRole('button', { name }));
  // The focus is only checked after the URL has changed, so it is the focus that follows the
  // filter change.
  await waitFor(() => expect(getUrl()).not.toBe(url));
  await waitFor(() => expect(document.activeElement?.closest('#filters-bar')).toBeTruthy());
});

test('a selected filter is focused in the filtered list, but not in later lists', async () => {
  const { services } = openShop(CATEGORY, { shopper });
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Organic' }));
  await waitFor(() => expect(getUrl()).toContain('organic'));
  // The checkbox is recognized by its id, not by the element clicked above, which may have been
  // replaced with the list.
  await waitFor(() => expect(document.activeElement?.id).toBe('tag-organic'));
  // Goes to another category without a click, so nothing but a remembered filter could bring the
  // focus back to the checkbox.
  await services.router.stateService.go('main.shop.category', { category_id: '102' });
  await screen.findByRole('heading', { name: 'Fresh Vegetables' });
  expect(document.activeElement?.id).not.toBe('tag-organic');
});

test('a filter that requires a login is deselected if a guest declines; the URL stays the same', async () => {
  const { services } = openShop(`${CATEGORY}?page=2`, { shopper });
  // Stands for a guest who closes the login: `open` rejects, which `logInForTags` treats as a
  // refusal.
  vi.spyOn(services.registrationService, 'open').mockRejectedValue(undefined);
  const purchased = await screen.findByRole<HTMLInputElement>('checkbox', { name: 'Purchased' });
  await userEvent.click(purchased);
  await waitFor(() => expect(purchased.checked).toBe(false));
  // Starting on page 2 also reveals a navigation that merely resets the page.
  expect(getUrl()).toBe(`${CATEGORY}?page=2`);
});

test('a long group of facets can be expanded and collapsed', async () => {
  openShop('/search?search_term=milk', { shopper });
  const brands = await screen.findByRole('group', { name: 'Brands' });
  // Queries again at each call, because the number of checkboxes changes with each click.
  const count = () => within(brands).getAllByRole('checkbox').length;
  expect(count()).toBe(4);
  // The number in the label counts all brands, including the four already shown.
  await userEvent.click(within(brands).getByRole('button', { name: 'See All (5)' }));
  expect(count()).toBe(5);
  await userEvent.click(within(brands).getByRole('button', { name: 'Minimize' }));
  expect(count()).toBe(4);
});

test('`openFilterDialog` resolves to the selected filters; a reset restores the defaults of the page', async () => {
  const { services } = openShop('/shop/flyer', { shopper, phone: true });
  // Waits until the start page is reached, so that the dialog isn't opened in the middle of a
  // navigation.
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.shop.flyer'));
  const { tagsService } = services;
  // `sort` and `defaultSort` differ, so the result shows whether the selection was kept or reset.
  const options = {
    content: 'Products',
    sortOptions: sortOptionsFor(services, 'search'),
    showSort: true,
    tagOptions: tagsService.filterBarTags,
    brandOptions: [{ name: 'Acme', value: 'Acme' }],
    sort: 'alpha',
    tags: ['vegan'],
    brand: 'Acme',
    defaultSort: 'rank',
  } as const;

  // Not awaited yet: the promise settles only after "Apply Filters" is clicked below, so waiting
  // here would block the test.
  const chosen = openFilterDialog(services, options);
  const filters = await screen.findByRole('dialog', { name: 'Filters' });
  await userEvent.click(await within(filters).findByRole('checkbox', { name: 'Organic' }));
  expect(within(filters).getAllByRole('radio', { name: /^(By|Price)/ })).toHaveLength(6);
  await userEvent.click(within(filters).getByRole('button', { name: 'Apply Filters' }));
  // The new tag is appended to the preselected one. The brand goes in as `brand` and comes out as
  // `brand_name`, the URL parameter that `openFilters` passes on.
  expect(await chosen).toMatchObject({ sort: 'alpha', tags: ['vegan', 'organic'], brand_name: 'Acme' });

  const reset = openFilterDialog(services, options);
  await userEvent.click(await screen.findByRole('button', { name: 'Reset' }));
  await userEvent.click(screen.getByRole('button', { name: 'Apply Filters' }));
  // Reset empties the tags and brand but takes the sort order from `defaultSort`: "alpha" becomes
  // "rank".
  expect(await reset).toMatchObject({ sort: 'rank', tags: [], brand_name: null });
});
