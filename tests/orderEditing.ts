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
const cartWith = (page: Page, count: number) =>
  page
    .getByLabel(new RegExp(`^Open cart: There are ${count} `))
    .first()
    .waitFor();

journey('five presses on plus change an order with one calculation', async ({ page, open, sandbox }) => {
  await open(ORDER, OLIVIA);
  const asked: number[] = [];
  const isCalculation = (url: string) => url.endsWith('/calculate_totals');
  // The first one tells what the order comes to before anything is changed.
  const first = page.waitForResponse((reply) => isCalculation(reply.url()));
  await button(page, 'Edit Items').click();
  const more = button(page, /^Add item/);
  await more.waitFor();
  await first;
  page.on('request', (request) => isCalculation(request.url()) && asked.push(Date.now()));
  const pressed = Date.now();
  const next = page.waitForResponse((reply) => isCalculation(reply.url()));
  // In the page itself: on a busy machine the way there takes longer than the pause between two presses may be.
  await more.evaluate((plus: HTMLElement) => Array.from({ length: 5 }, () => plus.click()));
  await next;
  assert.equal(asked.length, 1);
  assert.ok(Number(asked[0]) - pressed > 400);
  sandbox.fail('POST /orders/:id/modify', 400, 1, { message: 'Not now.' });
  await button(page, 'Save Changes').click();
  await page.getByText('Not now.').waitFor();
  await button(page, 'Ok').click();
  await button(page, 'Save Changes').click();
  await page.getByText('Your order has been modified').waitFor();
  await cartWith(page, 4);
});

journey(
  'who keeps editing an order, and saves it, is back where he came from',
  async ({ page, open, address }) => {
    const back = () => page.evaluate(() => history.back());
    await open('/account/order-history', OLIVIA);
    await page
      .getByRole('button', { name: /^View / })
      .nth(1)
      .click();
    await button(page, 'Edit Items').click();
    await button(page, /^Add item/).click();
    for (const _ of 'ab') {
      await back();
      await button(page, 'Keep Editing').click();
      await page.getByRole('button', { name: 'Keep Editing' }).waitFor({ state: 'detached' });
    }
    await button(page, 'Save Changes').click();
    await page.getByText('Your order has been modified').waitFor();
    await back();
    await expectEventually(address, '/account/order-history');
  },
  { only: 'desktop' },
);

journey('an order is cancelled, unless it is too late', async ({ page, open, sandbox }) => {
  await open(ORDER, OLIVIA);
  sandbox.fail('DELETE /orders/:id', 400, 1, { error: 40301 });
  const cancel = async () => {
    await button(page, 'Cancel Order').click();
    await button(page, 'Yes, Cancel My Order').click();
  };
  await cancel();
  await page.getByText('it can no longer be modified online').waitFor();
  await button(page, 'Ok').click();
  await cancel();
  await page
    .getByText(/cancell?ed/i)
    .first()
    .waitFor();
});

journey('wine comes into an order once its shopper is 21', async ({ page, open }) => {
  await open(ORDER, OLIVIA);
  await button(page, 'Edit Items').click();
  await button(page, 'Add Items To Order').click();
  await page.locator('#search-nav-input').fill('wine');
  await page.keyboard.press('Enter');
  await page.getByText(/search results for 'wine'/).waitFor();
  await button(page, /^Add to order/).click();
  await button(page, 'Continue').click();
  const window = page.getByRole('dialog');
  const birthday = window.getByLabel('Date of birth');
  const goOn = window.getByRole('button', { name: 'Continue' });
  const adult = dayjs().subtract(21, 'year');
  await birthday.fill(adult.add(1, 'day').format('MM/DD/YYYY'));
  await window.getByText(/21/).last().waitFor();
  await expectEventually(() => goOn.isDisabled(), true);
  await birthday.fill(adult.format('MM/DD/YYYY'));
  await goOn.click();
  await page.getByText('New items have been appended').waitFor();
  await button(page, 'Save Changes').click();
  await page.getByText('Your order has been modified').waitFor();
  await cartWith(page, 4);
});

journey(
  'a page opened by its address while an order is added to stays covered until the shopper is back at his order',
  async ({ page, open, sandbox }) => {
    await open(ORDER, OLIVIA);
    await button(page, 'Edit Items').click();
    await button(page, 'Add Items To Order').click();
    await button(page, /^Add to (cart|order)/i).waitFor();
    const giveCartBack = sandbox.holdRequest('DELETE /cart/modify_order');
    await page.goto(new URL('/weekly-ad', page.url()).href, { waitUntil: 'commit' });
    await page.locator('.load-app.no-render').waitFor();
    giveCartBack();
    await page
      .getByRole('heading', { name: /Order #? ?7001/ })
      .first()
      .waitFor();
    await cartWith(page, 4);
  },
  { only: 'desktop' },
);

journey(
  'an order takes the cart’s place to be changed, and gives it back',
  async ({ page, open, address }) => {
    await open(ORDER, OLIVIA);
    await cartWith(page, 4);
    await button(page, /^Modify/).click();
    await button(page, 'OK').click();
    // The hosted checkout, from which the shopper comes back.
    await button(page, 'Place order').waitFor();
    await page.goBack();
    await cartWith(page, 10);
    await button(page, 'Discard Changes').click();
    await cartWith(page, 4);
    await page
      .getByText(/^Order #? ?7001$/)
      .first()
      .waitFor();
    await expectEventually(address, ORDER);
    await button(page, 'Reschedule').click();
    await button(page, 'Place order').click();
    await page.getByRole('link', { name: 'Back to the shop' }).click();
    await cartWith(page, 4);
  },
  { profile: { config: { orderHistoryView: { useItemEditFlow: false } } } },
);
