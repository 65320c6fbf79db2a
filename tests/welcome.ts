/*
 * Drives one guest through sign-up in the dialog at the site root, then waits for the page to
 * recognise the new shopper.
 */
import { waitForShopper } from './harness/host';
import { journey } from './harness/journey';

journey(
  'the welcome dialog registers a new guest for the loyalty program',
  async ({ page, open }) => {
    await open('/', { intent: 'pickup' });
    const dialog = page.getByRole('dialog');
    const press = (name: string) => dialog.getByRole('button', { name, exact: true }).click();
    await press('Sign In');
    await press('Sign Up');
    await dialog.getByLabel('First name').fill('Ada');
    await dialog.getByLabel('Last name').fill('Moreno');
    await dialog.getByLabel('Email').fill('ada@example.com');
    // The anchor skips labels that merely contain "Password" further along.
    await dialog.getByLabel(/^Password/).fill('groceries1');
    await dialog.getByLabel(/^Confirm/).fill('groceries1');
    // Bypasses press because a click on several matches throws; last() takes the final one in DOM
    // order.
    await dialog.getByRole('button', { name: 'Sign Up', exact: true }).last().click();
    await dialog.getByRole('heading', { name: 'Welcome to the family!' }).waitFor();
    await press('Start Ordering');
    await dialog.waitFor({ state: 'detached' });
    await waitForShopper(page, 'Ada');
  },
  { profile: 'welcome' },
);
