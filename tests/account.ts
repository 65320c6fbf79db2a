/*
 * Drives the account area in a browser as the signed-in shopper Emma. One journey takes an address
 * through a failed save, a correction, an edit and a deletion; the other follows the account menu
 * to two pages. The steps wait for text on the page, so a missing reaction stops the journey where
 * it occurs.
 */
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const EMMA = { signedIn: true, storeId: 312 } as const;

journey('an address can be added, edited and deleted', async ({ page, open }) => {
  await open('/account/delivery-address', EMMA);
  const button = (name: string | RegExp) => page.getByRole('button', { name });
  await button('+ Add New Address').click();
  await page.getByLabel('Address 1').fill('12 Oak Avenue');
  await page.getByLabel('City').fill('Durham');
  await page.getByLabel('Select a state').selectOption('North Carolina');
  // Three digits are too few, so the first save must show the error and move the focus to this
  // field.
  await page.getByLabel('Zip code').fill('277');
  await button('Save').click();
  await page.getByText('Please enter a zip code').waitFor();
  await expectEventually(() => page.getByLabel('Zip code').evaluate((field) => field === document.activeElement), true);

  // The other fields are not filled again: the address found below shows that they kept their
  // values.
  await page.getByLabel('Zip code').fill('27701');
  await button('Save').click();
  await page.getByText('Address saved successfully!').waitFor();
  await button(/^Edit 12 Oak Avenue/).click();
  await page.getByLabel('Address 1').fill('14 Oak Avenue');
  await button('Save').click();
  await button(/^Delete 14 Oak Avenue/).click();
  await button('Yes').click();
  await page.getByRole('alert').getByText('Address deleted successfully!').waitFor();
  // Searches without the house number, so that neither the first nor the edited address may
  // remain.
  await expectEventually(() => page.getByText('Oak Avenue').count(), 0);
});

journey('the account menu opens the profile and the order history', async ({ page, isPhone, open }) => {
  await open('/account', EMMA);
  const menu = page.getByRole('navigation', { name: 'Account', exact: true });
  await menu.getByRole('link', { name: 'Profile' }).click();
  await page.getByRole('heading', { name: 'Profile', level: 1 }).waitFor();
  const email = page.getByRole('textbox', { name: 'Profile Contact Information Email' });
  await expectEventually(() => email.inputValue(), 'emma@example.com');
  if (isPhone) await page.goBack();
  await menu.getByRole('link', { name: 'Order History' }).click();
  await page.getByRole('heading', { name: 'Order History', level: 1 }).waitFor();
});
