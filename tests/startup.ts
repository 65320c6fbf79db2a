import assert from 'node:assert/strict';
import type { Page, Route } from 'playwright-core';
import type { Profile } from '../sandbox/profiles';
import { journey, type JourneyContext } from './harness/journey';
import { measureScriptSize, FIRST_LOAD_LIMIT } from './harness/scriptSize';
import { expectEventually } from './harness/steps';

/** Somebody who has chosen how to shop: nobody asks him. */
const KNOWN = { intent: 'pickup' } as const;

const home = (page: Page) => page.locator('.home').waitFor();
const testPage = (page: Page) => page.getByRole('heading', { name: 'React Test Page' }).waitFor();

journey('a first visit starts one session, shows the home page and asks how to shop', async ({ page, open }) => {
  let sessions = 0;
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/user_sessions')) sessions += 1;
  });
  await open('/');
  await home(page);
  await page.getByRole('dialog').getByText('How would you like to get your groceries?').waitFor();
  assert.equal(sessions, 1);
  await expectEventually(() => page.evaluate(() => window.kovraLoaded), true);
});

journey("the page has the header's shape before the shop's code is there", async ({ page, open }) => {
  let bringCode = () => {};
  const isBrought = new Promise<void>((resolve) => {
    bringCode = resolve;
  });
  await page.route('**/assets/index-*.js', (route) => isBrought.then(() => route.continue()));
  const searchBox = (place: string) => page.locator(`${place} .search-nav`).filter({ visible: true }).boundingBox();
  await open('/', KNOWN);
  const atFirst = await searchBox('#first-look');
  bringCode();
  await home(page);
  await expectEventually(() => searchBox('#angular'), atFirst);
  await expectEventually(() => page.locator('#first-look').count(), 0);
});

journey('a first visit fetches little script', async ({ page, open }) => {
  const script = measureScriptSize(page);
  const following: Route[] = [];
  await page.route('**/assets/{actions,products}-*.js', (route) => void following.push(route));
  await open('/');
  await page.getByRole('dialog').getByText('How would you like to get your groceries?').waitFor();
  await home(page);
  const kilobytes = await script();
  assert.ok(kilobytes < FIRST_LOAD_LIMIT, `${Math.round(kilobytes)} kB`);
  // What follows a press comes before there was one, but none of the above waits for it.
  await expectEventually(() => following.length, 2);
  for (const route of following) await route.continue();
});

journey('a link to another store acts once, without an entry of its own', async ({ page, open, address }) => {
  const changing = page.waitForResponse((reply) => reply.request().method() === 'PATCH');
  await open('/?store_id=205&open_sidecart=true', KNOWN);
  assert.equal((await (await changing).json()).store.id, 205);
  await home(page);
  await expectEventually(address, '/?open_sidecart=true');
  // The blank tab, the page on which his session was kept, this one, and the cart that lies over it.
  await expectEventually(() => page.evaluate(() => history.length), 4);
});

journey('an unknown address is kept, and leads home', async ({ page, open, address }) => {
  await open('/no-such-page', KNOWN);
  await page.getByRole('heading', { name: 'Page not found' }).waitFor();
  await expectEventually(address, '/no-such-page');
  await page.getByRole('link', { name: 'Go Home' }).click();
  await home(page);
  await expectEventually(address, '/');
});

journey('a closed shop says so over the whole window', async ({ page, sandbox, open }) => {
  sandbox.fail('POST /user_sessions', 503, 1, { error: 50301 });
  await open('/', KNOWN);
  await page.getByRole('heading', { name: 'We’re sorry. Our site is down temporarily.' }).waitFor();
  assert.equal(await page.getByRole('dialog').count(), 0);
  await page.getByRole('button', { name: 'Reload' }).click();
  await home(page);
});

journey('the shop opens although the renderer’s code is lost once', async ({ page, open }) => {
  await page.route('**/assets/react-dom-*.js', (route) => route.abort(), { times: 1 });
  await open('/', KNOWN);
  await home(page);
});

journey('a session that cannot start is tried again', async ({ page, sandbox, open }) => {
  sandbox.fail('POST /user_sessions', 500);
  await open('/', KNOWN);
  await page.getByText('Your session could not be created').waitFor();
  await page.getByRole('button', { name: 'Reload' }).click();
  await home(page);
});

journey("a session's token leaves the address for good", async ({ page, sandbox, open, address }) => {
  const token = sandbox.newShopper({ signedIn: true });
  const tokens = new Set<string | undefined>();
  page.on('request', (request) => {
    if (request.url().includes('/api/')) tokens.add(request.headers().authorization);
  });
  await open(`/?session-token=${token}`);
  await home(page);
  assert.deepEqual([...tokens], [`Bearer ${token}`]);
  await expectEventually(address, '/');
  assert.equal(await page.evaluate(() => history.length), 2);
});

journey(
  'the server changes the configuration, and with it the texts',
  async ({ page, open }) => {
    await open('/no-such-page', KNOWN);
    await page.getByRole('link', { name: 'Back to the shelves' }).waitFor();
    await page.getByRole('heading', { name: 'Nowhere' }).waitFor();
  },
  {
    profile: {
      config: {},
      facts: { errorPages: { buttonText: 'Back to the shelves' }, lang: { http404Title: 'Nowhere' } },
    },
  },
);

journey('one press of Back for each page', async ({ page, open, address }) => {
  await open('/', KNOWN);
  await home(page);
  await page.goto(`${new URL(page.url()).origin}/__react-test`);
  await page.getByRole('link', { name: 'Home', exact: true }).click();
  await home(page);
  await page.goBack();
  await testPage(page);
  await expectEventually(() => page.locator('#angular').isVisible(), false);
  await page.goForward();
  await home(page);
  await expectEventually(address, '/');
});

/** The button of an unknown page leads to one with code of its own. */
const TO_TEST_PAGE: { profile: Profile } = {
  profile: { config: { errorPages: { buttonSref: ['__react-test', { below: '' }] } } },
};
const ITS_CODE = '**/assets/demoPages-*.js';

async function askForTestPage(page: Page, open: JourneyContext['open']) {
  await open('/no-such-page', KNOWN);
  await page.getByRole('link', { name: 'Go Home' }).click();
  return page.getByRole('button', { name: 'Retry' });
}

journey(
  'a page whose code is lost opens at the second try',
  async ({ page, open }) => {
    await page.route(ITS_CODE, (route) => route.abort());
    const retry = await askForTestPage(page, open);
    await retry.waitFor();
    await page.unroute(ITS_CODE);
    await retry.click();
    await testPage(page);
  },
  TO_TEST_PAGE,
);

journey(
  'a page that only a newer shop has the code of is loaded with that shop',
  async ({ page, open, address }) => {
    let isOld = true;
    await page.route(ITS_CODE, (route) => (isOld ? route.abort() : route.continue()));
    const retry = await askForTestPage(page, open);
    await retry.waitFor();
    page.on('request', (request) => {
      if (request.isNavigationRequest()) isOld = false;
    });
    await retry.click();
    await testPage(page);
    await expectEventually(address, '/__react-test');
  },
  TO_TEST_PAGE,
);

journey(
  'a link to an order puts its goods into the cart and leads to the checkout',
  async ({ page, sandbox, open }) => {
    const sendOrder = sandbox.holdRequest('GET /orders/:id');
    const leaving = page.waitForRequest((request) => Boolean(request.postData()?.startsWith('auth_token=')));
    const filling = page.waitForRequest((request) => request.method() === 'PUT' && request.url().endsWith('/cart'));
    await open('/?load-order=7001', { signedIn: true });
    await page.getByRole('dialog', { name: 'Loading Order' }).waitFor();
    sendOrder();
    const { items } = (await filling).postDataJSON();
    assert.ok(items.some((item: { store_product: { id: number } }) => item.store_product.id === 112));
    await leaving;
    await page.getByRole('heading').first().waitFor();
  },
);
