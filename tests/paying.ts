/*
 * Drives the checkout of the shop in a browser and checks which requests and page data hold the
 * typed card number. Each entry of `companies` becomes one journey: the watcher starts, the page
 * opens, the entry's `add` enters the card, and the order is placed. Only then is the collected
 * list of places compared with the one path allowed. A last journey has a card declined and pays
 * with PayPal instead.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import type { ProfileName } from '../sandbox/profiles';
import { journey, type Visit } from './harness/journey';

const NUMBER = '5555555555554444';

const READY: Parameters<Visit['open']>[1] = {
  signedIn: 'noah',
  intent: 'pickup',
  storeId: 205,
  cart: [{ id: 1204, quantity: 2 }],
  hasTimeslot: true,
};

/**
 * A string matches any button whose name contains it, ignoring case, so “Paypal” also finds
 * “PayPal”. `first()` avoids the strict mode error when several buttons match.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click();
const ordered = (page: Page) => page.waitForURL(/\/checkout\/confirmation\/\d+/);

/** Types a card into the fields of its company, which stand in a frame. */
async function typeCard(page: Page, number: string) {
  const frame = page.frameLocator('iframe[title="Secure card fields"]');
  await frame.getByLabel('Card number').fill(number);
  await frame.getByLabel('MM/YY').fill('12/30');
  await frame.getByLabel('CVC').fill('123');
}

/** Everything that leaves the page or stays in it, searched for a number when the journey ends. */
function watchFor(page: Page, number: string) {
  const found: string[] = [];
  const search = (place: string, text = '') => {
    // Percent signs without two hex digits are dropped, because `decodeURIComponent` would throw
    // on them. Decoding comes before the separators are removed, so “5555%205555-5555+4444” is
    // found as well.
    if (
      decodeURIComponent(text.replace(/%(?![\da-f]{2})/gi, ''))
        .replace(/[\s+-]/g, '')
        .includes(number)
    )
      found.push(place);
  };
  page.on('console', (message) => search('the console', message.text()));
  page.on('request', (request) => {
    const { pathname } = new URL(request.url());
    search(pathname, `${request.url()} ${JSON.stringify(request.headers())} ${request.postData() ?? ''}`);
  });
  return async () => {
    const kept = await page.evaluate(async () => {
      const databases = await Promise.all(
        (await indexedDB.databases()).map(
          ({ name = '' }) =>
            new Promise((resolve) => {
              const opening = indexedDB.open(name);
              opening.onsuccess = () => {
                const { result } = opening;
                const stores = [...result.objectStoreNames];
                // A transaction over an empty list of stores would throw, so a database without
                // stores counts as empty text.
                if (!stores.length) return resolve('');
                const all = result
                  .transaction(stores)
                  .objectStore(stores[0] as string)
                  .getAll();
                all.onsuccess = () => resolve(all.result);
              };
            }),
        ),
      );
      const { cookie, documentElement } = document;
      // `outerHTML` doesn't contain what was typed into a field, so the current values are read
      // separately. Fields inside iframes belong to other documents and are not included.
      const fields = [...document.querySelectorAll('input')].map(({ value }) => value);
      return JSON.stringify([
        databases,
        { ...localStorage },
        { ...sessionStorage },
        history.state,
        cookie,
        fields,
        documentElement.outerHTML,
      ]);
    });
    search('the page', kept);
    return found;
  };
}

interface Company {
  name: string;
  profile: ProfileName;
  /** Where the number may go: to the company. */
  takes: string;
  add: (page: Page) => Promise<void>;
}

const companies: Company[] = [
  {
    name: 'Stripe',
    profile: 'inAppCheckout',
    takes: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await press(page, 'Continue');
    },
  },
];

for (const { name, profile, takes, add } of companies)
  journey(
    `${name} takes a new card, whose number nobody else hears of`,
    async ({ page, open }) => {
      // Listeners miss earlier events, so they are added before the page opens.
      const search = watchFor(page, NUMBER);
      await open('/checkout/payment', READY);
      await press(page, 'Credit Card');
      await add(page);
      await page.getByText('MasterCard ending in 4444').waitFor();
      await press(page, 'Place Order');
      await ordered(page);
      // The list has one entry per find, so a second request with the number fails the test even
      // if it goes to the allowed path.
      assert.deepEqual(await search(), [takes]);
    },
    { profile },
  );

journey(
  'a refused card is told; PayPal takes the order instead, also after a look back',
  async ({ page, open }) => {
    await open('/checkout/payment', READY);
    await press(page, 'Credit Card');
    await typeCard(page, '4000000000000002');
    await press(page, 'Continue');
    await page.getByText('Visa ending in 0002').waitFor();
    await press(page, 'Place Order');
    await page.getByText('Your card was declined. Please pay with another one.').waitFor();
    await press(page, 'Ok');
    await press(page, 'Paypal');
    await press(page, 'Place Order');
    // The link shows that the order has reached the PayPal step, so going back really leaves that
    // step.
    await page.getByRole('link', { name: 'Pay now' }).waitFor();
    await page.goBack();
    await press(page, 'Place Order');
    await page.getByRole('link', { name: 'Pay now' }).click();
    await ordered(page);
  },
  { profile: 'olderCheckout' },
);
