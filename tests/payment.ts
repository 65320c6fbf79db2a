/*
 * Adds cards in the checkout through several payment providers and checks that the card number
 * reaches only the path each of them names. A table of providers supplies the profile, the path
 * and the steps for its own form, and one loop turns each entry into a journey with the same frame
 * around it: detect, open, fill in the contact, add the card, order, compare. Separate journeys
 * cover the card of an edited order, a declined card with PayPal as the way out, and the older
 * checkout with its address and tip.
 */
import assert from 'node:assert/strict';
import type { Page } from 'playwright-core';
import { type Profile, type ProfileName, profiles } from '../sandbox/profiles';
import { inAppCheckout } from '../sandbox/profiles/inAppCheckout';
import { thirdParties } from '../sandbox/profiles/thirdParties';
import { journey, type Shopper } from './harness/journey';
import { CARD_EXPIRY, clickButton, expectEventually } from './harness/steps';

const NUMBER = '5555555555554444';

const READY: Shopper = {
  signedIn: 'noah',
  intent: 'pickup',
  storeId: 205,
  cart: [{ id: 1204, quantity: 2 }],
  hasTimeslot: true,
};

const waitForConfirmation = (page: Page) => page.waitForURL(/\/checkout\/confirmation\/\d+/);

/**
 * The keys are also looked for in the iframe titles, so they must match the keys of the object in
 * `typeCard`.
 */
const FIELDS = { number: 'Card number', expiry: 'MM/YY', cvc: 'CVC' };

/** Fills the provider's card fields, which are in one or several iframes. */
async function typeCard(page: Page, number: string) {
  // Each field is located on its own, by an iframe title that starts with “Secure card fields” and
  // contains “number”, “expiry” or “cvc”. One iframe that has all three words in its title works
  // as well as three iframes with one word each.
  for (const [field, value] of Object.entries({ number, expiry: CARD_EXPIRY, cvc: '123' }))
    await page
      .frameLocator(`iframe[title^="Secure card fields"][title*="${field}"]`)
      .getByLabel(FIELDS[field as keyof typeof FIELDS])
      .fill(value);
}

/** Fills the provider's card page, which is shown in an iframe. */
async function fillPage(page: Page, frame: string, button: string) {
  const form = page.frameLocator(frame);
  await form.getByLabel('Card number').fill(NUMBER);
  await form.getByLabel('MM/YY').fill(CARD_EXPIRY);
  await form.getByLabel('CVC').fill('123');
  // The button belongs to the form in the iframe, so it is looked up there and not in the page.
  await form.getByRole('button', { name: button }).click();
}

/**
 * Searches console, requests, DOM and storage for a card number. The returned function resolves to the places where it
 * was found.
 */
function detectNumber(page: Page, number: string) {
  const found: string[] = [];
  const search = (place: string, text = '') => {
    // Stray percent signs would make `decodeURIComponent` throw, so they go first: “100% 5555”
    // becomes “100 5555”. Spaces, plus signs and hyphens are removed after decoding, so that a
    // grouped or encoded number still matches the plain digits.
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
    // URL, headers and body are searched together, and a find is recorded under the path alone,
    // without host or query. That is the form `tokenPath` has to have.
    search(pathname, `${request.url()} ${JSON.stringify(request.headers())} ${request.postData() ?? ''}`);
  });
  return async () => {
    const pageData = await page.evaluate(async () => {
      const databases = await Promise.all(
        (await indexedDB.databases()).map(
          ({ name = '' }) =>
            new Promise((resolve) => {
              const opening = indexedDB.open(name);
              opening.onsuccess = () => {
                const { result } = opening;
                const stores = [...result.objectStoreNames];
                // `transaction` throws if it gets no store names, so an empty database is resolved
                // early.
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
      // Typed text is a property of the input and not part of `outerHTML`, so it has to be
      // collected here. The script runs in the main frame, so a number inside a provider's iframe
      // is not counted as being in the page.
      const fields = [...document.querySelectorAll('input')].map(({ value }) => value);
      // Everything is joined into one string, so a find says only “the page”. The resource entries
      // add the URLs the page has loaded.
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
    search('the page', pageData);
    // The finds of the listeners and of the page share this array, so the result is complete only
    // if the function is called after the order.
    return found;
  };
}

interface Provider {
  name: string;
  /**
   * A name picks an existing profile. An object is a profile spread with its `config` replaced as
   * a whole; within that config, later spreads win over earlier ones.
   */
  profile: ProfileName | Profile;
  /** The only path that may receive the card number. */
  tokenPath: string;
  /**
   * Starts with “Credit Card” chosen and has to end with a card that “Place Order” can use.
   */
  add: (page: Page) => Promise<void>;
}

const providers: Provider[] = [
  {
    name: 'Stripe',
    profile: 'inAppCheckout',
    tokenPath: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await clickButton(page, 'Continue');
    },
  },
  {
    name: 'Authorize.Net',
    profile: 'authorizeNet',
    tokenPath: '/customer/addPayment',
    async add(page) {
      await clickButton(page, 'Add Card');
      await fillPage(page, '#iframeAuthorizeNet', 'Save');
    },
  },
  {
    name: 'Braintree',
    profile: 'braintree',
    tokenPath: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await clickButton(page, 'Add Card');
    },
  },
  {
    name: 'Colpay',
    profile: 'colpay',
    tokenPath: '/card-tokens',
    async add(page) {
      await page.getByLabel('Card Holder Name').fill('Noah Brooks');
      await page.getByLabel('ZIP Code').fill('27701');
      await typeCard(page, NUMBER);
      await clickButton(page, 'Add New Card');
    },
  },
  {
    name: 'First Data',
    // The number is typed into the shop's own page, so this profile also loads the third-party scripts.
    profile: { ...profiles.firstData, config: { ...inAppCheckout.config, ...thirdParties.config } },
    tokenPath: '/v1/securitytokens',
    // These fields are in the page itself, so no frame is involved, and month and year are
    // separate lists. The index counts from 0, so 5 is the sixth option.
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
    tokenPath: '/card-tokens',
    async add(page) {
      await typeCard(page, NUMBER);
      await page.getByLabel('ZIP Code').fill('27701');
      await page.getByLabel('Card Description').fill('MasterCard');
      await clickButton(page, 'Add your card');
    },
  },
  {
    name: 'Vantiv and reCAPTCHA',
    profile: {
      ...profiles.vantiv,
      config: { ...inAppCheckout.config, googleRecaptcha: { paymentsEnabled: true } },
    },
    tokenPath: '/',
    // The check box is in the page, while the card fields and their button are in the iframe.
    async add(page) {
      await page.getByLabel("I'm not a robot").click();
      await fillPage(page, '#iframeVantiv', 'Use this card');
    },
  },
];

for (const { name, profile, tokenPath, add } of providers)
  journey(
    `a new card can be added with ${name}, and only the provider receives its number`,
    async ({ page, open }) => {
      // Must come before `open`, since the listeners don't see earlier requests or messages.
      const search = detectNumber(page, NUMBER);
      await open('/checkout/v2/review', READY);
      await page.getByLabel('First name').fill('Noah');
      await page.getByLabel('Last name').fill('Brooks');
      await page.getByLabel('Phone').fill('9195550142');
      // The anchors keep out buttons whose names merely contain “Save”.
      await clickButton(page, /^Save$/);
      await page.getByRole('radio', { name: 'Credit Card', exact: true }).check();
      await add(page);
      await clickButton(page, 'Place Order');
      await waitForConfirmation(page);
      // The set removes repeats, so a provider may receive the number several times. A find in the
      // console, in the page or at another path adds an entry and fails the test, and so does an
      // empty list.
      assert.deepEqual([...new Set(await search())], [tokenPath]);
    },
    // The other forms are nearly the same on a desktop.
    { profile, only: name === 'Stripe' ? undefined : 'phone' },
  );

journey(
  'with Braintree, an edited order is charged its own card until another one is selected',
  async ({ page, open, sandbox }) => {
    const selectCard = async (name: string) => {
      await page.frameLocator('iframe[title^="Secure card fields"]').getByLabel(name).check();
      await clickButton(page, /^Save$/);
    };
    const updateOrder = () => page.getByRole('button', { name: 'Update Order' }).first().click();
    // Ends on the details of the order, where the next change starts. The card is written
    // “MasterCard 4444” there, but “MasterCard ending in 4444” in the form.
    const expectCharged = async (card: string) => {
      await waitForConfirmation(page);
      await page.getByRole('link', { name: 'View Details' }).click();
      await page.getByText(card).waitFor();
    };
    // The order is changed before it is opened, so it starts with cash and without a card. The
    // first card it gets is then the one selected here.
    sandbox.changeOrder(7001, { payment_type: 'cash', payment_instruments: [] });
    await open('/account/order-history/order/7001', { signedIn: 'emma' });
    await clickButton(page, 'Change Payment');
    await page.getByRole('radio', { name: 'Credit Card', exact: true }).check();
    await selectCard('MasterCard ending in 4444');
    // A new form selects the Visa card, so it is shown again after a reload or a failed order.
    await page.reload();
    await selectCard('MasterCard ending in 4444');
    // The first update fails with this message. After “Ok” the card is selected again, and the
    // second update has to go through.
    sandbox.fail('POST /orders', 400, 1, { message: 'Please try again.' });
    await updateOrder();
    await clickButton(page, 'Ok');
    await selectCard('MasterCard ending in 4444');
    await updateOrder();
    await expectCharged('MasterCard 4444');

    await clickButton(page, 'Reschedule');
    // No card is selected in this round: the one charged before must already be shown and be
    // charged again.
    await page.getByText('MasterCard ending in 4444').waitFor();
    await page
      .getByRole('button', { name: /Select/ })
      .last()
      .click();
    await updateOrder();
    await expectCharged('MasterCard 4444');

    // Only now does a selection replace the card, so the charge has to change to the Visa card.
    await clickButton(page, 'Change Payment');
    await selectCard('Visa ending in 4242');
    await updateOrder();
    await expectCharged('Visa 4242');
  },
  { profile: 'braintree', only: 'desktop' },
);

journey(
  'a declined card shows an error, and PayPal works, even after “Back”',
  async ({ page, open }) => {
    await open('/checkout/payment', READY);
    await clickButton(page, 'Credit Card');
    await typeCard(page, '4000000000000002');
    await clickButton(page, 'Continue');
    // The digits are the last four of the number typed above, so the new card is in use before the
    // order is placed.
    await page.getByText('Visa ending in 0002').waitFor();
    await clickButton(page, 'Place Order');
    await page.getByText('Your card was declined. Please pay with another one.').waitFor();
    await clickButton(page, 'Ok');
    await clickButton(page, 'Paypal');
    await clickButton(page, 'Place Order');
    await page.getByRole('link', { name: 'Pay now' }).waitFor();
    // After going back, the order is placed a second time and must lead to a working “Pay now”
    // link again.
    await page.goBack();
    await clickButton(page, 'Place Order');
    await page.getByRole('link', { name: 'Pay now' }).click();
    await waitForConfirmation(page);
  },
  { profile: 'olderCheckout' },
);

journey(
  'the older checkout hides “Continue” while an address is edited, and includes a tip typed right before the order',
  async ({ page, open }) => {
    await open('/checkout/reservation/address', { ...READY, signedIn: 'olivia', intent: 'delivery' });
    await clickButton(page, /Add New Address/);
    // The count is checked repeatedly, since the button may take a moment to disappear. “Cancel”
    // has to bring it back for the next click.
    await expectEventually(() => page.getByRole('button', { name: 'Continue' }).count(), 0);
    await clickButton(page, 'Cancel');
    await clickButton(page, 'Continue');
    // Both steps have a “Continue” button. Without this wait, the second click could hit the one
    // of the step being left.
    await page.getByText('Your time slot will expire in').waitFor();
    await clickButton(page, 'Continue');
    await page.getByText('Custom Amount').click();
    // Nothing waits between typing and ordering, so the amount must already count when the button
    // is clicked. The confirmation then shows $7.25.
    await page.locator('.tip-number-value input').fill('7.25');
    await clickButton(page, 'Place Order');
    await waitForConfirmation(page);
    await page.getByText('$7.25').waitFor();
  },
  { profile: 'olderCheckout', only: 'desktop' },
);
