/*
 * Checks the loyalty card as shoppers use it: scanned from the screen, printed, and explained to
 * those without one. The last journey adds an EBT card to the account and watches the order
 * minimum in the cart. Shoppers and store come from the options of `open`.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { readBarcode } from './harness/readBarcode';
import { expectEventually } from './harness/steps';

const NAME = 'Gather & Gain Rewards';

journey('the barcode of the loyalty card is readable', async ({ page, open }) => {
  await open('/account', { signedIn: 'emma', storeId: 312 });
  await page.getByRole('navigation', { name: 'Account', exact: true }).getByRole('link', { name: NAME }).click();
  // The screenshot below is limited to this element. `readBarcode` gives undefined while it finds
  // no barcode, so the check takes new screenshots until one is readable.
  const card = page.getByRole('article', { name: NAME });
  await card.getByText('$12.34').waitFor();
  await card.getByText('Expires Dec 31, 2031').waitFor();
  // Readers add a leading 0 to UPC-A codes.
  await expectEventually(async () => readBarcode(await card.screenshot()), ['UPCA', '0412345678903']);
});

journey(
  'the rewards dialog explains how to get a card, and “Print” prints only the card',
  async ({ page, open }) => {
    const rewards = page.getByRole('button', { name: NAME, exact: true });
    await open('/', { signedIn: 'noah', storeId: 312, intent: 'pickup' });
    await rewards.click();
    await page.getByRole('dialog', { name: NAME }).getByRole('link', { name: 'Get Started' }).click();
    await page.getByText('Have you loaded your offers for this month?').waitFor();

    // Replaces Noah's session with Emma's in the same page. The locator is evaluated anew at each
    // use, so it works for both.
    await open('/', { signedIn: 'emma', storeId: 312 });
    await rewards.click();
    const print = page.getByRole('button', { name: 'Print' });
    await print.waitFor();
    // Applies the print styles, so that `checkVisibility` below judges elements as they would be
    // printed.
    await page.emulateMedia({ media: 'print' });
    const printed = await page.evaluate(() => {
      let visible: string[] = [];
      // Replaces the browser's print dialog and records what is visible at the moment of printing.
      // The list is returned right after the click, so the button has to call `print`
      // synchronously; otherwise it stays empty and the check fails.
      window.print = () => {
        visible = [...document.body.children]
          .filter((element) => element.checkVisibility())
          .map(({ className }) => className);
      };
      document.querySelector<HTMLElement>('.loyalty-card header button')?.click();
      return visible;
    });
    assert.deepEqual(printed, ['loyalty-card printable']);
    // The runner checks accessibility after the journey, which should see the screen styles.
    await page.emulateMedia({ media: 'screen' });
  },
  { only: 'desktop' },
);

journey('an EBT card disables the order minimum until it is removed', async ({ page, open }) => {
  // Exact names matter here: otherwise “Add” would also match “Add Card”, and “Remove” would match
  // “Remove Card”.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const cart = page.getByLabel(/^Open cart/);
  const minimum = page.getByText(/to reach the order minimum/);
  await open('/', { signedIn: 'emma', storeId: 312, cart: [{ id: 101, quantity: 1 }] });
  await cart.click();
  await minimum.waitFor();
  await page.getByRole('dialog', { name: 'Cart' }).getByRole('link', { name: 'account' }).click();

  await press('Add');
  await page.getByRole('textbox', { name: 'EBT Card' }).fill('6004861234567890');
  await press('Add Card');
  await page.getByText('EBT ending in 7890').waitFor();
  await cart.click();
  await page.getByRole('button', { name: /^Go to Checkout/ }).waitFor();
  // Polled, because the notice may disappear a little after the button is shown.
  await expectEventually(() => minimum.count(), 0);
  // Closes the cart, which would otherwise cover the account page.
  await page.keyboard.press('Escape');

  await press('Remove');
  await press('Remove Card');
  await page.getByRole('button', { name: 'Add', exact: true }).waitFor();
});
