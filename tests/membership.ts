/*
 * Walks through the life of a membership in the browser: starting and cancelling a trial, joining
 * while placing an order and joining after one. Each journey starts recording subscription
 * requests before it opens the shop, clicks through the pages and then compares the recorded
 * requests with what those clicks should have sent. The two order journeys share one delivery
 * shopper and the same checkout preparation, and judge the fee by comparing order totals.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey, type Shopper } from './harness/journey';
import { clickButton, expectEventually } from './harness/steps';

const ACCOUNT = '/account/trellisco-express';
const REVIEW = '/checkout/v2/review';

/** Shopper with a large delivery order who is eligible for a trial. */
const DELIVERY: Shopper = {
  signedIn: 'olivia',
  intent: 'delivery',
  storeId: 205,
  membership: 'never',
  cart: [1204, 502].map((id) => ({ id, quantity: 3 })),
};

/** Collects the bodies of membership requests. */
function collectRequests(page: Page) {
  // Returned while still empty and filled later by the listener, so call this before the clicks
  // that send requests and read the array after them.
  const sent: Record<string, unknown>[] = [];
  page.on('request', (request) => {
    // The URL has to end here, so a request with a query string or a further path segment is not
    // counted.
    if (request.url().endsWith('/subscriptions')) sent.push(request.postDataJSON());
  });
  return sent;
}

/** Completes the checkout steps before “Place Order”. */
async function prepareOrder(page: Page) {
  const step = (name: string) => page.getByRole('region', { name, exact: true });
  await step('Delivery Address').getByRole('button', { name: 'Save' }).click();
  const times = page.locator('.time-slot');
  // Slots without a “Select” button are skipped, and the last remaining one is chosen.
  await times
    .getByRole('button', { name: /^Select/ })
    .last()
    .click();
  await step('Delivery Instructions').getByRole('button', { name: 'Save' }).click();
  // The total is read right after this helper, so the fee has to be part of the summary by then.
  await page.getByText('Delivery Fee', { exact: true }).waitFor();
}

journey(
  'a trial can be started with a stored card and cancelled in the account',
  async ({ page, open, getPath }) => {
    const sent = collectRequests(page);
    await open('/trellisco-express', { signedIn: 'emma', intent: 'pickup' });
    await clickButton(page, 'Yes, start my FREE 14-day trial!');
    await page.getByText('Visa ending in 4242').waitFor();
    await clickButton(page, 'Start free 14-day trial');
    await page.getByText(/^Your trial ends/).waitFor();
    await clickButton(page, 'Start shopping');
    // The offer page redirects members to their account.
    await page.goBack();
    await page.getByText('Free Trial').waitFor();
    await expectEventually(getPath, ACCOUNT);
    await page.getByRole('link', { name: 'Cancel membership' }).click();
    await clickButton(page, 'Continue to Cancel');
    // Two consecutive steps have a button with the same label. Without this wait, the second click
    // could hit the first step again.
    await page.getByRole('heading', { name: /consider our/ }).waitFor();
    await clickButton(page, 'Continue to Cancel');
    await clickButton(page, 'Cancel trial');
    await page.getByRole('heading', { name: 'Your Express trial is cancelled.' }).waitFor();
    assert.equal(sent[0]?.subscription_plan_id, 1);
    assert.equal(sent[1]?.cancel, true);
    // Rules out duplicates: one request starts the trial, one cancels it.
    assert.equal(sent.length, 2);
  },
  { profile: 'membership' },
);

journey(
  'joining with an order removes its delivery fee',
  async ({ page, open }) => {
    const sent = collectRequests(page);
    await open(REVIEW, DELIVERY);
    await prepareOrder(page);
    const total = page.locator('.cart-summary-total strong').last();
    const before = await total.textContent();
    await clickButton(page, 'Get Free Delivery');
    await clickButton(page, 'Place Order');
    const paid = await page.locator('#confirmation-order-total').textContent();
    // Without its first character, “$18.66” becomes 18.66. Missing text becomes NaN, which makes
    // the comparison false and fails the test.
    assert.ok(Number(paid?.slice(1)) < Number(before?.slice(1)), `${paid} of ${before}`);
    assert.equal(sent.length, 1);
  },
  { profile: 'membership' },
);

journey(
  'joining after an order refunds its delivery fee',
  async ({ page, open }) => {
    const sent = collectRequests(page);
    await open(REVIEW, DELIVERY);
    await prepareOrder(page);
    await clickButton(page, 'Place Order');
    const getTotal = async () => Number((await page.locator('#confirmation-order-total').textContent())?.slice(1));
    const before = await getTotal();
    await clickButton(page, 'Yes, start my FREE 14-day trial!');
    await page.getByRole('heading', { name: /FREE delivery via Trellisco Express/ }).waitFor();
    await expectEventually(() => page.evaluate(() => window.scrollY), 0);
    // The confirmation page already shows the old total, so the total is read repeatedly until it
    // falls.
    await expectEventually(async () => (await getTotal()) < before, true);
    assert.equal(sent.length, 1);
  },
  { profile: 'membership' },
);
