/*
 * Links shop accounts with Trellisco accounts in two ways: by importing the account after a login,
 * and by entering a code from an email during a delivery checkout. Both journeys run with the
 * `accountLinks` profile and start with a prepared cart.
 */
import { waitForCart, waitForShopper } from './harness/host';
import { journey } from './harness/journey';
import { clickButton } from './harness/steps';

journey(
  'a guest logs in, imports a Trellisco account and keeps the cart',
  async ({ page, open }) => {
    await open('/account/profile', { intent: 'pickup', cart: [{ id: 101, quantity: 2 }] });
    await page.getByLabel('Email').fill('emma@example.com');
    await page.getByLabel('Password').fill('groceries1');
    await clickButton(page, 'Sign In');
    const offer = page.getByRole('dialog', { name: 'Access your Trellisco Information' });
    await offer.getByRole('button', { name: 'Import Account Info' }).click();
    await page.getByRole('link', { name: /Emma Carter/ }).click();
    await page.getByText('Success! Your account transfer is now in progress.').waitFor();
    await clickButton(page, 'Start Ordering');
    await page.getByText('Linked Trellisco Account').waitFor();
    await waitForShopper(page, 'Emma');
    // The guest's two units must still be there after the login and the import. The total of 1.38
    // corresponds to 0.69 per unit.
    await waitForCart(page, { count: 2, total: 1.38 });
  },
  { profile: 'accountLinks' },
);

journey(
  'a delivery order requires a Trellisco account linked with an emailed code',
  async ({ page, sandbox, open }) => {
    await open('/checkout/v2/review', { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 1204, quantity: 6 }] });
    await clickButton(page, 'Send Code Now');
    const field = page.getByLabel('Enter the 6 digit code');
    // A wrong code comes first, to show that the dialog stays usable after the error.
    await field.fill('000000');
    const link = page.getByRole('dialog').getByRole('button', { name: 'Link Account' });
    await link.click();
    await page.getByText('This code is not right. Please try again.').waitFor();
    // Dropping the non-digits from the title leaves the code, so the title must not contain other
    // digits. Without a mail, the field is filled with an empty string and the next steps fail.
    await field.fill(sandbox.mails[0]?.title.replace(/\D/g, '') ?? '');
    await link.click();
    await clickButton(page, 'Continue Ordering');
    // Time slots are only available with a linked account.
    await page.getByRole('dialog', { name: 'Delivery', exact: true }).getByText('Available Time Slots Only').waitFor();
  },
  { profile: 'accountLinks' },
);
