/*
 * Opens the shop in a test DOM, moves between pages through links, the search field, the router
 * and the browser's Back, and checks where the focus lands and what the polite live regions say.
 * Each test first waits for the heading of its start page, so that later focus changes come from
 * its own navigation. Checks for a new focus poll, while those for an unchanged focus run directly
 * once the navigation is done.
 */
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { openShop } from '../testing';

/**
 * Looks up the live regions again on each try, so a region that is mounted or filled late is
 * found, too. One match is enough.
 */
const announcement = (text: RegExp) =>
  waitFor(() =>
    expect([...document.querySelectorAll('[aria-live="polite"]')].map(({ textContent }) => textContent)).toContainEqual(
      expect.stringMatching(text),
    ),
  );

test('a new page focuses its heading and announces title and item count', async () => {
  const { services } = openShop('/faq', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { level: 1, name: /FAQ/ });
  await userEvent.click(await screen.findByRole('link', { name: 'Weekly Ad' }));
  await waitFor(() => expect(document.activeElement?.outerHTML).toMatch(/^<h1.*Weekly Ad/));
  await announcement(/^Weekly Ad/);

  const search = document.getElementById('search-nav-input') as HTMLElement;
  // The second term is entered on the results page of the first, so this also covers a change from
  // results to results.
  for (const term of ['apple', 'milk']) {
    await userEvent.clear(search);
    await userEvent.type(search, `${term}{Enter}`);
    const results = await screen.findByRole('heading', { name: new RegExp(`results for "${term}"`) });
    await announcement(/, \d+ items$/);
    await waitFor(() => expect(document.activeElement).toBe(results));
  }

  // Filters and Back keep the focus.
  const link = screen.getAllByRole('link', { name: 'Weekly Ad' })[0] as HTMLElement;
  link.focus();
  await services.router.stateService.go('.', { tags: 'organic' });
  expect(document.activeElement).toBe(link);
  // `back()` returns before the router has reacted, hence the wait for `tags` to disappear before
  // the focus is compared.
  history.back();
  await waitFor(() => expect(services.router.globals.params.tags).toBeFalsy());
  expect(document.activeElement).toBe(link);
});

test('a heading that replaces the first one of a new page is focused', async () => {
  const { services } = openShop('/faq', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { level: 1, name: /FAQ/ });
  // This collection has an image, which is loaded with its products.
  await services.router.stateService.go('main.shop.collection', { collection_id: '2' });
  await waitFor(() => expect(document.querySelector('.featured-header h1')).toBe(document.activeElement));
});

test('on phones a new page focuses its heading, even if it was opened from the menu', async () => {
  const { services } = openShop('/privacy', { phone: true, shopper: { intent: 'pickup' } });
  const { mobileNavService, router } = services;
  await screen.findByRole('heading', { level: 1, name: 'Privacy Policy' });
  const openAndExpectFocus = async (page: string, heading: string) => {
    await router.stateService.go(page);
    // The menu restores the focus in the next task.
    await new Promise((resolve) => setTimeout(resolve));
    await waitFor(() => expect(document.activeElement?.textContent).toBe(heading));
  };
  await openAndExpectFocus('main.404', 'Page not found');
  act(() => mobileNavService.showSlideOutMenu());
  // The focus starts inside the open menu, so the heading has to win over what the menu restores.
  (await screen.findByRole('link', { name: 'Departments' })).focus();
  await openAndExpectFocus('main.403', 'No entry here');
});
