import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { waitForShopper, waitForCart, sendHostMessage, getShopper } from './harness/host';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const GUEST_WITH_CART = { intent: 'pickup' as const, cart: [{ id: 101, quantity: 2 }] };
const DAIRY = '/shop/categories/5';

const home = (page: Page) => page.locator('.home').waitFor();

/** New guests are asked how they want to shop. */
async function homeOfNewGuest(page: Page) {
  await home(page);
  await page.getByRole('dialog').getByRole('heading').first().waitFor();
  await waitForShopper(page, 'Trial User');
}

/** Answers with what the server was told. */
async function signIn(page: Page, who = /Emma Carter/) {
  const told = page.waitForRequest(
    (request) => request.method() === 'POST' && request.url().endsWith('/auth/external'),
  );
  await page.getByRole('link', { name: who }).click();
  return (await told).postDataJSON();
}

journey('a guest signs in and is back on the same page with the same cart', async ({ page, open, address }) => {
  await open(DAIRY, GUEST_WITH_CART);
  const department = page.getByRole('heading', { name: 'Dairy & Eggs' }).first();
  await department.waitFor();
  await sendHostMessage(page, 'kovra-open-login-register-modal');
  const { identifier_data } = await signIn(page);
  assert.match(identifier_data.redirect_response, /^http.+\/social-redirect\/dunmore_idp\?token=emma$/);
  await department.waitFor();
  await expectEventually(address, DAIRY);
  await waitForShopper(page, 'Emma');
  await waitForCart(page, { count: 2, total: 1.38 });

  await page.goBack();
  await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
});

journey('a page for registered shoppers opens after the sign-in', async ({ page, open, address }) => {
  await open('/faq', {});
  await page.getByRole('heading', { level: 1 }).waitFor();
  await open('/shop/purchases');
  await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
  await page.goBack();
  await page.getByRole('heading', { level: 1 }).waitFor();
  await expectEventually(address, '/faq');
  await open('/shop/purchases');
  await signIn(page);
  await page.getByRole('heading', { name: 'Purchases' }).first().waitFor();
  await expectEventually(address, '/shop/purchases');
});

for (const lost of ['actions'])
  journey(`a sign-in that lacks the code of ${lost} is told, and comes with the next try`, async ({ page, open }) => {
    const code = `**/assets/${lost}-*.js`;
    await page.route(code, (route) => route.abort());
    await open('/shop/purchases', { intent: 'pickup' });
    const retry = page.getByRole('button', { name: 'Retry' });
    await retry.waitFor();
    await page.unroute(code);
    await retry.click();
    await retry.waitFor({ state: 'hidden' });
    await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
  });

for (const lost of ['answerCallback', 'socialSignOnService'])
  journey(`who comes back from a sign-in and lacks the code of ${lost} can try again`, async ({ page, open }) => {
    const code = `**/assets/${lost}-*.js`;
    await open('/login', { intent: 'pickup' });
    await page.route(code, (route) => route.abort());
    await page.getByRole('link', { name: /Emma Carter/ }).click();
    const retry = page.getByRole('button', { name: 'Retry' });
    await retry.waitFor();
    await page.unroute(code);
    await retry.click();
    await home(page);
    await waitForShopper(page, 'Emma');
  });

journey('who turns back at the sign-in is told so where he was', async ({ page, open, address }) => {
  await open(DAIRY, { intent: 'pickup' });
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  await sendHostMessage(page, 'kovra-open-login-register-modal');
  await page.getByRole('link', { name: 'Cancel' }).click();
  await page.getByText('You haven’t signed in. Your cart is as you left it.').waitFor();
  await page.getByRole('button', { name: 'Ok' }).click();
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  await expectEventually(address, DAIRY);
});

for (const [where, trouble] of [
  ['over the maker’s sign-out page', ''],
  ['without it when it can’t be had', 'GET /trellisco/signout-info'],
] as const)
  journey(`a log-out leads to the shop of a guest, ${where}`, async ({ page, sandbox, open }) => {
    await open(DAIRY, { signedIn: true });
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    await waitForShopper(page, 'Emma');
    if (trouble) sandbox.fail(trouble, 503);
    const signedOut = page
      .waitForEvent('response', (reply) => reply.url().includes('/hosted/sign-out'))
      .catch(() => null);
    await sendHostMessage(page, 'kovra-logout');
    if (!trouble) assert(await signedOut);
    await homeOfNewGuest(page);
  });

journey('the tabs of a browser follow a sign-in and a log-out', async ({ page, open, address }) => {
  await open(DAIRY, GUEST_WITH_CART);
  const other = await page.context().newPage();
  const dairy = other.getByRole('heading', { name: 'Dairy & Eggs' }).first();
  await other.goto(page.url());
  await dairy.waitFor();
  const loadedAnew = () => other.waitForEvent('domcontentloaded');
  await sendHostMessage(page, 'kovra-open-login-register-modal');
  const following = loadedAnew();
  await signIn(page);
  await following;
  await dairy.waitFor();
  await waitForShopper(other, 'Emma');
  await expectEventually(address, DAIRY);

  const leaving = loadedAnew();
  await sendHostMessage(page, 'kovra-logout');
  await leaving;
  await homeOfNewGuest(page);
  await other.getByRole('heading', { name: 'WELCOME!' }).waitFor();
  await expectEventually(async () => (await getShopper(other)).userId, (await getShopper(page)).userId);
});

journey('an expired session is told once, and then the shopper is a guest', async ({ page, sandbox, open }) => {
  await open(DAIRY, { signedIn: true });
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  const message = 'You have been away for a while.';
  sandbox.fail('GET /user/profile', 401, 2, { error: 40102, message });
  await Promise.all([sendHostMessage(page, 'kovra-get-user-profile'), sendHostMessage(page, 'kovra-get-user-profile')]);
  await page.getByText(message).waitFor();
  assert.equal(await page.getByRole('dialog').count(), 1);
  await page.getByRole('button', { name: 'OK' }).click();
  await homeOfNewGuest(page);
});
