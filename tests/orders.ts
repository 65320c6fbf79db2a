/*
 * Checks the order history: logging in, turning pages and opening an order on the hosted page. The
 * list is laid out differently on phones, so the journeys share a helper that finds its entries
 * and waits for them. One order is recognised by its total, and its request is inspected or made
 * to fail.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const HISTORY = '/account/order-history';
const EMMA = { signedIn: true } as const;
/** Total of an order that opens on the hosted page. */
const HOSTED = '$18.66';

const logIn = (page: Page) => page.getByRole('link', { name: /Emma Carter/ }).click();

/** Waits for the order list. */
async function getOrderRows(page: Page, isPhone: boolean) {
  // Phones show a list, wider screens a table.
  const list = page.locator('.order-history').locator(isPhone ? 'li' : 'tbody tr');
  // Reading all texts does not wait for elements, so an empty list could be compared otherwise.
  await list.first().waitFor();
  return list;
}

journey('the order history requires a login and has several pages', async ({ page, open, isPhone, getPath }) => {
  await open(HISTORY, { intent: 'pickup' });
  await logIn(page);
  const list = await getOrderRows(page, isPhone);
  await expectEventually(getPath, HISTORY);
  const newest = await list.allInnerTexts();
  await page.getByRole('button', { name: 'Next' }).click();
  const previous = page.getByRole('button', { name: 'Prev' });
  // This button is missing on the first page. Its appearance shows that the second page is open,
  // and its removal below shows the way back.
  await previous.waitFor();
  assert.notDeepEqual(await (await getOrderRows(page, isPhone)).allInnerTexts(), newest);
  await previous.click();
  await previous.waitFor({ state: 'detached' });
  assert.deepEqual(await (await getOrderRows(page, isPhone)).allInnerTexts(), newest);
});

journey('an order opens on the hosted page, and “Back” returns to the list', async ({ page, open, isPhone }) => {
  await open(HISTORY, EMMA);
  const order = (await getOrderRows(page, isPhone)).filter({ hasText: HOSTED }).first();
  const hostedRequest = page.waitForRequest(/\/hosted\/orders/);
  await order.getByRole('button').click();
  // The form body must contain nothing but a token of three non-empty parts separated by dots.
  assert.match((await hostedRequest).postData() ?? '', /^auth_token=[^.]+\.[^.]+\.[^.]+$/);
  await page.getByRole('heading', { name: 'Order 7005' }).first().waitFor();
  await page.goBack();
  await getOrderRows(page, isPhone);
});

journey('an order that requires a new login opens after it', async ({ page, sandbox, open, isPhone }) => {
  await open(HISTORY, EMMA);
  const order = (await getOrderRows(page, isPhone)).filter({ hasText: HOSTED }).first();
  // Only the first attempt is refused. After the login, the order has to open without another
  // click on it.
  sandbox.fail('POST /trellisco/orders/:id', 403, 1, { error: 40304 });
  await order.getByRole('button').click();
  await logIn(page);
  await page.getByRole('heading', { name: 'Order 7005' }).first().waitFor();
});
