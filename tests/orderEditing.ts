/*
 * Covers changing, cancelling and rescheduling an order that has already been placed. The journeys
 * start from the same order and a cart with four items, and use the cart’s item count to show that
 * editing an order leaves the shopper’s own cart intact. Failures and slow replies are produced by
 * the sandbox. The last journey uses a configuration without the item editing flow, in which the
 * cart itself holds the order for a while.
 */
import assert from 'node:assert/strict';
import dayjs from 'dayjs';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const ORDER = '/account/order-history/order/7001';
const OLIVIA = {
  signedIn: 'olivia' as const,
  cart: [
    { id: 101, quantity: 3 },
    { id: 401, quantity: 1 },
  ],
};

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();
/**
 * Reads the count from the cart button’s label. Quantities are added up, so Olivia’s cart of 3 and
 * 1 counts as 4.
 */
const waitForItemCount = (page: Page, count: number) =>
  page
    .getByLabel(new RegExp(`^Open cart: There are ${count} `))
    .first()
    .waitFor();

journey('five clicks on "+" calculate the order totals once', async ({ page, open, sandbox }) => {
  await open(ORDER, OLIVIA);
  const calculations: number[] = [];
  const isCalculation = (url: string) => url.endsWith('/calculate_totals');
  // The first calculation runs before any change.
  const first = page.waitForResponse((reply) => isCalculation(reply.url()));
  await button(page, 'Edit Items').click();
  const plusButton = button(page, /^Add item/);
  await plusButton.waitFor();
  // Has to finish before the listener is attached, or the initial calculation would be counted as
  // well.
  await first;
  page.on('request', (request) => isCalculation(request.url()) && calculations.push(Date.now()));
  // Taken before the first click, so the measured delay includes the clicks themselves.
  const clickedAt = Date.now();
  const next = page.waitForResponse((reply) => isCalculation(reply.url()));
  // Clicks within the page, because Playwright may be slower than the debounce.
  await plusButton.evaluate((plus: HTMLElement) => Array.from({ length: 5 }, () => plus.click()));
  await next;
  assert.equal(calculations.length, 1);
  // A calculation sent directly on a click would arrive much sooner, so the delay shows that the
  // clicks were gathered first.
  assert.ok(Number(calculations[0]) - clickedAt > 400);
  // Only one request fails. The message has to leave the changes intact, so that saving again
  // succeeds.
  sandbox.fail('POST /orders/:id/modify', 400, 1, { message: 'Not now.' });
  await button(page, 'Save Changes').click();
  await page.getByText('Not now.').waitFor();
  await button(page, 'Ok').click();
  await button(page, 'Save Changes').click();
  await page.getByText('Your order has been modified').waitFor();
  await waitForItemCount(page, 4);
});

journey(
  '“Back” after editing an order returns to the order history',
  async ({ page, open, getPath }) => {
    // Runs in the page because page.goBack() waits for a navigation, while here a dialog may keep
    // the shopper where they are.
    const back = () => page.evaluate(() => history.back());
    await open('/account/order-history', OLIVIA);
    await button(page, /^View /).click();
    await button(page, 'Edit Items').click();
    await button(page, /^Add item/).click();
    // Runs twice, once per letter: after “Keep Editing”, the next step back has to be caught as
    // well.
    for (const _ of 'ab') {
      await back();
      await button(page, 'Keep Editing').click();
      // Otherwise the next round could click the button of the dialog that is just closing.
      await page.getByRole('button', { name: 'Keep Editing' }).waitFor({ state: 'detached' });
    }
    await button(page, 'Save Changes').click();
    await page.getByText('Your order has been modified').waitFor();
    // A single step back is enough, so neither the editing page nor the caught attempts may remain
    // in between.
    await back();
    await expectEventually(getPath, '/account/order-history');
  },
  { only: 'desktop' },
);

journey('cancelling an order shows an error if it is too late', async ({ page, open, sandbox }) => {
  await open(ORDER, OLIVIA);
  // The first attempt is rejected and the second goes through, which is why the same steps are run
  // twice.
  sandbox.fail('DELETE /orders/:id', 400, 1, { error: 40301 });
  const cancel = async () => {
    await button(page, 'Cancel Order').click();
    await button(page, 'Yes, Cancel My Order').click();
  };
  await cancel();
  await page.getByText('it can no longer be modified online').waitFor();
  await button(page, 'Ok').click();
  await cancel();
  // Accepts both spellings, “canceled” and “cancelled”.
  await page
    .getByText(/cancell?ed/i)
    .first()
    .waitFor();
});

journey('adding wine to an order requires an age of 21', async ({ page, open }) => {
  await open(ORDER, OLIVIA);
  await button(page, 'Edit Items').click();
  await button(page, 'Add Items To Order').click();
  await page.locator('#search-nav-input').fill('wine');
  await page.keyboard.press('Enter');
  await page.getByText(/search results for 'wine'/).waitFor();
  // After a search, the focus has to move from the search field into the results.
  const hasFocus = () => page.getByRole('main').evaluate((main) => main.contains(document.activeElement));
  await expectEventually(hasFocus, true);
  await button(page, /^Add to order/).click();
  await button(page, 'Continue').click();
  const dialog = page.getByRole('dialog');
  const birthday = dialog.getByLabel('Date of birth');
  const continueButton = dialog.getByRole('button', { name: 'Continue' });
  // Born exactly 21 years ago today, the youngest shopper who may buy wine.
  const adult = dayjs().subtract(21, 'year');
  // One day later means turning 21 tomorrow, so the shopper is still 20 and can’t continue.
  await birthday.fill(adult.add(1, 'day').format('MM/DD/YYYY'));
  await dialog.getByText(/21/).last().waitFor();
  await expectEventually(() => continueButton.isDisabled(), true);
  await birthday.fill(adult.format('MM/DD/YYYY'));
  await continueButton.click();
  await page.getByText('New items have been appended').waitFor();
  await button(page, 'Save Changes').click();
  await page.getByText('Your order has been modified').waitFor();
  await waitForItemCount(page, 4);
});

journey(
  'opening a URL while adding items to an order shows the loading screen until the order page opens',
  async ({ page, open, sandbox }) => {
    await open(ORDER, OLIVIA);
    await button(page, 'Edit Items').click();
    await button(page, 'Add Items To Order').click();
    await button(page, /^Add to (cart|order)/i).waitFor();
    // Keeps the request unanswered until release() is called, so that the loading screen stays
    // long enough to be seen.
    const release = sandbox.holdRequest('DELETE /cart/modify_order');
    // Returns as soon as the new page begins to arrive. Waiting for it to load fully could take
    // longer than the loading screen is of interest.
    await page.goto(new URL('/weekly-ad', page.url()).href, { waitUntil: 'commit' });
    await page.locator('.load-app.no-render').waitFor();
    release();
    await page
      .getByRole('heading', { name: /Order #? ?7001/ })
      .first()
      .waitFor();
    // The shopper’s own items are back in the cart once the order page is open.
    await waitForItemCount(page, 4);
  },
  { only: 'desktop' },
);

journey(
  'the cart holds an order during its modification and is restored afterwards',
  async ({ page, open, getPath }) => {
    await open(ORDER, OLIVIA);
    await waitForItemCount(page, 4);
    await button(page, /^Modify/).click();
    await button(page, 'OK').click();
    // The hosted checkout. The shopper returns without placing the order.
    await button(page, 'Place order').waitFor();
    await page.goBack();
    // The cart now holds the order with its 10 items instead of the shopper’s own 4.
    await waitForItemCount(page, 10);
    // First way out of the modification: giving it up restores the cart.
    await button(page, 'Discard Changes').click();
    await waitForItemCount(page, 4);
    await page
      .getByText(/^Order #? ?7001$/)
      .first()
      .waitFor();
    await expectEventually(getPath, ORDER);
    // Second way out: placing the changed order has to restore the cart, too.
    await button(page, 'Reschedule').click();
    await button(page, 'Place order').click();
    await page.getByRole('link', { name: 'Back to the shop' }).click();
    await waitForItemCount(page, 4);
  },
  { profile: { config: { orderHistoryView: { useItemEditFlow: false } } } },
);
