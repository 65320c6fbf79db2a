/*
 * Checks the width calculation on plain numbers, then the departments bar in a running shop. The
 * second test follows one page through its states: marked links, the opened and closed dropdown,
 * and a page outside the categories.
 */
import { act, fireEvent, screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import { openShop } from '../../../testing';
import { countFitting } from './useFittingItems';

// The first width is the menu's. In 300 pixels the three items fit without it. In 298 they exceed
// even the tolerated 299, so the menu counts too: 50 + 100 + 100 fits, another 100 doesn't, which
// leaves 2.
test.each([
  ['all items', 300, [50, 100, 100, 100], Number.POSITIVE_INFINITY],
  ['the items that fit next to the menu of all items', 298, [50, 100, 100, 100], 2],
  ['no item', 40, [50, 100], 0],
])('`countFitting` counts %s', (_, room, widths, count) => {
  expect(countFitting(room, widths)).toBe(count);
});

test('the departments bar shows configured links and featured departments, and marks the current page', async () => {
  const link = (text: string, href: string) => ({ text, href });
  const profile = {
    config: {
      categoriesMenuAdditionalLinks: {
        prependedLinks: [link('First', '/shop/categories/502')],
        appendedLinks: [link('Last', '/faq')],
      },
    },
  };
  const { services } = openShop('/shop/categories/502', { profile, shopper: { intent: 'pickup' } });
  const bar = await screen.findByRole('navigation', { name: 'Store Departments Navigation' });
  await within(bar).findByRole('link', { name: 'Dairy & Eggs' });
  await screen.findByRole('heading', { level: 1 });
  const current = () => [...bar.querySelectorAll('[aria-current="page"]')].map(({ textContent }) => textContent);
  // "First" is marked because its URL is that of the page, "Dairy & Eggs" because its department
  // is shown.
  expect(current()).toEqual(['First', 'Dairy & Eggs']);
  const links = within(bar).getAllByRole('link');
  expect([links[0]?.textContent, links.at(-1)?.textContent]).toEqual(['First', 'Last']);

  const featured = await within(bar).findByRole('button', { name: 'Featured' });
  fireEvent.click(featured);
  expect(featured.getAttribute('aria-expanded')).toBe('true');
  expect(
    within(bar)
      .getByRole('link', { name: /^In Season/ })
      .getAttribute('href'),
  ).toBe('/shop/featured/40');
  fireEvent.keyDown(document, { key: 'Escape' });
  // Escape must also return the focus to the toggle.
  expect([featured.getAttribute('aria-expanded'), document.activeElement]).toEqual(['false', featured]);

  // The flyer is outside the category states, so nothing may stay marked.
  await act(() => services.router.stateService.go('main.shop.flyer'));
  expect(current()).toEqual([]);
});
