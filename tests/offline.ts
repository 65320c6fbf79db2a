/*
 * Tests what happens to the shop when the connection fails. The first journey loses the connection
 * briefly, then for longer, and expects the page to come back as it was. The second runs once for
 * each entry of a table of lists: it changes products online, during a pending request and
 * offline, closes the tab and expects a later visit to deliver everything. The result is read from
 * the server’s API, not from the page, so changes that exist only in the browser do not count.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { CartItem } from '../app/shared/records/cart';
import { type Profile, profiles } from '../sandbox/profiles';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { signedIn: true, intent: 'pickup', storeId: 312 } as const;

/** Waits until the service worker has cached the shop. */
const waitForCache = (page: Page) =>
  expectEventually(() => page.evaluate(async () => Boolean(await caches.match('/'))), true);

journey(
  'a short loss of connection is ignored; a longer one shows the loyalty card and then restores the page',
  async ({ page, open, getPath }) => {
    const updates: string[] = [];
    // Browsing, losing the connection and reconnecting must not send any changes, so this list has
    // to stay empty.
    page.on('request', (request) => request.method() === 'PUT' && updates.push(request.url()));
    await open('/shop/categories/102', shopper);
    await open('/shop/categories/101');
    // Without a filled cache, the browser could not show any page of the shop once it is offline.
    await waitForCache(page);
    const setOnline = (isOnline: boolean) => page.context().setOffline(!isOnline);
    // The connection returns at once, well within the buffer of 1500 ms, so the products must stay
    // on screen.
    await setOnline(false);
    await setOnline(true);
    await page.getByRole('group', { name: 'Product' }).first().waitFor();
    // A position to recognise later: after reconnecting, the page has to return to it.
    await page.evaluate(() => window.scrollTo(0, 900));
    await setOnline(false);
    await page.getByRole('img', { name: 'Barcode' }).waitFor();
    await expectEventually(getPath, '/offline');
    await setOnline(true);
    await page.getByRole('button', { name: 'Connect' }).click();
    await page.getByRole('group', { name: 'Product' }).first().waitFor();
    await expectEventually(getPath, '/shop/categories/101');
    await expectEventually(() => page.evaluate(() => window.scrollY), 900);
    assert.deepEqual(updates, []);
    // Leads straight to the previous category, so the offline page may not leave an entry of its
    // own in the history.
    await page.goBack();
    await expectEventually(getPath, '/shop/categories/102');
    await page.getByRole('heading', { level: 1 }).waitFor();
  },
  // A longer buffer for busy machines.
  { only: 'phone', profile: { config: { offlineBuffer: 1500 } } },
);

/** Fetches the items of a list with the session token from the browser. */
const readServer = (page: Page, path: string): Promise<Record<string, unknown>> =>
  page.evaluate(async (path) => {
    // IndexedDB reports results through events, so the reading is wrapped in a promise. This code
    // runs in the browser and can’t use variables of the test, apart from the path passed to it.
    const token = await new Promise((resolve) => {
      const opening = indexedDB.open('kovra');
      opening.onsuccess = () => {
        const reading = opening.result.transaction('keyvaluepairs').objectStore('keyvaluepairs').get('session-token');
        reading.onsuccess = () => resolve(reading.result);
      };
    });
    const reply = await fetch(`/api/v2/${path}`, { headers: { Authorization: `Bearer ${token}` } });
    const { items } = (await reply.json()) as { items: CartItem[] };
    // Turns each item into one entry: quantity 2 with the comment “Ripe” gives “2 Ripe”, and
    // quantity 3 without one gives “3” after trimming. Custom items are listed under their name,
    // others under their ID.
    return Object.fromEntries(
      items.map(({ id, pseudo_product, quantity, comment }) => [
        pseudo_product?.name ?? id,
        `${quantity} ${comment ?? ''}`.trim(),
      ]),
    );
  }, path);

const line = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name });

/**
 * Products changed online, while a request is pending, and offline: the first gets a higher quantity, the second a
 * note, the third is removed.
 */
const PRODUCTS = {
  before: [
    [101, 'Gala Apples'],
    [502, 'Whole Milk'],
    [701, 'Spaghetti'],
  ],
  while: [
    [112, 'Bananas'],
    [543, 'Large Eggs'],
    [702, 'Penne'],
  ],
  after: [
    [133, 'Lemons'],
    [546, 'Salted Butter'],
    [703, 'Fusilli'],
  ],
} as const;
type Moment = keyof typeof PRODUCTS;

/**
 * All nine products start with a quantity of 2, so an increased one is recognised by its 3.
 */
const cart = Object.values(PRODUCTS).flatMap((products) => products.map(([id]) => ({ id, quantity: 2 })));

interface ListSetup {
  /**
   * Used twice: to delay the matching PUT request and to read the list from the server.
   */
  apiPath: string;
  pagePath: string;
  profile: Profile;
  /**
   * Runs before the list is opened, for lists that need some preparation.
   */
  begin?: (phone: Page, visit: (path: string) => Promise<unknown>) => Promise<void>;
  /**
   * Resolves when the phone is ready for offline changes, which may include waiting for the
   * offline page.
   */
  goOffline: (phone: Page) => Promise<void>;
  note: (phone: Page, name: string) => Promise<void>;
  /**
   * Name of the remove button within the product’s line.
   */
  remove: RegExp;
  /** Change that only this list supports. */
  addExtraItem?: (phone: Page, moment: Moment) => Promise<void>;
  /** Checks a page that is opened offline. */
  showsOffline?: (phone: Page) => Promise<void>;
}

const lists: Record<string, ListSetup> = {
  'the cart': {
    apiPath: 'cart',
    pagePath: '/side-cart',
    // Delays the offline page, so that the cart can still be changed.
    profile: { config: { offlineBuffer: 60_000 } },
    // Applies to the whole browser context, so other tabs lose the connection too.
    goOffline: (phone) => phone.context().setOffline(true),
    async note(phone, name) {
      await line(phone, name).getByRole('button', { name: 'Add Note' }).click();
      await phone.getByRole('textbox', { name: 'Item notes' }).fill('Ripe');
      await phone.getByRole('button', { name: 'Save Note' }).click();
    },
    remove: /^Remove .* from my cart/,
  },
  'the in-store list': {
    apiPath: 'user_lists/default',
    pagePath: '/list/review',
    profile: profiles.inStoreList,
    // Transfers the prepared cart to the in-store list, which is otherwise not filled with these
    // products.
    async begin(phone, visit) {
      await visit('/cart_transfer?initialContext=pickup&updatedContext=instore');
      await phone.getByRole('button', { name: /^Yes, Transfer/ }).click();
      await phone.waitForURL((url) => url.pathname === '/');
    },
    async goOffline(phone) {
      // The order matters: the offline list can only open from the cache.
      await waitForCache(phone);
      await phone.context().setOffline(true);
      await phone.getByRole('heading', { name: 'Offline List' }).waitFor();
    },
    // There is no button for saving here, so filling the field has to be enough.
    note: (phone, name) => line(phone, name).getByRole('textbox', { name: /^Add/ }).fill('Ripe'),
    remove: /^Delete/,
    // The moment serves as the item’s name, which keeps the three custom items apart.
    async addExtraItem(phone, moment) {
      await phone.getByRole('button', { name: 'Add a custom item' }).click();
      await phone.getByRole('textbox', { name: 'Type in an item' }).fill(moment);
      await phone.keyboard.press('Enter');
    },
    async showsOffline(phone) {
      await phone.getByRole('link', { name: /^Shopping List/ }).click();
      // One product changed online, one changed offline and the custom item added offline must all
      // be there, while the product removed offline must be gone.
      for (const name of ['Gala Apples', 'Lemons', 'after']) await line(phone, name).waitFor();
      await expectEventually(() => line(phone, 'Fusilli').count(), 0);
    },
  },
};

for (const [
  name,
  { apiPath, pagePath, profile, begin, goOffline, note, remove, addExtraItem, showsOffline },
] of Object.entries(lists))
  journey(
    `changes to ${name} made online, during a pending request and offline are sent on the next visit`,
    async ({ page, open, sandbox }) => {
      // An image instead of a page of the shop: the session and cart are prepared, but this tab
      // runs no shop code that could send changes itself.
      await open('/icon.svg', { ...shopper, cart });
      const phone = await page.context().newPage();
      // The new tab has no address yet, so paths are resolved against the first tab.
      const visit = (path: string) => phone.goto(new URL(path, page.url()).href);
      await begin?.(phone, visit);
      await visit(pagePath);
      const expected: Record<string, unknown> = {};
      for (const [moment, [increased, noted, removed]] of Object.entries(PRODUCTS)) {
        // A minute is far longer than the remaining steps, so the request is still unanswered when
        // the connection is cut.
        if (moment === 'while') sandbox.delay(`PUT /${apiPath}`, 60_000);
        if (moment === 'after') await goOffline(phone);
        await line(phone, increased[1])
          .getByRole('button', { name: /^Add item/ })
          .click();
        await note(phone, noted[1]);
        await line(phone, removed[1]).getByRole('button', { name: remove }).click();
        await addExtraItem?.(phone, moment as Moment);
        // Entries for removed products are left out, so a product that survives on the server
        // fails the comparison. Without custom items, Object.assign ignores the undefined
        // argument.
        Object.assign(expected, { [increased[0]]: '3', [noted[0]]: '2 Ripe' }, addExtraItem && { [moment]: '1' });
      }
      // Whatever the tab held only in memory is lost here. The changes have to come from the
      // browser’s storage.
      await phone.close();

      // Pending changes are sent automatically, even if the next page is opened offline.
      const next = showsOffline ? await page.context().newPage() : page;
      if (!showsOffline) await page.context().setOffline(false);
      await next.goto(new URL(pagePath, page.url()).href);
      await showsOffline?.(next);
      await page.context().setOffline(false);
      // Sending takes a while after the visit, so the server is asked until both sides match.
      await expectEventually(() => readServer(next, apiPath), expected);
      if (next !== page) await open(pagePath);
      await line(page, 'Gala Apples').waitFor();
    },
    { only: 'phone', profile },
  );
