/*
 * Sends events through `AnalyticsProviders` with four providers at once and compares the calls
 * that each one makes to its library or plug-in. The table lists the expected calls for each
 * event, and an empty list means that the provider must stay silent. Fakes on `window` and two
 * fake plug-ins record the calls, so no real library is needed. The last test covers the lifetime
 * of the visit token and uses only the clock.
 */
import { expect, test, vi } from 'vitest';
import type { StoreProduct } from '../../shared/records/product';
import { startServices } from '../../testing';
import type { AnalyticsEvent } from '../dispatcher/analyticsEvent';
import { AnalyticsProviders } from './analyticsProviders';
import { VisitToken } from './visitToken';

/**
 * The two categories show which one is picked: added products are expected with the last, 'Milk',
 * and purchased ones with the first, 'Dairy'. The sale price of 0 must not count as a price, so 3
 * is expected.
 */
const product = {
  id: 1,
  name: 'Milk',
  base_price: 3,
  sale_price: 0,
  categories: [
    { id: 1, name: 'Dairy' },
    { id: 2, name: 'Milk' },
  ],
} as unknown as StoreProduct;
const line = { id: 1, name: 'Milk', price: 3, category: 'Milk' };
/**
 * Expected form of the product in a purchase. The quantity of 2 comes from the order item.
 */
const item = { name: 'Milk', id: 1, ext_id: '', brand: '', category: 'Dairy', quantity: 2 };
/**
 * The name exists only in the nested record, so `offers` is expected with the id alone, while
 * `promotions` also has the name.
 */
const nested = { id: 7, offer: { name: 'Five off' } };
/**
 * The second item has no product. The attribution plug-in then gets the item's own id, 5, while
 * the data layer gets empty strings.
 */
const order = {
  id: 9,
  customer_first_order: true,
  estimated_totals: { total: '6.00', tax_total: '0.10' },
  order_items: [
    { id: 1, quantity: 2, store_product: product },
    { id: 5, quantity: 1 },
  ],
};

/** An event, and the expected calls for the data layer, web analytics and the two plug-ins of the phone app. */
const EXPECTED_CALLS: [
  string,
  AnalyticsEvent,
  layer: unknown[],
  web: unknown[],
  mobile: unknown[],
  attribution: unknown[],
][] = [
  [
    'a product with a sale price of 0 is sent with its base price',
    { event: 'add', subject: 'product', data: { product, logLocation: 'Search' } },
    [{ event: 'productAddToCart', ecommerce: { add: { actionField: { list: 'Search' }, products: [line] } } }],
    [
      ['ec:addProduct', line],
      ['ec:setAction', 'add', { list: 'Search' }],
    ],
    [['logAddToCart', { item_id: 1, item_name: 'Milk', item_category: 'Milk', quantity: 1 }]],
    [
      [
        'af_add_to_cart',
        { af_price: 3, af_content_type: 'Milk', af_content_id: 1, af_currency: 'USD', af_quantity: 1 },
      ],
    ],
  ],
  [
    'an offer in a cart uses the name of its nested record for promotions',
    { event: 'click', subject: 'offer', data: { offer: nested as never, location: 'Cart' } },
    [
      {
        event: 'offerClick',
        ecommerce: {
          click: { actionField: { list: 'Cart' }, offers: [{ id: 7 }], promotions: [{ id: 7, name: 'Five off' }] },
        },
      },
    ],
    [
      ['ec:addOffer', { id: 7 }],
      ['ec:setAction', 'click', { list: 'Cart' }],
    ],
    [['logSelectContent', { content_type: 'Cart', item_id: 7 }]],
    [],
  ],
  [
    'a checkout step without products is not sent to the data layer',
    { event: 'checkout', subject: 'step', data: { step: 3, option: 'review' } },
    [],
    [['ec:setAction', 'checkout', { step: 3, option: 'review' }]],
    [['logSetCheckoutOption', { checkout_step: 3, checkout_option: '' }]],
    [],
  ],
  [
    'a first order sends an additional event, and an item without a product uses its own id',
    { event: 'checkout', subject: 'completion', data: { order: order as never } },
    [
      {
        event: 'checkoutCompletion',
        ecommerce: {
          purchase: {
            actionField: { id: 9, revenue: '6.00', tax: '0.10' },
            products: [item, { name: '', id: '', ext_id: '', brand: '', category: '', quantity: 1 }],
          },
        },
      },
      { event: 'firstOrder' },
    ],
    [['ec:setAction', 'purchase', { id: 9 }]],
    [['logEcommercePurchase', { value: 9 }]],
    [
      [
        'af_purchase',
        {
          af_revenue: '6.00',
          af_order_id: 9,
          af_receipt_id: 9,
          af_quantity: [2, 1],
          af_content_id: [1, 5],
          af_currency: 'USD',
        },
      ],
    ],
  ],
  ['a search without a text is not sent', { event: 'search', data: { term: 5, results: [] } }, [], [], [], []],
  [
    'a search is only sent to the attribution plug-in',
    { event: 'search', data: { term: 'a', results: 'b' } },
    [],
    [],
    [],
    [['af_search', { af_search_string: 'a', af_content_list: null }]],
  ],
  ['a login is only sent to the attribution plug-in', { event: 'login' }, [], [], [], [['af_login', {}]]],
  ['an event without a subject is not sent', { event: 'impression', data: { product } }, [], [], [], []],
];

// The first column is the name of the test, and the last four are compared below.
test.each(EXPECTED_CALLS)('%s', async (_, event, layer, web, mobile, attribution) => {
  const { services } = startServices('/', { profile: 'thirdParties' });
  const calls: Record<string, unknown[]> = { mobile: [], trackEvent: [], logEvent: [] };
  // Answers to any method name and records the call as the name followed by its values, so an
  // unexpected method shows up as an extra call.
  const plugin = new Proxy(
    {},
    {
      get:
        (_, name) =>
        (...values: unknown[]) =>
          calls.mobile?.push([name, ...values]),
    },
  );
  const record =
    (name: string) =>
    (...values: unknown[]) =>
      void calls[name]?.push(values);
  // Has both method names, so each event is expected once in either list.
  const attributionPlugin = { trackEvent: record('trackEvent'), logEvent: record('logEvent') };
  const ga = vi.fn();
  // Must exist before `add`, which already pushes the start commands of both libraries.
  Object.assign(window, { dataLayer: [], ga });
  const providers = services.get(AnalyticsProviders);
  providers.add([
    { name: 'googleTagManager', id: 'a' },
    { name: 'googleAnalytics', id: 'a' },
    { name: 'firebaseMobile', id: 'a', instance: () => plugin },
    { name: 'appsFlyerMobile', id: 'a', instance: () => attributionPlugin },
  ]);
  // Removes those start commands, so that only calls caused by the event are compared.
  window.dataLayer?.splice(0);
  ga.mockClear();
  // Each provider runs synchronously up to its first `await`, so the calls can be checked without
  // waiting.
  providers.send({ ...event, sessionId: 1 });
  // The table leaves out the two fields that every record carries, including the additional one
  // for a first order.
  expect(window.dataLayer).toEqual(
    layer.map((record) => ({ ...(record as object), platform: 'core', experience: 'desktop' })),
  );
  expect(ga.mock.calls).toEqual(web);
  expect(calls).toEqual({ mobile, trackEvent: attribution, logEvent: attribution });
});

test('the visit token changes after 30 minutes without an event, even across pages', async () => {
  // Fakes the date alone, so that real timers keep running.
  vi.useFakeTimers({ toFake: ['Date'] });
  const { services } = startServices();
  const visit = new VisitToken(services);
  // Two calls at the same time must agree on one token.
  const [first, second] = await Promise.all([visit.getToken(), visit.getToken()]);
  expect(second).toBe(first);
  // Creates a new instance each time, as a new page would, so the token can't come from a field of
  // the previous one.
  const getTokenAfter = async (ms: number) => {
    vi.setSystemTime(Date.now() + ms);
    return new VisitToken(services).getToken();
  };
  expect(await getTokenAfter(1_799_000)).toBe(first);
  // Now 3,598 seconds after the first call, but only 1,799 after the last one: each use extends
  // the visit.
  expect(await getTokenAfter(1_799_000)).toBe(first);
  // Exactly 30 minutes, 1,800,000 ms, is already too long.
  expect(await getTokenAfter(1_800_000)).not.toBe(first);
  vi.useRealTimers();
});
