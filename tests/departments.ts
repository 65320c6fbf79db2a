import assert from 'node:assert/strict';
import { journey } from './harness/journey';

const shopper = { intent: 'pickup' } as const;

journey('from the departments down to a shelf, and back the same way', async ({ page, open, address, isPhone }) => {
  const heading = (name: string) => page.getByRole('heading', { level: 1, name }).waitFor();
  await open('/shop', shopper);
  await heading('Ways To Shop');
  await page.getByRole('link', { name: 'Departments', exact: true }).first().click();
  await heading('Departments');
  await page.getByRole('main').getByRole('link', { name: 'Dairy & Eggs' }).last().click();
  await heading('Dairy & Eggs');
  await page.getByRole('main').getByRole('link', { name: 'Cheese', exact: true }).last().click();
  await heading('Cheese');
  const menu = page.getByRole('navigation', { name: isPhone ? 'Cheese' : 'Filters' });
  await menu.getByRole('link', { name: 'Everyday Cheese' }).click();
  await heading('Everyday Cheese');
  // What stands beside the shelf is one press away.
  assert.equal(await menu.getByRole('link', { name: 'Everyday Cheese' }).getAttribute('aria-current'), 'page');
  await menu.getByRole('link', { name: 'Fine Cheese' }).click();
  await heading('Fine Cheese');
  const shelf = address();
  await page.goBack();
  await heading('Everyday Cheese');
  await open(shelf);
  await heading('Fine Cheese');
});

journey('next week’s ad', async ({ page, open }) => {
  await open('/shop/flyer', shopper);
  await page.getByRole('button', { name: / - / }).click();
  await page.getByRole('radio').last().check();
  await page.getByRole('button', { name: 'Choose Weekly Ad' }).click();
  await page.getByRole('heading', { level: 1, name: 'Weekly Ad Preview' }).waitFor();
});
