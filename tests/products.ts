/*
 * Opens a product from a category, first in a dialog and then through its link as a page of its
 * own, and adds it to the cart there. A second journey clicks the list button of a search result.
 */
import { journey } from './harness/journey';

const shopper = { intent: 'pickup' } as const;

journey('a product opens in a dialog and on its own page', async ({ page, open }) => {
  await open('/shop/categories/801', shopper);
  await page.getByRole('button', { name: 'Morning Otter Honey Rings' }).first().click();
  const details = page.getByRole('dialog', { name: 'Product Details' });
  await details.getByRole('tab', { name: 'Nutrition Information' }).click();
  await details.getByRole('table', { name: /Nutrition Facts/ }).waitFor();
  await details.getByRole('link', { name: 'Morning Otter Honey Rings' }).click();

  const title = page.getByRole('heading', { name: 'Morning Otter Honey Rings', level: 1 });
  await page.waitForURL(/\/product\/\d+\/morning-otter-honey-rings$/);
  // After the reload, the page has to show the product from its URL alone, without the dialog it
  // was reached from.
  await page.reload();
  await title.waitFor();
  await page.getByRole('group', { name: 'Product 1 of 5' }).waitFor();
  await page
    .getByRole('button', { name: /^Add to cart Morning Otter Honey Rings/ })
    .first()
    .click();
  // The button for removing an item appears once the product is in the cart.
  await page
    .getByRole('button', { name: /^Remove item/ })
    .first()
    .waitFor();
});

journey(
  'the list button can be clicked next to a price alert and an offer',
  async ({ page, open }) => {
    await open('/search?search_term=pasta', { ...shopper, signedIn: true });
    await page.getByRole('button', { name: 'Add to Save for Later Lists' }).first().click();
    await page.getByPlaceholder('Enter New List Name').waitFor();
  },
  { profile: 'fullCells', only: 'desktop' },
);
