import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../../../testing';

// Who has not chosen how to shop is asked first.
const shopper = { intent: 'pickup' } as const;

const linksOf = (menu: HTMLElement) =>
  within(menu)
    .getAllByRole('link')
    .map((link) => (link.getAttribute('aria-current') ? `(${link.textContent})` : link.textContent));

test('the menu at the side shows what stands below a page, or beside the last one', async () => {
  openShop('/shop/categories/101?tags=organic', { shopper });
  const menu = await screen.findByRole('navigation', { name: 'Filters' });
  expect(linksOf(menu).slice(0, 5)).toEqual([
    'Ways to Shop',
    'Departments',
    'Fruits & Vegetables',
    '(Fresh Fruit)',
    'Apples & Pears',
  ]);

  const citrus = within(menu).getByRole('link', { name: 'Citrus' });
  expect(citrus.id).toBe('catalog-nav-main-shop.category-10104');
  await userEvent.click(citrus);
  await waitFor(() => expect(document.title).toContain('Citrus'));
  const leafMenu = screen.getByRole('navigation', { name: 'Filters' });
  expect(linksOf(leafMenu).slice(3, 8)).toEqual([
    'Fresh Fruit',
    'Apples & Pears',
    'Bananas & Tropical',
    'Berries & Grapes',
    '(Citrus)',
  ]);
  // Chosen tags hold in the whole shop.
  expect(window.location.search).toBe('?tags=organic');
});

test.each([
  [{}, ['All', 'Apples & Pears', 'Bananas & Tropical', 'Berries & Grapes', '(CitrusCurrent)']],
  [{ internalRedirects: { 'main.shop.flyer': { sref: 'main.home' } } }, ['Apples & Pears']],
])('phones have a strip instead, with the way up in front: %o', async (config, expected) => {
  openShop('/shop/categories/10104', { phone: true, profile: { config }, shopper });
  const menu = await screen.findByRole('navigation', { name: 'Fresh Fruit' });
  expect(linksOf(menu).slice(0, expected.length)).toEqual(expected);
});
