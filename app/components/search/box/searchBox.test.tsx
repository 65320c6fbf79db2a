import { fireEvent, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';
import { findSuggestions } from './findSuggestions';
import { submitSearch } from './submitSearch';

const shopper = { intent: 'pickup' } as const;
const profile = { config: { enableRecipeSearch: true, dotComModule: { enableSearch: true } } };
const redirects = [{ redirect_name: 'Milk', redirect_category: 'Department', is_external_url: false, url: '/milk' }];
const product_autocompletes = ['<strong>mil</strong>k', 'sour <strong>mil</strong>k &amp; honey'];

test('three letters and a pause bring suggestions; one that is sought elsewhere leads there', async () => {
  const { sandbox, services } = openShop('/shop', { profile, shopper });
  const field = await screen.findByRole('combobox', { name: 'What can we help you find?' });
  sandbox.fail('GET /autocomplete', 200, 1, { redirects, product_autocompletes });
  const asked = vi.spyOn(services.http, 'request');
  const go = vi.spyOn(services.router.stateService, 'go').mockReturnValue(Promise.resolve() as never);
  const log = vi.spyOn(services.analytics, 'logSegmentEvent');
  await userEvent.type(field, 'mil');
  const options = await screen.findAllByRole('option');
  expect(options.map((option) => option.textContent)).toEqual([
    'MilkDepartment',
    'milk',
    'milkIn recipes',
    'milkIn content',
    'sour milk & honey',
  ]);
  const requests = asked.mock.calls.filter(([, path]) => String(path) === 'autocomplete');
  expect(requests.map(([, , options]) => options?.query)).toEqual([{ search_term: 'mil' }]);
  expect(screen.getByText('5 results are available.')).toBeTruthy();

  // The list has come up under a mouse that rests.
  fireEvent.mouseOver(options[0] as HTMLElement);
  await userEvent.keyboard('{ArrowDown}{ArrowDown}{ArrowDown}{Enter}');
  expect(field).toHaveProperty('disabled', true);
  await waitFor(() => expect(field).toHaveProperty('disabled', false));
  const found = { search_term: 'milk', search_is_autocomplete: true, category_id: null, page: null };
  expect(go).toHaveBeenCalledExactlyOnceWith('main.search.recipes', expect.objectContaining(found));
  const event = { search_value: 'milk', search_source: 'autocomplete_recipes', search_redirect_data: null };
  expect(log).toHaveBeenCalledWith('search.search', expect.objectContaining(event));
});

test('what is typed before the first page is there stays; with the next page it goes', async () => {
  const { sandbox, services } = openShop('/shop/categories/101', { shopper });
  sandbox.delay('GET /categories', 2000);
  const field = await screen.findByRole<HTMLInputElement>('combobox', { name: 'What can we help you find?' });
  fireEvent.change(field, { target: { value: 'mi' } });
  expect(services.router.globals.current.name).toBe('');
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.shop.category'));
  expect(field.value).toBe('mi');
  // Its code comes only now.
  await services.router.stateService.go('main.faq');
  await waitFor(() => expect(field.value).toBe(''));
});

test.each([
  ['pages alone', { redirects, product_autocompletes: [] }, false, ['Milk']],
  ['terms alone, for an order', { redirects, product_autocompletes }, true, ['milk', 'sour milk & honey']],
  ['nothing, for half a reply', { redirects }, false, []],
])('suggests %s', async (_, reply, liteMode, labels) => {
  const { sandbox, services } = openShop('/faq', { profile, shopper });
  sandbox.fail('GET /autocomplete', 200, 1, reply);
  const suggestions = await findSuggestions(services, 'mil', { liteMode });
  expect(suggestions.map(({ label }) => label)).toEqual(labels);
});

test('suggested pages open in place, in this window or beside it', async () => {
  const { services } = openShop('/faq', { shopper });
  const open = vi.spyOn(window, 'open').mockReturnValue(null);
  const push = vi.spyOn(services.getHistory(), 'push').mockReturnValue();
  const follow = (redirectUrl: string, redirectIsExternal = false) =>
    submitSearch(services, { label: 'Page', isRedirect: true, redirectUrl, redirectIsExternal });
  await follow(`${window.location.origin}/shop/categories?tags=vegan#list`);
  expect(push).toHaveBeenCalledExactlyOnceWith('/shop/categories?tags=vegan#list');
  await follow('/rewards');
  await follow('https://www.dunmore.example/rewards');
  await follow('javascript:alert(1)');
  await follow('cards.example', true);
  expect(open.mock.calls.map(([url, target]) => [url, target])).toEqual([
    ['/rewards', '_self'],
    ['https://www.dunmore.example/rewards', '_self'],
    ['http://cards.example', '_blank'],
  ]);
});
