/*
 * Searches with the keyboard alone, from focusing the field to opening the results, and then
 * leaves them again. Requests are recorded from before the first navigation, so the final count
 * covers all typing and selecting. Phone and desktop differ in how the field gets the focus and in
 * how the results are left.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

journey(
  'a suggestion can be selected by keyboard, and leaving the results clears the search field',
  async (context) => {
    const { page, open, isPhone } = context;
    const searchTerms: (string | null)[] = [];
    page.on('request', (request) => {
      const { pathname, searchParams } = new URL(request.url());
      if (pathname.endsWith('/autocomplete')) searchTerms.push(searchParams.get('search_term'));
    });
    await open('/shop/categories', { intent: 'pickup' });
    const field = page.getByPlaceholder('What can we help you find?');
    await page.getByRole('heading', { level: 1 }).waitFor();
    // The page grows while images load.
    const scroll = () =>
      page.evaluate(() => {
        window.scrollTo(0, 150);
        return window.scrollY;
      });
    // Scrolling is repeated until it reaches 150, as a page that is still too short stops earlier.
    await expectEventually(scroll, 150);
    if (isPhone) await page.getByRole('button', { name: 'Search', exact: true }).press('Enter');
    else await field.focus();
    await page.keyboard.type('mil');
    const milk = page.getByRole('option', { name: 'milk', exact: true });
    await milk.waitFor();
    assert.equal(await page.evaluate(() => window.scrollY), 150);
    while ((await milk.getAttribute('aria-selected')) !== 'true') await field.press('ArrowDown');
    await field.press('Enter');
    await page.getByRole('heading', { name: 'results for "milk"' }).waitFor();
    // Neither the single letters nor the selected suggestion “milk” caused a further request.
    assert.deepEqual(searchTerms, ['mil']);
    await page.waitForURL(/\/search\?search_term=milk&/);
    await expectEventually(() => field.inputValue(), 'milk');

    if (isPhone) await page.goBack();
    else await page.getByRole('link', { name: 'Dairy & Eggs', exact: true }).first().click();
    await page.waitForFunction(() => !(document.querySelector('#search-nav-input') as HTMLInputElement).value);
  },
  { alsoIn: 'newerLooks' },
);
