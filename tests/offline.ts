import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { CartItem } from '../app/shared/records/cart';
import { type Profile, profiles } from '../sandbox/profiles';
import { journey } from './harness/journey';
import { expectEventually } from './harness/steps';

const shopper = { signedIn: true, intent: 'pickup', storeId: 312 } as const;

/** From then on the phone can do without a connection. */
const isKept = (page: Page) => expectEventually(() => page.evaluate(async () => Boolean(await caches.match('/'))), true);

journey(
  'a drop of a moment isn’t seen; after a longer one the phone shows the loyalty card, and leads back',
  async ({ page, open, address }) => {
    const puts: string[] = [];
    page.on('request', (request) => request.method() === 'PUT' && puts.push(request.url()));
    await open('/shop/categories/102', shopper);
    await open('/shop/categories/101');
    await isKept(page);
    const online = (isOnline: boolean) => page.context().setOffline(!isOnline);
    await online(false);
    await online(true);
    await page.getByRole('group', { name: 'Product' }).first().waitFor();
    await page.evaluate(() => window.scrollTo(0, 900));
    await online(false);
    await page.getByRole('img', { name: 'Barcode' }).waitFor();
    await expectEventually(address, '/offline');
    await online(true);
    await page.getByRole('group', { name: 'Product' }).first().waitFor();
    await expectEventually(address, '/shop/categories/101');
    await expectEventually(() => page.evaluate(() => window.scrollY), 900);
    assert.deepEqual(puts, []);
    await page.goBack();
    await expectEventually(address, '/shop/categories/102');
    await page.getByRole('heading', { level: 1 }).waitFor();
  },
  // A moment is long on a busy machine.
  { only: 'phone', profile: { config: { offlineBuffer: 1500 } } },
);

/** What the server has, asked for with the token that the shop keeps in the browser. */
const readServer = (page: Page, path: string): Promise<Record<string, unknown>> =>
  page.evaluate(async (address) => {
    const token = await new Promise((resolve) => {
      const opening = indexedDB.open('kovra');
      opening.onsuccess = () => {
        const reading = opening.result.transaction('keyvaluepairs').objectStore('keyvaluepairs').get('session-token');
        reading.onsuccess = () => resolve(reading.result);
      };
    });
    const reply = await fetch(`/api/v2/${address}`, { headers: { Authorization: `Bearer ${token}` } });
    const { items } = (await reply.json()) as { items: CartItem[] };
    return Object.fromEntries(
      items.map(({ id, pseudo_product, quantity, comment }) => [
        pseudo_product?.name ?? id,
        `${quantity} ${comment ?? ''}`.trim(),
      ]),
    );
  }, path);

const line = (page: Page, name: string) => page.getByRole('listitem').filter({ hasText: name });

/** Goods that change before, while and after the connection goes: of one there is more, one gets a note, one goes. */
const GOODS = {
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
type Moment = keyof typeof GOODS;

const cart = Object.values(GOODS).flatMap((goods) => goods.map(([id]) => ({ id, quantity: 2 })));

interface Place {
  path: string;
  address: string;
  profile: Profile;
  begin?: (phone: Page, visit: (address: string) => Promise<unknown>) => Promise<void>;
  goOffline: (phone: Page) => Promise<void>;
  note: (phone: Page, name: string) => Promise<void>;
  remove: RegExp;
  /** Something that only this place takes. */
  more?: (phone: Page, moment: Moment) => Promise<void>;
  /** What shows in a page that is opened without a connection. */
  showsOffline?: (phone: Page) => Promise<void>;
}

const places: Record<string, Place> = {
  'the cart': {
    path: 'cart',
    address: '/side-cart',
    // The page stays, so that it can be changed.
    profile: { config: { offlineBuffer: 60_000 } },
    goOffline: (phone) => phone.context().setOffline(true),
    async note(phone, name) {
      await line(phone, name).getByRole('button', { name: 'Add Note' }).click();
      await phone.getByRole('textbox', { name: 'Item notes' }).fill('Ripe');
      await phone.getByRole('button', { name: 'Save Note' }).click();
    },
    remove: /^Remove .* from my cart/,
  },
  'the list for the store': {
    path: 'user_lists/default',
    address: '/list/review',
    profile: profiles.inStoreList,
    async begin(phone, visit) {
      await visit('/cart_transfer?initialContext=pickup&updatedContext=instore');
      await phone.getByRole('button', { name: /^Yes, Transfer/ }).click();
      await phone.waitForURL((url) => url.pathname === '/');
    },
    async goOffline(phone) {
      await isKept(phone);
      await phone.context().setOffline(true);
      await phone.getByRole('heading', { name: 'Offline List' }).waitFor();
    },
    note: (phone, name) => line(phone, name).getByRole('textbox', { name: /^Add/ }).fill('Ripe'),
    remove: /^Delete/,
    async more(phone, moment) {
      await phone.getByRole('button', { name: 'Add a custom item' }).click();
      await phone.getByRole('textbox', { name: 'Type in an item' }).fill(moment);
      await phone.keyboard.press('Enter');
    },
    async showsOffline(phone) {
      await phone.getByRole('link', { name: /^Shopping List/ }).click();
      for (const name of ['Gala Apples', 'Lemons', 'after']) await line(phone, name).waitFor();
      await expectEventually(() => line(phone, 'Fusilli').count(), 0);
    },
  },
};

for (const [name, { path, address, profile, begin, goOffline, note, remove, more, showsOffline }] of Object.entries(
  places,
))
  journey(
    `${name} is changed before, while and after the connection goes; the next visit brings what is left to the server`,
    async ({ page, open, sandbox }) => {
      await open('/icon.svg', { ...shopper, cart });
      const phone = await page.context().newPage();
      const visit = (path: string) => phone.goto(new URL(path, page.url()).href);
      await begin?.(phone, visit);
      await visit(address);
      const expected: Record<string, unknown> = {};
      for (const [moment, [grown, noted, gone]] of Object.entries(GOODS)) {
        if (moment === 'while') sandbox.delay(`PUT /${path}`, 60_000);
        if (moment === 'after') await goOffline(phone);
        await line(phone, grown[1])
          .getByRole('button', { name: /^Add item/ })
          .click();
        await note(phone, noted[1]);
        await line(phone, gone[1]).getByRole('button', { name: remove }).click();
        await more?.(phone, moment as Moment);
        Object.assign(expected, { [grown[0]]: '3', [noted[0]]: '2 Ripe' }, more && { [moment]: '1' });
      }
      await phone.close();

      // The server hears of it by itself, whether or not the next page had a connection at first.
      const next = showsOffline ? await page.context().newPage() : page;
      if (!showsOffline) await page.context().setOffline(false);
      await next.goto(new URL(address, page.url()).href);
      await showsOffline?.(next);
      await page.context().setOffline(false);
      await expectEventually(() => readServer(next, path), expected);
      if (next !== page) await open(address);
      await line(page, 'Gala Apples').waitFor();
    },
    { only: 'phone', profile },
  );
