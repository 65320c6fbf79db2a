/*
 * Covers choosing how and where to shop: on a first visit, after a failed script load, from a host
 * page, by URL and on the map. Most journeys click through the selector, wait until it closes, and
 * then check what was sent to the server, either the saved selection or the context header of the
 * product requests. Waits for requests are created before the click that causes them, because a
 * request that has already passed would not be seen.
 */
import assert from 'node:assert/strict';
import type { Page, Request } from 'playwright-core';
import { sendHostMessage, sendUntilReply } from './harness/host';
import { journey } from './harness/journey';
import { expectEventually, waitForSelectorToClose } from './harness/steps';

const CART = [{ id: 101, quantity: 2 }];
const DAIRY = '/shop/categories/5';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true });
/**
 * Saving a selection is recognized by this method alone; journeys add a URL check where they need
 * one.
 */
const isPatch = (request: Request) => request.method() === 'PATCH';

/** Decodes the shopper's context from the request header. */
const getContext = async (request: Request) =>
  JSON.parse(Buffer.from((await request.headerValue('User-Context')) ?? 'e30=', 'base64').toString());

/** Waits until the products of this store are fetched. */
const waitForProductsOf = (page: Page, storeId: number) =>
  page.waitForRequest(
    async (request) => request.url().includes('/store_products') && (await getContext(request)).StoreId === storeId,
  );

/** Opens the selector like a host page. */
const openSelector = (page: Page, shoppingSelectorTarget?: string) =>
  sendHostMessage(page, 'kovra-open-context-selector', shoppingSelectorTarget ? { shoppingSelectorTarget } : undefined);

journey('a first visit selects pickup and a store', async ({ page, open, isPhone }) => {
  await open(DAIRY);
  await page.getByRole('heading', { name: 'WELCOME!' }).waitFor();
  await button(page, 'Pickup').click();
  // Matches only a product request that already carries the new store, so one sent for an earlier
  // context doesn't count.
  const productRequest = waitForProductsOf(page, 205);
  await button(page, 'Select Dunmore Ninth Street').click();
  await waitForSelectorToClose(page);
  // The whole context is compared, so an additional field in the header fails the journey too.
  assert.deepEqual(await getContext(await productRequest), { StoreId: 205, FulfillmentType: 'pickup' });
  if (!isPhone) await page.locator('nav, header').getByText('Dunmore Ninth Street').first().waitFor();
});

journey('a first visit selects delivery, which requires a served postal code', async ({ page, open, isPhone }) => {
  const searches: string[] = [];
  page.on('request', (request) => request.url().includes('/retailer_slugs') && searches.push(request.url()));
  await open('/');
  await button(page, 'Delivery').click();
  const code = page.getByRole('textbox', { name: 'Enter zip code' });
  await code.press('Enter');
  await page.getByText('Enter a valid Zip code to continue').waitFor();
  // The empty code was rejected in the browser: no lookup was sent for it.
  assert.deepEqual(searches, []);
  await code.fill('99999');
  await code.press('Enter');
  await page.getByText('Delivery to 99999 not currently available').waitFor();
  // The wait begins after the rejected code 99999, so it resolves with the request for 12345.
  const saving = page.waitForRequest((request) => isPatch(request) && request.url().endsWith('/user/context'));
  await code.fill('12345');
  await code.press('Enter');
  await waitForSelectorToClose(page);
  const { intent, deliveryPostalCode } = (await saving).postDataJSON();
  assert.deepEqual([intent, deliveryPostalCode], ['delivery', '12345']);
  if (!isPhone) await page.locator('nav, header').getByText('12345').first().waitFor();
});

journey('a selection continues after “Retry” if its chunk fails to load', async ({ page, open }) => {
  const chunk = '**/assets/actions-*.js';
  await page.route(chunk, (route) => route.abort());
  await open('/');
  await page.locator('.mode-chooser').getByRole('button', { name: 'Pickup' }).click();
  const retry = button(page, 'Retry');
  await retry.waitFor();
  // The route must be removed before “Retry”, or the second attempt would be aborted as well.
  await page.unroute(chunk);
  await retry.click();
  await button(page, 'Select Dunmore Ninth Street').click();
  await waitForSelectorToClose(page);
});

journey('changing the store shows price changes, and can be cancelled or confirmed', async (context) => {
  const { page, sandbox, open, getPath } = context;
  const changes: string[] = [];
  await open(`${DAIRY}?page=2`, { intent: 'pickup', storeId: 312, cart: CART });
  await page.getByRole('heading', { name: 'Dairy & Eggs' }).first().waitFor();
  // Listens only after the page has loaded, so `changes` holds nothing from the start of the
  // session.
  page.on('request', (request) => isPatch(request) && changes.push(request.url()));
  const pickStore = async () => {
    // Prepares one successful comparison that reports a higher price for product 101, from 0.69 to
    // 0.99. It is set up again for each pick, since it covers a single request.
    sandbox.fail('POST /cart/compare/store', 200, 1, {
      product_pricing: [{ id: 101, new_price: 0.99, old_price: 0.69 }],
    });
    await button(page, 'Select Dunmore Ninth Street').click();
    await page.getByText('Pricing Change').waitFor();
  };
  await openSelector(page, 'storeSelector');
  await pickStore();
  await button(page, 'Cancel').click();
  await page.getByText('Pricing Change').waitFor({ state: 'detached' });
  // Cancelling must not save anything: no PATCH was sent since the listener was added.
  assert.deepEqual(changes, []);

  await pickStore();
  const productRequest = waitForProductsOf(page, 205);
  await button(page, 'Continue Anyway').click();
  await waitForSelectorToClose(page);
  await productRequest;
  // The category stays open, but `?page=2` is gone after the store has changed.
  await expectEventually(getPath, DAIRY);
});

journey('a host page can fetch the stores and open the selector', async ({ page, open }) => {
  await open('/404', { intent: 'pickup', storeId: 312 });
  await page.getByRole('heading', { name: 'Page not found' }).waitFor();
  const { stores } = await sendUntilReply(page, 'kovra-get-stores', 'kovra-stores');
  assert.equal((stores as unknown[]).length, 7);
  // Without a target the selector starts at its welcome step; with `storeSelector`, as in other
  // journeys, it goes straight to the stores.
  await openSelector(page);
  await page.getByRole('heading', { name: 'WELCOME!' }).waitFor();
  await page.keyboard.press('Escape');
  await waitForSelectorToClose(page);
});

journey('`/shopping-mode` opens the selector on the home page', async ({ page, open, getPath }) => {
  await open('/shopping-mode', { intent: 'pickup', storeId: 312 });
  await page.getByRole('heading', { name: 'WELCOME!' }).waitFor();
  await expectEventually(getPath, '/');
});

journey('a store can be selected on the map', async ({ page, open, isPhone }) => {
  await open('/404', { intent: 'pickup', storeId: 312 });
  await page.getByRole('heading', { name: 'Page not found' }).waitFor();
  await openSelector(page, 'storeSelector');
  await page.getByRole('searchbox').fill('Charlotte');
  await page.getByRole('searchbox').press('Enter');
  // Once this store has disappeared, the list shows the result of the search and the map can be
  // opened.
  await button(page, 'Select Dunmore Cameron Village').waitFor({ state: 'detached' });
  await button(page, 'Show Map').click();
  // On a phone, one finger scrolls the page instead of the map.
  const touch = await page.locator('.store-map canvas').evaluate((canvas) => getComputedStyle(canvas).touchAction);
  // `pan-y` leaves vertical swipes to the browser. It has to be present on a phone and absent on a
  // desktop.
  assert.equal(touch.includes('pan-y'), isPhone);
  const saving = page.waitForRequest(isPatch);
  await button(page, 'Dunmore Park Road').click();
  assert.equal((await saving).postDataJSON().store_id, 644);
  await waitForSelectorToClose(page);
});
