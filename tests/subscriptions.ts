/*
 * Buys gift subscriptions from plan selection to payment, redeems one as a second shopper, and
 * picks a plan inside the checkout. The journeys run with the `subscriptions` profile. They check
 * the side effects as well as the pages: the number of mails, the purchase requests and the
 * keyboard focus.
 */
import assert from 'node:assert/strict';
import { journey } from './harness/journey';
import { CARD_EXPIRY, clickButton, expectEventually } from './harness/steps';

journey(
  'a gift subscription is bought once and can be redeemed with the emailed link',
  async ({ page, sandbox, open, getPath }) => {
    await open('/subscriptions/', { signedIn: 'emma', intent: 'pickup' });
    await clickButton(page, 'Send as a Gift');
    await page.getByRole('radio', { name: /three months \(3 months\) - \$15/i }).check();
    await page.getByLabel("Recipient's email").fill('noah@example.com');
    await page.getByLabel('Personalize your gift message').fill('Enjoy your groceries!');
    await clickButton(page, 'Continue to Payment');
    await page.getByRole('radio', { name: 'Visa ****4242' }).check();
    await clickButton(page, 'Proceed with Checkout');
    await page.getByText('Gift subscriptions were purchased for: noah@example.com').waitFor();

    // “Back” returns to the plan selection instead of the payment.
    await page.goBack();
    await page.getByRole('button', { name: 'Continue to Payment' }).waitFor();
    await expectEventually(getPath, '/subscriptions/select');
    // Going back must not have bought the gift again, which would have sent a second mail.
    assert.equal(sandbox.mails.length, 1);

    // Only path and query are kept, because `open` is given paths within the shop.
    const { pathname, search } = new URL(sandbox.mails[0]?.link?.url ?? '');
    // The recipient opens the link with an account of their own, not with the buyer's.
    await open(pathname + search, { signedIn: 'noah', intent: 'pickup' });
    await page.getByRole('button', { name: 'Submit', exact: true }).click();
    await page.getByText('Welcome to your subscription!').waitFor();
    await page.getByText('Dunmore Delivery, three months').waitFor();
  },
  { profile: 'subscriptions' },
);

journey(
  'a gift purchase continues after an external login, and accepts a new card',
  async ({ page, open, getPath }) => {
    const sent: string[] = [];
    page.on('request', (request) => {
      // Keeps the last two path segments, so a URL ending in `/enterprise_subscriptions/1/gift` is
      // recorded as `1/gift`.
      if (/enterprise_subscriptions\/\d+/.test(request.url())) sent.push(request.url().split('/').slice(-2).join('/'));
    });
    // Starts signed out on purpose: the gift button then leads to a login, where an account is
    // chosen by its link.
    await open('/subscriptions', { intent: 'pickup' });
    await clickButton(page, 'Send as a Gift');
    await page.getByRole('link', { name: /noah@example.com/ }).click();
    await page.getByLabel("Recipient's email").fill('emma@example.com');
    await clickButton(page, 'Continue to Payment');
    await clickButton(page, 'Add New Card');
    // The card form lives in a frame, so its fields can't be found from the page itself.
    const card = page.frameLocator('#iframeVantiv');
    await card.getByLabel('Card number').fill('4242424242424242');
    await card.getByLabel('MM/YY').fill(CARD_EXPIRY);
    await card.getByLabel('CVC').fill('123');
    await card.getByRole('button', { name: 'Use this card' }).click();
    await clickButton(page, 'Proceed with Checkout');
    await page.getByText(/^Gift subscriptions were purchased for/).waitFor();
    // Exactly one purchase was sent, although the flow was interrupted by the login.
    assert.deepEqual(sent, ['1/gift']);
    await clickButton(page, 'Start Shopping');
    await page.waitForURL('**/');
    await expectEventually(getPath, '/');
  },
  { profile: 'subscriptions' },
);

journey(
  'selecting a plan in the checkout keeps the keyboard focus while the totals are updated',
  async ({ page, open }) => {
    const cart = [{ id: 112, quantity: 48 }];
    await open('/checkout/v2/review', { signedIn: 'emma', intent: 'pickup', storeId: 205, cart });
    await clickButton(page, /^Select \d/);
    const [year, months] = ['Add Free Pickup, One Year', 'Add Free Pickup, Three Months'];
    // Resolves when the order section is no longer marked as busy, so the focus is checked after
    // the update.
    const waitForTotals = () => page.locator('.place-order:not([aria-busy])').first().waitFor();
    // Matches only while the focus is inside the plan selection. If an update dropped it,
    // `getAttribute` would find no element and time out.
    const focused = page.locator('.subscription-select :focus');
    // A key press also focuses the switch, and it is the switch that must still have the focus
    // after the update.
    await page.getByRole('switch', { name: 'Toggle subscriptions' }).press('Space');
    await page.getByRole('radio', { name: year, checked: true }).waitFor();
    await waitForTotals();
    assert.equal(await focused.getAttribute('role'), 'switch');
    // In a radio group the arrow key moves both the selection and the focus, here from one year to
    // three months.
    await page.getByRole('radio', { name: year }).press('ArrowDown');
    await page.getByRole('radio', { name: months, checked: true }).waitFor();
    await waitForTotals();
    assert.equal(await focused.getAttribute('aria-label'), months);
    await clickButton(page, 'Place Order');
    await page.locator('#confirmation-order-id').waitFor();
  },
  { profile: 'subscriptions', only: 'desktop' },
);
