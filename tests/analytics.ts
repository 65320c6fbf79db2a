/*
 * Checks what the shop sends to its analytics services, by comparing the requests recorded in the
 * sandbox with expected lists. The first journey compares a guest's visit field by field, the
 * second counts the events of an order, and the third blocks or fails outside requests to show
 * that shopping still works. `shopForMilk` is the visit shared by the first and third journeys, so
 * a change to its clicks also changes the expected `RECORDS` and `EVENTS`. Lists are sorted before
 * they are compared, because requests can arrive in any order.
 */
import assert from 'node:assert/strict';
import type { Page, Request } from 'playwright-core';
import { inAppCheckout } from '../sandbox/profiles/inAppCheckout';
import { thirdParties } from '../sandbox/profiles/thirdParties';
import { type JourneyContext, journey } from './harness/journey';
import { expectEventually } from './harness/steps';

type Fields = Record<string, unknown>;

/**
 * The product as the tag manager records describe it. `PRODUCT` describes the same item for the
 * named events and takes its id, name and price from here.
 */
const MILK = { id: 501, name: 'Dunmore Whole Milk', price: 2.49, category: 'Milk & Cream', ext_id: '4000501' };
const RESULTS = 'Search Results';
/**
 * Takes the place of random ids, both in the expected values and in the recorded text.
 */
const ID = '<id>';
const PRODUCT = {
  id: MILK.id,
  name: MILK.name,
  brand_name: 'Dunmore',
  aisle: 'Dairy Wall',
  base_price: MILK.price,
  product_type: 'product',
  product_rating: { average_rating: 3.5, user_count: 57 },
  price_alert: null,
  reco_rating: 4,
  snrid: ID,
  sale_data: { sale_price: null, sale_end_date: null, sale_quantity: null, type: null },
  position: null,
  previous_purchase: false,
};

const click = (eventCategory: string) => ({ event: 'event', eventCategory, eventAction: 'click' });
/**
 * Expected fields when one unit is added to `previous_quantity` units. `added(0)` has
 * `cart_is_empty: true`, while `added(1)` to `added(4)` have false, because the cart holds nothing
 * but the milk.
 */
const added = (previous_quantity: number) => ({
  ...PRODUCT,
  cart_id: ID,
  uom: 'EA',
  source: RESULTS,
  is_modal: true,
  is_dynamic_collection: false,
  delta: '+1',
  previous_quantity,
  cart_is_empty: previous_quantity === 0,
});
/**
 * Occurs five times in `RECORDS`: four times paired with a click on the plus button, and once at
 * the end of the list for the first unit. Sorting makes its position irrelevant.
 */
const ADDED = {
  event: 'productAddToCart',
  ecommerce: { add: { actionField: { list: RESULTS }, products: [MILK] } },
};

/** Expected records of a guest's first visit, without impressions. */
const RECORDS: Fields[] = [
  { event: 'pageview', page: '/', title: 'Home | Dunmore' },
  click('store selector set home store button'),
  { event: 'event', eventCategory: 'nav search', eventAction: 'submit', eventLabel: 'milk' },
  { event: 'event', eventCategory: 'search results', eventAction: 'search', eventLabel: 'milk', eventValue: 18 },
  { event: 'pageview', page: '/search?search_term=milk', title: 'Search Results: milk | Dunmore' },
  click('product cell name link'),
  { event: 'productClick', ecommerce: { click: { actionField: { list: RESULTS }, products: [MILK] } } },
  { event: 'productDetail', ecommerce: { detail: { products: [MILK] } } },
  click('add to cart product add button'),
  ...Array(4)
    .fill([click('add to cart product increment cart quantity button'), ADDED])
    .flat(),
  click('nav cart checkout button'),
  click('side cart checkout button'),
  ADDED,
];

/** Expected named events of the same visit. */
const EVENTS: [name: string, fields: Fields][] = [
  ['/', { title: 'Home | Dunmore' }],
  ['availability.select_store', { storeid: 312 }],
  ['availability.select_fulfillment', { display_name: 'shoppingContext' }],
  [
    'search.search',
    {
      is_autocomplete: false,
      search_value: 'milk',
      search_source: 'navigation',
      snrid: ID,
      is_search_redirect: false,
      search_redirect_data: null,
    },
  ],
  ['/search?search_term=milk', { title: 'Search Results: milk | Dunmore' }],
  ['store.view_product', { ...PRODUCT, source: RESULTS }],
  ...[0, 1, 2, 3, 4].map((quantity): [string, Fields] => ['store.add_to_cart', added(quantity)]),
];

/**
 * These fields are compared strictly with each guest event, so an additional shopper field in the
 * events fails the journey until it is listed here or taken out in `guestEvents`.
 */
const GUEST = {
  is_loyalty_user: false,
  is_trellisco_member: false,
  tl_user_id: null,
  user_status: 'trial',
  retailer_code: 'dnm',
  store_id: 312,
  store_zip: '27514',
  store_city: 'Chapel Hill',
  store_country: 'US',
  store_province: 'NC',
  group: { retailer_code: 'dnm' },
  zip_code: '',
  visit_token: ID,
};
const PLATFORM = { platform: 'core', experience: 'desktop' };

/** A new guest selects a store, searches for milk, fills the cart and logs in for the checkout. */
async function shopForMilk({ page, open }: JourneyContext) {
  await open('/');
  // Read before the login and the checkout navigate on. The caller removes this origin from the
  // recorded text, so that the expected pages can be plain paths.
  const { origin } = new URL(page.url());
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: /Pickup/ }).click();
  await dialog
    .getByRole('button', { name: /Select/ })
    .first()
    .click();
  // The same locator finds the product dialog later, so the store dialog has to be gone first.
  await dialog.waitFor({ state: 'hidden' });
  await page.getByRole('combobox').first().fill('milk');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: MILK.name, exact: true }).first().click();
  await dialog.getByRole('button', { name: `Add to cart ${MILK.name}` }).click();
  const plus = dialog.locator('[id*="-increment-"]').first();
  // Four clicks after the first unit give a quantity of 5, which matches the five
  // `store.add_to_cart` events with previous quantities 0 to 4.
  for (let count = 1; count < 5; count += 1) await plus.click();
  await page.keyboard.press('Escape');
  await page.getByLabel(/^Open cart/).click();
  await page.getByRole('button', { name: /^Go to Checkout/ }).click();
  await page.getByRole('link', { name: /Emma Carter/ }).click();
  return origin;
}

const waitForHostedCheckout = (page: Page) => page.getByRole('button', { name: 'Place order' }).waitFor();

/** Personal data and tokens of Emma. */
const SECRETS = /Westwood|04\/12\/1988|emma@|Carter|9195550142|token=|auth_token/;

/** Impressions are sent separately and in any order. */
const isImpression = (name: unknown) => /[iI]mpressions?$|^search\.search_results$|^gtm\.js$/.test(String(name));
/**
 * Replacer for `JSON.stringify` that orders the keys of each object, also nested ones: `{ b: 1, a:
 * 2 }` becomes `{"a":2,"b":1}`. Arrays keep their order, because it is part of the data.
 */
const sorted = (_: string, value: unknown) =>
  value && typeof value === 'object' && !Array.isArray(value)
    ? Object.fromEntries(Object.entries(value).sort(([one], [other]) => (one < other ? -1 : 1)))
    : value;
/**
 * Makes lists comparable regardless of the order of arrival. Duplicates stay in the list, so an
 * event that is sent twice still fails the comparison.
 */
const sortRecords = (records: unknown[]) => records.map((record) => JSON.stringify(record, sorted)).sort();

journey(
  'analytics of a first visit contain the expected fields and no personal data',
  async (context) => {
    const { page, sandbox } = context;
    // The checkout request has to wait until the login events have been counted below. Otherwise
    // the page could move on to the hosted checkout before that.
    const releaseCheckout = sandbox.holdRequest('POST /trellisco/checkout');
    const url = await shopForMilk(context);
    // Replaces random ids.
    const text = () =>
      JSON.stringify(sandbox.outsideRequests)
        .replaceAll(url, '')
        .replace(/[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}/g, ID);
    // Reads the recorded requests anew on each call, so that repeated checks see those that have
    // arrived in the meantime. Parsing the replaced text yields bodies without random ids and
    // without the shop's origin.
    const getSent = <Body>(service: string) =>
      (JSON.parse(text()) as typeof sandbox.outsideRequests)
        .filter((request) => request.service === service)
        .map(({ body }) => body as Body);
    const records = () => getSent<Fields>('tagManager');
    const getEvents = () => getSent<[string, Fields]>('eventCollection').filter(([name]) => !isImpression(name));
    // Number of logins in the tag manager records and in the named events, in this order.
    const logins = () => [
      records().filter(({ eventAction }) => eventAction === 'login').length,
      getEvents().filter(([name]) => name === 'user.login').length,
    ];
    await expectEventually(logins, [1, 1]);
    releaseCheckout();
    await waitForHostedCheckout(page);

    // Records with a `user_ext_id` are sent after the login and don't belong to the guest's visit.
    const guestRecords = () => records().filter(({ event, user_ext_id }) => !user_ext_id && !isImpression(event));
    await expectEventually(
      () => sortRecords(guestRecords()),
      sortRecords(RECORDS.map((record) => ({ ...record, ...PLATFORM }))),
    );
    const guestEvents = () =>
      getEvents().flatMap(([name, { data, title, ...shopper }]) => {
        // An empty array makes `flatMap` drop the event. The result below is wrapped in a second
        // array for the same reason: one level is removed, and the pair of name and fields
        // remains.
        if (shopper.user_status !== 'trial') return [];
        // These values differ between runs or pages, so they are taken out of the strict
        // comparison. Most of them are checked for consistency two lines below.
        const { path, url, shopping_mode, user_id, trial_id, usersession_id, ...rest } = shopper;
        assert.deepEqual(rest, { ...PLATFORM, ...GUEST });
        assert.ok(user_id === trial_id && usersession_id && String(url).startsWith(String(path)));
        // Page views have no `data` and are compared by their title. The two version fields are
        // dropped, because the expected events don't contain them.
        const { kovraAppVersion, kovraMobileAppVersion, ...fields } = (data ?? { title }) as Fields;
        return [[name, fields]];
      });
    await expectEventually(() => sortRecords(guestEvents()), sortRecords(EVENTS));
    // Counted again at the hosted checkout, to notice a second login event that the checkout might
    // have caused.
    assert.deepEqual(logins(), [1, 1]);
    // Covers the requests of every service, including those sent after the login, when the shop
    // knows the personal data.
    assert.doesNotMatch(text(), SECRETS);
  },
  { only: 'desktop' },
);

/** Events of one order. */
const ORDER_EVENTS = [
  'cart.view',
  'cart.checkout_click',
  'checkout.start',
  'checkout.view_review',
  'checkout.edit_payment',
  'checkout.placed_order_click',
  'checkout.exit',
  'checkout.placed_order',
];

journey(
  'each step of an order is sent to analytics once',
  async ({ page, sandbox, open }) => {
    const getSent = <Body>(service: string) =>
      sandbox.outsideRequests.filter((request) => request.service === service).map(({ body }) => body as Body);
    // Narrows the events to names such as `cart.view` and `checkout.start`, so that other events
    // of the visit don't disturb the comparison with `ORDER_EVENTS`.
    const events = () =>
      getSent<[string, { data?: Fields }]>('eventCollection').filter(([name]) => /^(cart|checkout)\./.test(name));
    const cart = [{ id: 112, quantity: 48 }];
    await open('/checkout/cart', { signedIn: 'noah', intent: 'pickup', storeId: 205, cart, hasTimeslot: true });
    await page.locator('.cart-continue').last().click();
    await page.getByLabel('First name').fill('Noah');
    await page.getByLabel('Last name').fill('Brooks');
    await page.getByLabel('Phone').fill('9195550142');
    const save = page.getByRole('button', { name: 'Save', exact: true });
    await save.click();
    await page.getByRole('radio', { name: 'Cash' }).check();
    await save.click();
    await page.getByRole('button', { name: 'Place Order' }).first().click();
    // The events are separate requests and may arrive in any order.
    await expectEventually(() => sortRecords(events().map(([name]) => name)), sortRecords(ORDER_EVENTS));
    // Events without a checkout id add nothing to the list, because `flatMap` removes the empty
    // array.
    const ids = events().flatMap(([, { data }]) => data?.checkout_id ?? []);
    // Two of the eight events carry no checkout id, which leaves six. The next check requires the
    // six ids to be identical, so that the events can be assigned to one checkout.
    assert.equal(ids.length, ORDER_EVENTS.length - 2);
    assert.equal(new Set(ids).size, 1);
    const records = () => getSent<Fields>('tagManager').map(({ event }) => String(event));
    // Three steps, one completion and one first order are expected. A repeated record would make
    // the sorted list longer and fail.
    await expectEventually(
      () => sortRecords(records().filter((event) => /^checkout|^firstOrder/.test(event))),
      sortRecords(['checkoutStep', 'checkoutStep', 'checkoutStep', 'checkoutCompletion', 'firstOrder']),
    );
    assert.doesNotMatch(JSON.stringify(sandbox.outsideRequests), /Brooks|9195550142/);
  },
  { profile: { config: { ...inAppCheckout.config, ...thirdParties.config } }, only: 'desktop' },
);

journey(
  'the shop works if third-party scripts are blocked and requests fail',
  async (context) => {
    const { page } = context;
    // Navigations are exempt, so that the login and the hosted checkout can still open on another
    // origin. The comparison uses the page's current origin, which changes with these navigations.
    const isOutside = (request: Request) =>
      !request.isNavigationRequest() && new URL(request.url()).origin !== new URL(page.url()).origin;
    // Has to be registered before the shop is opened, so that it also applies to the first
    // requests. Scripts fail as if an ad blocker had stopped them, other outside requests get a
    // 503, and `fallback` passes on the rest.
    await page.route('**', (route) => {
      const request = route.request();
      if (!isOutside(request)) return route.fallback();
      return request.resourceType() === 'script' ? route.abort('blockedbyclient') : route.fulfill({ status: 503 });
    });
    await shopForMilk(context);
    await waitForHostedCheckout(page);
  },
  { only: 'desktop' },
);
