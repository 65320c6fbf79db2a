/*
 * Checks how the shop starts: first and returning visits, the script budget, the built files, URL
 * parameters, history entries, and recovery from failures. Each journey prepares its obstacle
 * first, by intercepting scripts or by making the sandbox fail or hold a request, and only then
 * opens the page. Where a retry is tested, the obstacle is removed before the button is clicked.
 * Most journeys use a returning shopper, so that no selector covers the page, and end when the
 * home page has appeared.
 */
import assert from 'node:assert/strict';
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import type { Page, Route } from 'playwright-core';
import type { Profile } from '../sandbox/profiles';
import { type JourneyContext, journey } from './harness/journey';
import { FIRST_LOAD_LIMIT, measureScriptSize } from './harness/scriptSize';
import { expectEventually, isCartUpdate } from './harness/steps';

/** Shopper with a shopping mode: the selector doesn't open. */
const RETURNING_SHOPPER = { intent: 'pickup' } as const;

/**
 * Appears only once the app has rendered, so it serves as the sign of a completed start.
 */
const waitForHome = (page: Page) => page.locator('.home').waitFor();
const waitForTestPage = (page: Page) => page.getByRole('heading', { name: 'React Test Page' }).waitFor();

journey('a first visit creates one session and opens the selector on the home page', async ({ page, open }) => {
  let sessions = 0;
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/user_sessions')) sessions += 1;
  });
  await open('/');
  await waitForHome(page);
  await page.getByRole('dialog').getByText('How would you like to get your groceries?').waitFor();
  // Checked after the selector has opened, when a duplicate request from the start would already
  // have been counted.
  assert.equal(sessions, 1);
  await expectEventually(() => page.evaluate(() => window.kovraLoaded), true);
});

journey('the header placeholder has the layout of the loaded header', async ({ page, open }) => {
  // Replaced by the promise's `resolve` below. The executor runs synchronously, so the real
  // function is in place before the route can use it.
  let releaseChunk = () => {};
  const isReleased = new Promise<void>((resolve) => {
    releaseChunk = resolve;
  });
  // Holds the main script back, which keeps the placeholder on screen for as long as the
  // measurement takes.
  await page.route('**/assets/index-*.js', (route) => isReleased.then(() => route.continue()));
  // Only a visible search box is measured, as a locator that matches several elements would be
  // rejected.
  const searchBox = (place: string) => page.locator(`${place} .search-nav`).filter({ visible: true }).boundingBox();
  await open('/', RETURNING_SHOPPER);
  const placeholderBox = await searchBox('#first-look');
  releaseChunk();
  await waitForHome(page);
  // Position and size must both become equal to those of the placeholder; a difference would be a
  // visible jump while loading.
  await expectEventually(() => searchBox('#angular'), placeholderBox);
  await expectEventually(() => page.locator('#first-look').count(), 0);
});

journey('the first visit stays below the script size limit', async ({ page, open }) => {
  // Measuring has to begin before the page is opened, or the first scripts would be left out.
  const script = measureScriptSize(page);
  const prefetched: Route[] = [];
  // The handler stores the routes without answering them. These requests therefore stay pending,
  // and the home page has to appear without them.
  await page.route('**/assets/{actions,products}-*.js', (route) => void prefetched.push(route));
  await open('/');
  await page.getByRole('dialog').getByText('How would you like to get your groceries?').waitFor();
  await waitForHome(page);
  const kilobytes = await script();
  assert.ok(kilobytes < FIRST_LOAD_LIMIT, `${Math.round(kilobytes)} kB`);
  // The next chunks are prefetched, but the home page doesn't wait for them.
  await expectEventually(() => prefetched.length, 2);
  // Lets the held requests finish, so none is left unanswered at the end of the journey.
  for (const route of prefetched) await route.continue();
});

journey(
  'the build has Brotli files of all scripts, and the licenses of prebundled packages',
  async ({ page, open }) => {
    await open('/', RETURNING_SHOPPER);
    await waitForHome(page);
    const scripts = readdirSync('dist/assets').filter((file) => /\.m?js$/.test(file));
    // A script such as `a.js` needs a neighbor `a.js.br`; the list names those that have none.
    const uncompressed = scripts.filter((file) => !existsSync(`dist/assets/${file}.br`));
    assert.deepEqual(uncompressed, []);
    // The `m` flag lets the heading match at the start of any line, not just at the start of the
    // file.
    assert.match(readFileSync('dist/licenses.md', 'utf8'), /^## earcut\n/m);
  },
);

journey(
  'the URL parameter `store_id` is applied once and removed without a history entry',
  async ({ page, open, getPath }) => {
    // The change of store is sent while the page starts, so this wait must exist before `open`.
    const storeResponse = page.waitForResponse((reply) => reply.request().method() === 'PATCH');
    await open('/?store_id=205&open_sidecart=true', RETURNING_SHOPPER);
    assert.equal((await (await storeResponse).json()).store.id, 205);
    await waitForHome(page);
    // Only `store_id` is removed; the other parameter stays in the URL.
    await expectEventually(getPath, '/?open_sidecart=true');
    // The blank tab, the page that stored the session, this page, and the open side cart.
    await expectEventually(() => page.evaluate(() => history.length), 4);
  },
);

journey('an unknown URL is kept and shows the 404 page', async ({ page, open, getPath }) => {
  await open('/no-such-page', RETURNING_SHOPPER);
  await page.getByRole('heading', { name: 'Page not found' }).waitFor();
  await expectEventually(getPath, '/no-such-page');
  await page.getByRole('link', { name: 'Go Home' }).click();
  await waitForHome(page);
  await expectEventually(getPath, '/');
});

journey('a shop in maintenance shows only the maintenance page', async ({ page, sandbox, open }) => {
  // Fails one session request, so that the reload below finds a working shop.
  sandbox.fail('POST /user_sessions', 503, 1, { error: 50301 });
  await open('/', RETURNING_SHOPPER);
  await page.getByRole('heading', { name: 'We’re sorry. Our site is down temporarily.' }).waitFor();
  assert.equal(await page.getByRole('dialog').count(), 0);
  await page.getByRole('button', { name: 'Reload' }).click();
  await waitForHome(page);
});

journey('the shop starts although loading React fails once', async ({ page, open }) => {
  // `times: 1` removes the route after the first abort. The next request gets through, and the
  // shop must start without any click.
  await page.route('**/assets/react-dom-*.js', (route) => route.abort(), { times: 1 });
  await open('/', RETURNING_SHOPPER);
  await waitForHome(page);
});

// Both scripts are needed for the start, so each one gets its own journey.
for (const chunk of ['index', 'react-dom'])
  journey(`a missing ${chunk} script offers a reload`, async ({ page, open }) => {
    const files = `**/assets/${chunk}-*.js`;
    await page.route(files, (route) => route.fulfill({ status: 404 }));
    await open('/', RETURNING_SHOPPER);
    await page.getByRole('heading', { name: 'The shop could not be loaded' }).waitFor();
    // From here on the script can be loaded again, which the reload depends on.
    await page.unroute(files);
    await page.getByRole('button', { name: 'Reload' }).click();
    await waitForHome(page);
  });

journey('a shop whose scripts could not be loaded starts once the connection is back', async ({ page, open }) => {
  const files = '**/assets/index-*.js';
  await page.route(files, (route) => route.abort());
  await open('/', RETURNING_SHOPPER);
  await page.getByRole('heading', { name: 'The shop could not be loaded' }).waitFor();
  await page.unroute(files);
  // Going offline and online again makes the browser fire its `online` event, which must start the
  // shop without a click on “Reload”.
  await page.context().setOffline(true);
  await page.context().setOffline(false);
  await waitForHome(page);
});

journey('a failed session start can be retried', async ({ page, sandbox, open }) => {
  // The message is expected after three failed requests; the fourth one, caused by “Reload”,
  // succeeds.
  sandbox.fail('POST /user_sessions', 500, 3);
  await open('/', RETURNING_SHOPPER);
  await page.getByText('Your session could not be created').waitFor();
  await page.getByRole('button', { name: 'Reload' }).click();
  await waitForHome(page);
});

journey('the session token is removed from the URL and the history', async ({ page, sandbox, open, getPath }) => {
  const token = sandbox.newShopper({ signedIn: true });
  // A set keeps each distinct header once, including `undefined` for a request without one. The
  // comparison below therefore proves that every API request carried this token.
  const tokens = new Set<string | undefined>();
  page.on('request', (request) => {
    if (request.url().includes('/api/')) tokens.add(request.headers().authorization);
  });
  await open(`/?session-token=${token}`);
  await waitForHome(page);
  assert.deepEqual([...tokens], [`Bearer ${token}`]);
  await expectEventually(getPath, '/');
  // The blank tab and this page. Removing the token replaced the entry instead of adding one, so
  // “Back” can't lead to it.
  assert.equal(await page.evaluate(() => history.length), 2);
});

journey('each page has one history entry', async ({ page, open, getPath }) => {
  await open('/', RETURNING_SHOPPER);
  await waitForHome(page);
  // A full page load instead of a click in the app, so the history then spans two documents.
  await page.goto(`${new URL(page.url()).origin}/__react-test`);
  await page.getByRole('link', { name: 'Home', exact: true }).click();
  await waitForHome(page);
  await page.goBack();
  await waitForTestPage(page);
  // The home page must be hidden again after going back, not just covered by the test page.
  await expectEventually(() => page.locator('#angular').isVisible(), false);
  await page.goForward();
  await waitForHome(page);
  await expectEventually(getPath, '/');
});

/** The button of the 404 page links to a lazy-loaded page. */
const LINK_TO_TEST_PAGE: { profile: Profile } = {
  profile: { config: { errorPages: { buttonSref: ['__react-test', { below: '' }] } } },
};
const TEST_PAGE_CHUNK = '**/assets/demoPages-*.js';

/**
 * Reaches the lazy-loaded page by a click inside the app, since a direct visit would not test a
 * failing navigation. The returned locator isn't awaited here; the callers do that.
 */
async function openTestPage(page: Page, open: JourneyContext['open']) {
  await open('/no-such-page', RETURNING_SHOPPER);
  await page.getByRole('link', { name: 'Go Home' }).click();
  return page.getByRole('button', { name: 'Retry' });
}

journey(
  'a page can be retried if its chunk fails to load',
  async ({ page, open }) => {
    await page.route(TEST_PAGE_CHUNK, (route) => route.abort());
    const retry = await openTestPage(page, open);
    await retry.waitFor();
    // Allows the second attempt, which has to succeed in the same document.
    await page.unroute(TEST_PAGE_CHUNK);
    await retry.click();
    await waitForTestPage(page);
  },
  LINK_TO_TEST_PAGE,
);

journey(
  'a page whose chunk only exists in a newer release is opened by a reload',
  async ({ page, open, getPath }) => {
    // Stands for the old release. While it is true, the chunk can't be loaded, however often it is
    // requested.
    let isOld = true;
    await page.route(TEST_PAGE_CHUNK, (route) => (isOld ? route.abort() : route.continue()));
    const retry = await openTestPage(page, open);
    await retry.waitFor();
    // Added after the first page load, so only a further document request, a reload, ends the old
    // release. A retry that merely requested the chunk again would keep failing.
    page.on('request', (request) => {
      if (request.isNavigationRequest()) isOld = false;
    });
    await retry.click();
    await waitForTestPage(page);
    await expectEventually(getPath, '/__react-test');
  },
  LINK_TO_TEST_PAGE,
);

journey(
  'the URL parameter `load-order` adds the order’s items to the cart and opens the checkout',
  async ({ page, sandbox, open }) => {
    // Keeps the order request pending, as the loading dialog could otherwise vanish before it is
    // seen.
    const release = sandbox.holdRequest('GET /orders/:id');
    // The checkout is recognized by its form body, which starts with the token field.
    const checkoutRequest = page.waitForRequest((request) => Boolean(request.postData()?.startsWith('auth_token=')));
    const cartRequest = page.waitForRequest(isCartUpdate);
    await open('/?load-order=7001', { signedIn: true });
    await page.getByRole('dialog', { name: 'Loading Order' }).waitFor();
    // The dialog was seen, so the order may arrive now and its items can go into the cart.
    release();
    const { items } = (await cartRequest).postDataJSON();
    assert.ok(items.some((item: { store_product: { id: number } }) => item.store_product.id === 112));
    await checkoutRequest;
    await page.getByRole('heading').first().waitFor();
  },
);
