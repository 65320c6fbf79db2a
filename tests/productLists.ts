/*
 * Checks paging, filtering, sorting and searching of product lists by comparing what the shopper
 * sees with the URL and the requests sent. Where a request matters, waiting for it starts before
 * the click that causes it and is awaited afterwards. Several steps also check where the focus
 * lands, since the controls used may be replaced when the list changes. Phones and desktops reach
 * the same results through different controls.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

const products = (page: Page) => page.locator('.cells li');

/** Waits for a product list request with these query parameters. */
const listRequest = (page: Page, expected: Record<string, string>) =>
  page.waitForRequest((request) => {
    // Parameters that are not expected are ignored, but a missing one gives `null` and doesn't
    // match.
    const { pathname, searchParams } = new URL(request.url());
    return (
      pathname.endsWith('/store_products') &&
      Object.entries(expected).every(([name, value]) => searchParams.get(name) === value)
    );
  });

const waitForFocus = (page: Page, id: string) =>
  page.waitForFunction((expected) => document.activeElement?.id === expected, id);

journey(
  'a long list has 60 products per page, and each page has its own URL, is announced and gets the focus',
  async ({ page, open, getPath, isPhone }) => {
    await open('/shop/categories?tags=vegan', shopper);
    await products(page).first().waitFor();
    // Page 2 starts after the first 60 products, so its offset is (2 - 1) × 60 = 60. The promise
    // is created before the click, or a fast request could be missed.
    const request = listRequest(page, { offset: '60', limit: '60', tags: 'vegan' });
    // Without `exact`, “2” would also match names such as “12”.
    await page.getByRole('button', { name: isPhone ? 'Next' : '2', exact: true }).click();
    await request;
    await expectEventually(getPath, '/shop/categories?tags=vegan&page=2');
    // `nth` counts from 0, so 59 is the 60th product. Being in the DOM is enough, visible or not.
    await products(page).nth(59).waitFor({ state: 'attached' });
    await page.getByText(/items, Page 2$/).waitFor({ state: 'attached' });
    await expectEventually(() => page.locator('.cells:focus').count(), 1);
  },
);

journey(
  'filters of the top bar and the sidebar are combined and can be removed one by one',
  async ({ page, open, getPath }) => {
    await open('/shop/categories/101?page=2', shopper);
    await page.getByRole('checkbox', { name: 'Organic', exact: true }).click();
    await waitForFocus(page, 'tag-organic');
    // The journey began on page 2, but the filter drops `page`, so the shorter list starts at its
    // beginning.
    await expectEventually(getPath, '/shop/categories/101?tags=organic&group_display_name=organic');

    await page.getByRole('checkbox', { name: /^Dunmore Organics/ }).click();
    await waitForFocus(page, 'facet-side-filter-checkbox-Dunmore-Organics');
    const crumbs = page.getByRole('list', { name: 'Filters' }).getByRole('button', { name: /^Remove/ });
    await expectEventually(() => crumbs.count(), 2);

    // The first entry is the “organic” tag. Once it is gone, the focus goes to the entry now at
    // index 0, which is the brand.
    await crumbs.first().click();
    await waitForFocus(page, 'tag-crumb-0');
    await expectEventually(getPath, '/shop/categories/101?brand_name=Dunmore%20Organics');
    // The locator has no `first()`, so reading the attribute needs exactly one entry to be left.
    await expectEventually(() => crumbs.getAttribute('aria-label'), 'Remove Dunmore Organics Filter');
  },
  { only: 'desktop' },
);

journey(
  'applying filters in the dialog returns to the first page',
  async ({ page, open }) => {
    await open('/shop/categories/101?page=3', shopper);
    await page.getByRole('button', { name: 'Filter', exact: true }).click();
    const filters = page.getByRole('dialog', { name: 'Filters' });
    await filters.getByRole('checkbox', { name: 'Vegan', exact: true }).check();
    await filters.getByRole('radio', { name: 'Price (Low to High)' }).check();
    // Page 3 was open, so offset 0 shows the return to the first page.
    const request = listRequest(page, { offset: '0', tags: 'vegan', sort: 'price_low' });
    await filters.getByRole('button', { name: 'Apply Filters' }).click();
    await request;
    await filters.waitFor({ state: 'detached' });
    await products(page).first().waitFor();
    await page.waitForURL(/\/shop\/categories\/101\?tags=vegan&sort=price_low/);
  },
  { only: 'phone' },
);

journey(
  'the results of a suggestion can be sorted, and a typo is corrected',
  async ({ page, open, isPhone }) => {
    await open('/shop', shopper);
    await page.getByPlaceholder('What can we help you find?').fill('mil');
    await page.getByRole('option', { name: 'milk', exact: true }).click();
    await page.getByRole('heading', { level: 1, name: /^\d+ results for "milk"$/ }).waitFor();
    // Shared by both branches below, so it has to be created before either of them sorts.
    const request = listRequest(page, { sort: 'price_low', search_term: 'milk' });
    if (isPhone) {
      await page.getByRole('button', { name: 'Open modal for - filter' }).click();
      await page.getByRole('radio', { name: 'Price (Low to High)' }).check();
      await page.getByRole('button', { name: 'Apply Filters' }).click();
    } else {
      await page.getByRole('button', { name: 'See All (5)' }).click();
      // The button reveals more filters, and the focus must move to one of them.
      await waitForFocus(page, 'facet-side-filter-checkbox-Dunmore-Organics');
      await page.getByRole('combobox', { name: /^Sort/ }).selectOption('price_low');
    }
    await request;
    await products(page).first().waitFor();

    await open('/search?search_term=mlik');
    // The heading names the corrected word, although the URL still has “mlik”.
    await page.getByRole('heading', { level: 1, name: /results for "milk"$/ }).waitFor();
  },
  { alsoIn: 'newerLooks' },
);

journey('a search term with markup is shown as text', async ({ page, open, getPath }) => {
  const term = '<img src="qqzz" onerror="qqzz()">';
  const heading = page.getByRole('heading', { name: `No results found for "${term}"` });
  // Quotes, spaces and “=” in the term would break the query, so it is encoded. The tag is there
  // to make the link for removing filters appear.
  await open(`/search?search_term=${encodeURIComponent(term)}&tags=organic`, shopper);
  await heading.waitFor();
  await page.getByRole('link', { name: 'Try Without Filters' }).click();
  await page.getByRole('link', { name: 'Try Without Filters' }).waitFor({ state: 'detached' });
  await heading.waitFor();
  await expectEventually(getPath, `/search?search_term=${encodeURIComponent(term)}`);
  // If the term were inserted as markup, an element with this attribute would exist. As text, it
  // leaves none.
  assert.equal(await page.getByRole('main').locator('[onerror]').count(), 0);
});
