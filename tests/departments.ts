import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { intent: 'pickup' } as const;

journey('from the departments down to a shelf, and back the same way', async ({ page, open, address, isPhone }) => {
  const shows = (name: string) => page.waitForFunction((title) => document.title.startsWith(title), name);
  await open('/shop', shopper);
  await shows('Ways to Shop');
  await page.getByRole('link', { name: 'Departments', exact: true }).first().click();
  await shows('Departments');
  await page.getByRole('main').getByRole('link', { name: 'Dairy & Eggs' }).last().click();
  await shows('Dairy & Eggs');
  await page.getByRole('main').getByRole('link', { name: 'Cheese', exact: true }).last().click();
  await shows('Cheese');
  const menu = page.getByRole('navigation', { name: isPhone ? 'Cheese' : 'Filters' });
  await menu.getByRole('link', { name: 'Everyday Cheese' }).click();
  await shows('Everyday Cheese');
  // What stands beside the shelf is one press away.
  await expectEventually(() => menu.getByRole('link', { name: 'Everyday Cheese' }).getAttribute('aria-current'), 'page');
  await menu.getByRole('link', { name: 'Fine Cheese' }).click();
  await shows('Fine Cheese');
  const shelf = address();
  await page.goBack();
  await shows('Everyday Cheese');
  await open(shelf);
  await shows('Fine Cheese');
});

journey('what was bought before needs a sign-in, and the way back from there none', async ({ page, open, address }) => {
  const emma = page.getByRole('link', { name: /Emma Carter/ });
  await open('/shop', shopper);
  await page.getByRole('link', { name: /Previously Purchased/ }).click();
  await emma.waitFor();
  await page.goBack();
  await page.getByRole('heading', { level: 1, name: 'Departments' }).waitFor();
  await expectEventually(address, '/shop/categories');
  await page.goBack();
  await page.getByRole('link', { name: /Previously Purchased/ }).click();
  await emma.click();
  await page.getByRole('heading', { level: 1, name: 'Departments' }).waitFor();
  await expectEventually(address, '/shop/categories?tags=purchased');
});

journey('next week’s ad', async ({ page, open }) => {
  await open('/shop/flyer', shopper);
  await page.getByRole('button', { name: /, \d{4}$/ }).click();
  await page.getByRole('radio').last().check();
  await page.getByRole('button', { name: 'Choose Weekly Ad' }).click();
  await page.getByRole('heading', { level: 1, name: 'Weekly Ad Preview' }).waitFor();
});
