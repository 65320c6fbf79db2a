import { waitForShopper } from './harness/host';
import { journey } from './harness/journey';

journey(
  'a new guest is welcomed, signs up for the loyalty programme, and goes on to the shop',
  async ({ page, open }) => {
    await open('/', { intent: 'pickup' });
    const window = page.getByRole('dialog');
    const press = (name: string) => window.getByRole('button', { name, exact: true }).click();
    await press('Sign In');
    await press('Sign Up');
    await window.getByLabel('First name').fill('Ada');
    await window.getByLabel('Last name').fill('Moreno');
    await window.getByLabel('Email').fill('ada@example.com');
    await window.getByLabel(/^Password/).fill('groceries1');
    await window.getByLabel(/^Confirm/).fill('groceries1');
    await window.getByRole('button', { name: 'Sign Up', exact: true }).last().click();
    await window.getByRole('heading', { name: 'Welcome to the family!' }).waitFor();
    await press('Start Ordering');
    await window.waitFor({ state: 'detached' });
    await waitForShopper(page, 'Ada');
  },
  { profile: 'welcome' },
);
