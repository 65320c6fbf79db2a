import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const HISTORY = '/account/order-history';
const EMMA = { signedIn: true } as const;
/** One that is looked at on the maker's pages. */
const HOSTED = '$18.66';

const signIn = (page: Page) => page.getByRole('link', { name: /Emma Carter/ }).click();

/** What each entry of the list says. */
async function entries(page: Page, isPhone: boolean) {
  const list = page.locator('.order-history').locator(isPhone ? 'li' : 'tbody tr');
  await list.first().waitFor();
  return list;
}

journey('a guest signs in to see his orders, newest first, page by page', async ({ page, open, isPhone, address }) => {
  await open(HISTORY, { intent: 'pickup' });
  await signIn(page);
  const list = await entries(page, isPhone);
  await expectEventually(address, HISTORY);
  const newest = await list.allInnerTexts();
  await page.getByRole('button', { name: 'Next' }).click();
  const previous = page.getByRole('button', { name: 'Prev' });
  await previous.waitFor();
  assert.notDeepEqual(await (await entries(page, isPhone)).allInnerTexts(), newest);
  await previous.click();
  await previous.waitFor({ state: 'detached' });
  assert.deepEqual(await (await entries(page, isPhone)).allInnerTexts(), newest);
});

journey('an order opens on the maker’s page, and Back leads to the list', async ({ page, open, isPhone }) => {
  await open(HISTORY, EMMA);
  const order = (await entries(page, isPhone)).filter({ hasText: HOSTED }).first();
  const handedOver = page.waitForRequest(/\/hosted\/orders/);
  await order.getByRole('button').click();
  assert.match((await handedOver).postData() ?? '', /^auth_token=[^.]+\.[^.]+\.[^.]+$/);
  await page.getByRole('heading', { name: 'Order 7005' }).first().waitFor();
  await page.goBack();
  await entries(page, isPhone);
});

journey('an order that asks for a sign-in opens after it', async ({ page, sandbox, open, isPhone }) => {
  await open(HISTORY, EMMA);
  const order = (await entries(page, isPhone)).filter({ hasText: HOSTED }).first();
  sandbox.fail('POST /trellisco/orders/:id', 403, 1, { error: 40304 });
  await order.getByRole('button').click();
  await signIn(page);
  await page.getByRole('heading', { name: 'Order 7005' }).first().waitFor();
});
