/*
 * Drives a login on a separate page that lists shoppers as links, then the way back to the shop,
 * the logout and an expired session. Importing the module only registers the journeys; each runs
 * later with its own sandbox and browser context, so no login carries over from one to the next.
 * Host messages open the login or start the logout, and the helpers wait for what the shop shows
 * afterwards. Waits for requests, responses and reloads are created before the action that causes
 * them, because Playwright reports only events that come after the call.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { getShopper, sendHostMessage, waitForCart, waitForShopper } from './harness/host';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

/**
 * The checks for count 2 and total 1.38 belong to this cart and change with its product or
 * quantity.
 */
const GUEST_WITH_CART = { intent: 'pickup' as const, cart: [{ id: 101, quantity: 2 }] };
const DAIRY = '/shop/categories/5';

const waitForHome = (page: Page) => page.locator('.home').waitFor();

/** Waits for the home page with the selector, which opens for new guests. */
async function waitForNewGuest(page: Page) {
  await waitForHome(page);
  await page.getByRole('dialog').getByRole('heading').first().waitFor();
  await waitForShopper(page, 'Trial User');
}

/** Resolves to the body of the login request. */
async function logIn(page: Page, shopperName = /Emma Carter/) {
  // Settles when the request is sent, not when it is answered, so callers still have to wait for
  // the page they expect.
  const loginRequest = page.waitForRequest(
    (request) => request.method() === 'POST' && request.url().endsWith('/auth/external'),
  );
  await page.getByRole('link', { name: shopperName }).click();
  return (await loginRequest).postDataJSON();
}

journey('a login returns to the same page with the same cart', async ({ page, open, getPath }) => {
  await open(DAIRY, GUEST_WITH_CART);
  const department = page.getByRole('heading', { name: 'Dairy & Eggs' }).first();
  await department.waitFor();
  await sendHostMessage(page, 'kovra-open-login-register-modal');
  const { identifier_data } = await logIn(page);
  assert.match(identifier_data.redirect_response, /^http.+\/social-redirect\/dunmore_idp\?token=emma$/);
  await department.waitFor();
  await expectEventually(getPath, DAIRY);
  await waitForShopper(page, 'Emma');
  await waitForCart(page, { count: 2, total: 1.38 });

  // One step back from the department has to show the login page again, so the login must not add
  // further history entries.
  await page.goBack();
  await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
});

journey('a page for registered shoppers opens after the login', async ({ page, open, getPath }) => {
  // An empty object is still truthy, so `open` creates a shopper and stores the token. The later
  // calls pass none and keep that session.
  await open('/faq', {});
  await page.getByRole('heading', { level: 1 }).waitFor();
  await open('/shop/purchases');
  await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
  // A single step has to reach the FAQ. If the purchases page kept its own history entry, “Back”
  // would land there instead.
  await page.goBack();
  await page.getByRole('heading', { level: 1 }).waitFor();
  await expectEventually(getPath, '/faq');
  await open('/shop/purchases');
  await logIn(page);
  await page.getByRole('heading', { name: 'Purchases' }).first().waitFor();
  await expectEventually(getPath, '/shop/purchases');
});

journey('a login can be retried if its chunk fails to load', async ({ page, open }) => {
  const chunk = '**/assets/actions-*.js';
  // Set before the first load, so that the first attempt to fetch the chunk already fails.
  await page.route(chunk, (route) => route.abort());
  await open('/shop/purchases', { intent: 'pickup' });
  const retry = page.getByRole('button', { name: 'Retry' });
  await retry.waitFor();
  // Has to come before the click, or the retry would be aborted too.
  await page.unroute(chunk);
  await retry.click();
  await retry.waitFor({ state: 'hidden' });
  await page.getByRole('link', { name: /Emma Carter/ }).waitFor();
});

for (const name of ['processCallback', 'socialSignOnService'])
  journey(
    `the return from the login page can be retried if the chunk “${name}” fails to load`,
    async ({ page, open }) => {
      const chunk = `**/assets/${name}-*.js`;
      await open('/login', { intent: 'pickup' });
      // Routes belong to the page and outlast navigations, so this one still applies when the
      // login page leads back to the shop.
      await page.route(chunk, (route) => route.abort());
      await page.getByRole('link', { name: /Emma Carter/ }).click();
      const retry = page.getByRole('button', { name: 'Retry' });
      await retry.waitFor();
      await page.unroute(chunk);
      await retry.click();
      await waitForHome(page);
      await waitForShopper(page, 'Emma');
    },
  );

journey('cancelling the login shows a message and leads to the home page', async ({ page, open, getPath }) => {
  await open('/login?norender', { intent: 'pickup' });
  await page.getByRole('link', { name: 'Cancel' }).click();
  await page.getByText('The resource owner or authorization server denied the request.').waitFor();
  await page.getByRole('button', { name: 'Back to Home' }).click();
  await waitForHome(page);
  await expectEventually(getPath, '/');
});

// The second entry names the sandbox route that fails with status 503 in that variant.
for (const [variant, failingRoute] of [
  ['through the hosted logout page', ''],
  ['without the hosted logout page if it fails', 'GET /trellisco/signout-info'],
] as const)
  journey(`a logout starts a guest session, ${variant}`, async ({ page, sandbox, open }) => {
    await open(DAIRY, { signedIn: true });
    await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
    await waitForShopper(page, 'Emma');
    if (failingRoute) sandbox.fail(failingRoute, 503);
    // One variant may never get this response. The `catch` turns the timeout into null, which
    // would otherwise be an unhandled rejection that the runner counts as a failure.
    const signedOut = page
      .waitForEvent('response', (reply) => reply.url().includes('/hosted/sign-out'))
      .catch(() => null);
    await sendHostMessage(page, 'kovra-logout');
    // The visit is required only where no route was made to fail.
    if (!failingRoute) assert(await signedOut);
    await waitForNewGuest(page);
  });

journey('a login and a logout reload the other tabs', async ({ page, open, getPath }) => {
  await open(DAIRY, GUEST_WITH_CART);
  // A tab in the same context shares its storage, and so the session. The runner collects page
  // errors from the first tab only.
  const other = await page.context().newPage();
  const dairy = other.getByRole('heading', { name: 'Dairy & Eggs' }).first();
  await other.goto(page.url());
  await dairy.waitFor();
  // A function, because a wait covers one event: login and logout each need a new one.
  const waitForReload = () => other.waitForEvent('domcontentloaded');
  await sendHostMessage(page, 'kovra-open-login-register-modal');
  const loginReload = waitForReload();
  await logIn(page);
  await loginReload;
  await dairy.waitFor();
  await waitForShopper(other, 'Emma');
  await expectEventually(getPath, DAIRY);

  const logoutReload = waitForReload();
  await sendHostMessage(page, 'kovra-logout');
  await logoutReload;
  await waitForNewGuest(page);
  await other.getByRole('heading', { name: 'WELCOME!' }).waitFor();
  // Equal ids show that both tabs share one guest instead of each starting their own.
  await expectEventually(async () => (await getShopper(other)).userId, (await getShopper(page)).userId);
});

journey('an expired session shows one message and starts a guest session', async ({ page, sandbox, open }) => {
  await open(DAIRY, { signedIn: true });
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  const message = 'You have been away for a while.';
  sandbox.fail('GET /user/profile', 401, 2, { error: 40102, message });
  // Sent together, so that two failures can overlap and would show if each opened its own dialog.
  await Promise.all([sendHostMessage(page, 'kovra-get-user-profile'), sendHostMessage(page, 'kovra-get-user-profile')]);
  await page.getByText(message).waitFor();
  // `count` doesn't wait, so the message has to be visible first.
  assert.equal(await page.getByRole('dialog').count(), 1);
  await page.getByRole('button', { name: 'OK' }).click();
  await waitForNewGuest(page);
});
