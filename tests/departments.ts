/*
 * Follows a shopper through the department pages, the login for purchased products and the choice
 * of a weekly ad. Each step waits for a title, heading or element of the new page before the next
 * action, because navigation happens asynchronously and a later step would otherwise act on the
 * previous page.
 */
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

journey(
  'departments lead to a subcategory, and “Back” returns step by step',
  async ({ page, open, getPath, isPhone }) => {
    // The name is passed as an argument because the callback runs in the browser and can't see
    // variables of the test.
    const waitForTitle = (name: string) => page.waitForFunction((title) => document.title.startsWith(title), name);
    await open('/shop', shopper);
    await waitForTitle('Ways to Shop');
    await page.getByRole('link', { name: 'Departments', exact: true }).first().click();
    await waitForTitle('Departments');
    await page.getByRole('main').getByRole('link', { name: 'Dairy & Eggs' }).last().click();
    await waitForTitle('Dairy & Eggs');
    await page.getByRole('main').getByRole('link', { name: 'Cheese', exact: true }).last().click();
    await waitForTitle('Cheese');
    const menu = page.getByRole('navigation', { name: isPhone ? 'Cheese' : 'Filters' });
    await menu.getByRole('link', { name: 'Everyday Cheese' }).click();
    await waitForTitle('Everyday Cheese');
    // The menu contains the sibling categories.
    await expectEventually(
      () => menu.getByRole('link', { name: 'Everyday Cheese' }).getAttribute('aria-current'),
      'page',
    );
    await menu.getByRole('link', { name: 'Fine Cheese' }).click();
    await waitForTitle('Fine Cheese');
    const categoryUrl = getPath();
    await page.goBack();
    await waitForTitle('Everyday Cheese');
    // The path taken from the menu must also work when it is opened directly, not just by
    // following links.
    await open(categoryUrl);
    await waitForTitle('Fine Cheese');
  },
);

journey(
  'previously purchased products require a login, and “Back” leaves the login page',
  async ({ page, open, getPath }) => {
    const emma = page.getByRole('link', { name: /Emma Carter/ });
    await open('/shop', shopper);
    await page.getByRole('link', { name: /Previously Purchased/ }).click();
    await emma.waitFor();
    await page.goBack();
    // Going back must reach the departments instead of being sent to the login again.
    await page.getByRole('heading', { level: 1, name: 'Departments' }).waitFor();
    await expectEventually(getPath, '/shop/categories');
    await page.goBack();
    await page.getByRole('link', { name: /Previously Purchased/ }).click();
    await emma.click();
    await page.getByRole('heading', { level: 1, name: 'Departments' }).waitFor();
    // After the login, the filter that required it has to be in the URL.
    await expectEventually(getPath, '/shop/categories?tags=purchased');
  },
);

journey('the weekly ad of the next week can be selected', async ({ page, open }) => {
  await open('/shop/flyer', shopper);
  // The button is recognized by a label that ends with a comma and a year, such as ", 2030".
  await page.getByRole('button', { name: /, \d{4}$/ }).click();
  await page.getByRole('radio').last().check();
  await page.getByRole('button', { name: 'Choose Weekly Ad' }).click();
  await page.getByRole('heading', { level: 1, name: 'Weekly Ad Preview' }).waitFor();
});
