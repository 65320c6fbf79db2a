import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { type Profile, type ProfileName, profiles } from '../sandbox/profiles';
import { inAppCheckout } from '../sandbox/profiles/inAppCheckout';
import { parties } from '../sandbox/profiles/parties';
import { journey, type JourneyContext } from './harness/journey';
import { clickButton, expectEventually } from './harness/steps';

const NUMBER = '5555555555554444';

const READY: Parameters<JourneyContext['open']>[1] = {
  signedIn: 'noah',
  intent: 'pickup',
  storeId: 205,
  cart: [{ id: 1204, quantity: 2 }],
  hasTimeslot: true,
};

const ordered = (page: Page) => page.waitForURL(/\/checkout\/confirmation\/\d+/);

const FIELDS = { number: 'Card number', expiry: 'MM/YY', cvc: 'CVC' };

/** Types a card into the fields of its company: they stand in a frame, or in one each. */
async function typeCard(page: Page, number: string) {
  for (const [field, value] of Object.entries({ number, expiry: '12/30', cvc: '123' }))
    await page
      .frameLocator(`iframe[title^="Secure card fields"][title*="${field}"]`)
      .getByLabel(FIELDS[field as keyof typeof FIELDS])
      .fill(value);
}

/** The same on a page of the company's, which stands in a frame. */
async function fillPage(page: Page, frame: string, button: string) {
  const form = page.frameLocator(frame);
  await form.getByLabel('Card number').fill(NUMBER);
  await form.getByLabel('MM/YY').fill('12/30');
  await form.getByLabel('CVC').fill('123');
  await form.getByRole('button', { name: button }).click();
}

/** Everything that leaves the page or stays in it, searched for a number when the journey ends. */
function watchFor(page: Page, number: string) {
  const found: string[] = [];
  const search = (place: string, text = '') => {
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
      const fields = [...document.querySelectorAll('input')].map(({ value }) => value);
      return JSON.stringify([
        databases,
        { ...localStorage },
        { ...sessionStorage },
        history.state,
        cookie,
        fields,
        documentElement.outerHTML,
        performance.getEntriesByType('resource').map(({ name }) => name),
      ]);
    });
    search('the page', kept);
    return found;
  };
}

interface Company {
  name: string;
  profile: ProfileName | Profile;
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
      await clickButton(page, 'Continue');
    },
  },
  {
    name: 'Authorize.Net',
    profile: 'authorizeNet',
    takes: '/customer/addPayment',
    async add(page) {
      await clickButton(page, 'Add Card');
      await fillPage(page, '#iframeAuthorizeNet', 'Save');
    },
  },
  {
    name: 'Braintree',
    profile: 'braintree',
    takes: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await clickButton(page, 'Add Card');
    },
  },
  {
    name: 'Colpay',
    profile: 'colpay',
    takes: '/card-tokens',
    async add(page) {
      await page.getByLabel('Card Holder Name').fill('Noah Brooks');
      await page.getByLabel('ZIP Code').fill('27701');
      await typeCard(page, NUMBER);
      await clickButton(page, 'Add New Card');
    },
  },
  {
    name: 'First Data',
    // Here the number is typed into the shop's page, which others watch.
    profile: { ...profiles.firstData, config: { ...inAppCheckout.config, ...parties.config } },
    takes: '/v1/securitytokens',
    async add(page) {
      await page.getByLabel('Card Number').fill(NUMBER);
      await page.getByLabel('Card Holder Name').fill('Noah Brooks');
      await page.getByLabel('Select Month').selectOption('December');
      await page.getByLabel('Select Year').selectOption({ index: 5 });
      await page.getByLabel('CVV Code').fill('123');
      await page.getByLabel('ZIP Code').fill('27701');
      await page.getByLabel('Card Description').fill('MasterCard');
      await clickButton(page, 'Add your card');
    },
  },
  {
    name: 'First Data with hosted fields',
    profile: 'firstDataV2',
    takes: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await page.getByLabel('ZIP Code').fill('27701');
      await page.getByLabel('Card Description').fill('MasterCard');
      await clickButton(page, 'Add your card');
    },
  },
  {
    name: 'Vantiv, behind a bot check,',
    profile: {
      ...profiles.vantiv,
      config: { ...inAppCheckout.config, googleRecaptcha: { paymentsEnabled: true } },
    },
    takes: '/',
    async add(page) {
      await page.getByLabel("I'm not a robot").click();
      await fillPage(page, '#iframeVantiv', 'Use this card');
    },
  },
];

for (const { name, profile, takes, add } of companies)
  journey(
    `${name} takes a new card, whose number nobody else hears of`,
    async ({ page, open }) => {
      const search = watchFor(page, NUMBER);
      await open('/checkout/v2/review', READY);
      await page.getByLabel('First name').fill('Noah');
      await page.getByLabel('Last name').fill('Brooks');
      await page.getByLabel('Phone').fill('9195550142');
      await clickButton(page, /^Save$/);
      await page.getByRole('radio', { name: 'Credit Card', exact: true }).check();
      await add(page);
      await clickButton(page, 'Place Order');
      await ordered(page);
      assert.deepEqual([...new Set(await search())], [takes]);
    },
    // The forms of the others differ little on a desktop.
    { profile, only: name === 'Stripe' ? undefined : 'phone' },
  );

journey(
  'a refused card is told; PayPal takes the order instead, also after a look back',
  async ({ page, open }) => {
    await open('/checkout/payment', READY);
    await clickButton(page, 'Credit Card');
    await typeCard(page, '4000000000000002');
    await clickButton(page, 'Continue');
    await page.getByText('Visa ending in 0002').waitFor();
    await clickButton(page, 'Place Order');
    await page.getByText('Your card was declined. Please pay with another one.').waitFor();
    await clickButton(page, 'Ok');
    await clickButton(page, 'Paypal');
    await clickButton(page, 'Place Order');
    await page.getByRole('link', { name: 'Pay now' }).waitFor();
    await page.goBack();
    await clickButton(page, 'Place Order');
    await page.getByRole('link', { name: 'Pay now' }).click();
    await ordered(page);
  },
  { profile: 'olderCheckout' },
);

journey(
  'who writes a new address saves it before he goes on, and an order that is placed right after its tip was typed has it',
  async ({ page, open }) => {
    await open('/checkout/reservation/address', { ...READY, signedIn: 'olivia', intent: 'delivery' });
    await clickButton(page, /Add New Address/);
    await expectEventually(() => page.getByRole('button', { name: 'Continue' }).count(), 0);
    await clickButton(page, 'Cancel');
    await clickButton(page, 'Continue');
    await page.getByText('Your time slot will expire in').waitFor();
    await clickButton(page, 'Continue');
    await page.getByText('Custom Amount').click();
    await page.locator('.tip-number-value input').fill('7.25');
    await clickButton(page, 'Place Order');
    await ordered(page);
    await page.getByText('$7.25').waitFor();
  },
  { profile: 'olderCheckout', only: 'desktop' },
);
