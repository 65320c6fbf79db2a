/*
 * Tests the analytics service together with the cart, login, placements and providers. Most tests
 * open a shop with `openWithAnalytics`, act through its services and then compare the output:
 * `takeRecords` gives the data layer's records and `takeEvents` the named events as pairs of name
 * and fields. Tests that need special globals or configuration import `startServices` themselves,
 * after setting these up. Others spy on the dispatcher to see the data before any provider changes
 * it.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Order } from '../../shared/records/order';
import type { StoreProduct } from '../../shared/records/product';
import { openWithAnalytics } from '../testing';
import { ThirdPartyLoading } from '../thirdPartyLoading';
import { AnalyticScopes } from './analyticScopes';
import { CartAnalytics } from './cartAnalytics';

const SHOPPER = { intent: 'pickup' } as const;
const BANANAS = 112;
/**
 * Has to be a product sold by weight, which the weight test checks first. `BANANAS` is counted in
 * units ('EA').
 */
const GRAPES = 127;

type Shop = Awaited<ReturnType<typeof openWithAnalytics>>;

const fetchProduct = ({ services }: Shop, id: number) =>
  services.http.request<StoreProduct>('GET', ['store_products', id]);

test('equal cart changes within 2 seconds are merged into one event', async () => {
  const shop = await openWithAnalytics('/', { shopper: SHOPPER });
  const { cartService, get } = shop.services;
  const cart = get(CartAnalytics);
  const bananas = await fetchProduct(shop, BANANAS);
  await cartService.fetch();
  // Three additions of 1 with equal arguments have to end up as a single '+3'.
  for (const _ of [1, 2, 3]) cart.addItem(bananas, 1, 0, 'Flyerhomepage');
  // The cart itself changes between the two logged changes, so the addition starts from the
  // quantity 0 and the removal from 3, although the request isn't awaited.
  void cartService.addItem(bananas, 3);
  cart.removeItem(bananas, 1, 0, 'Flyerhomepage');
  const records = await shop.takeRecords();
  // The suffix is added for locations that start with 'Flyer'. It is 'Cart' because the shopper's
  // intent is 'pickup', not 'instore'.
  const actionField = { list: 'Flyerhomepage - Cart' };
  // `toMatchObject` also compares the array length, so a separate record for each of the three
  // additions would fail here.
  expect(records).toMatchObject([
    { event: 'productAddToCart', ecommerce: { add: { actionField } } },
    { event: 'productRemoveFromCart', ecommerce: { remove: { actionField } } },
  ]);
  const events = await shop.takeEvents();
  expect(events.map(([name, { delta, previous_quantity, uom }]) => [name, delta, previous_quantity, uom])).toEqual([
    ['store.add_to_cart', '+3', 0, 'EA'],
    ['store.remove_from_cart', '-1', 3, 'EA'],
  ]);
});

test('events for products sold by weight contain the weight difference', async () => {
  const shop = await openWithAnalytics('/', { shopper: { ...SHOPPER, cart: [{ id: GRAPES, quantity: 1 }] } });
  const { cartService, get } = shop.services;
  await cartService.fetch();
  const grapes = cartService.getItems()[0]?.store_product as StoreProduct;
  expect(grapes.order_by_weight).toBe(true);
  // The cart holds 1, so the difference is 2.3 - 1 = 1.3. The next change is 2 - 2.3 = -0.3.
  // Floating-point subtraction gives 1.2999999999999998 and -0.2999999999999998, so the expected
  // strings also require rounding.
  get(CartAnalytics).updateQuantity(grapes, 2.3, 0, 'Cart');
  // Updates the cart before the second change is logged, as that one expects 2.3 as its previous
  // weight.
  void cartService.updateItemQuantity(grapes, 2.3);
  get(CartAnalytics).updateQuantity(grapes, 2, 0, 'Cart');
  expect(
    (await shop.takeEvents()).map(([, { delta_weight, previous_weight }]) => [delta_weight, previous_weight]),
  ).toEqual([
    ['+1.3', 1],
    ['-0.3', 2.3],
  ]);
});

test('`getGridPosition` returns column and row in the current layout', () => {
  const scopes = new AnalyticScopes();
  const scope = scopes.create();
  for (let index = 0; index < 8; index += 1) {
    const button = document.createElement('button');
    // Simulates two rows of four buttons: 0 to 3 at the top position 10, 4 to 7 at 90.
    button.getBoundingClientRect = () => ({ top: index < 4 ? 10 : 90 }) as DOMRect;
    // Buttons outside the document are ignored by `getGridPosition`.
    document.body.append(button);
    scopes.register(scope, button);
  }
  // For index 5 the column counts up to 3, button 4 lies lower and starts row 1 at column 0, and
  // button 5 moves to column 1.
  expect([0, 3, 5].map((index) => scopes.getGridPosition(scope, index))).toEqual([
    { x: 0, y: 0 },
    { x: 3, y: 0 },
    { x: 1, y: 1 },
  ]);
  scopes.destroy(scope);
  expect(scopes.getGridPosition(scope, 0)).toBeUndefined();
});

test('the impression of a sponsored product is stored for 5 minutes and survives a reload', async () => {
  // Fakes only `Date`, so timers that requests and the event queue may depend on still run.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  const shop = await openWithAnalytics('/', { shopper: SHOPPER });
  const { analytics } = shop.services;
  // `placement` turns the impression into the named event for featured products, and `sponsoredBy`
  // has to show up as the source 'third party'.
  const bananas = { ...(await fetchProduct(shop, BANANAS)), placement: true, sponsoredBy: 'somebody' };
  analytics.logProductImpression(bananas, 'Catalog');
  const [[name, { impression_id, ...fields }]] = (await shop.takeEvents()) as [[string, Record<string, unknown>]];
  expect(name).toBe('store.featured_product_impression');
  expect(fields).toMatchObject({ page_type: 'Catalog', sponsored: true, sponsored_source: 'third party' });
  analytics.setFeaturedProductImpressionToStore(BANANAS);

  const { Analytics } = await import('./analytics');
  // A new instance has none of the first one's memory, so it can know the impression only from
  // what was stored.
  const afterReload = () => new Analytics(shop.services).getFeaturedProductImpression(BANANAS);
  // 299 seconds are just within the 5 minutes. The 2 seconds added below make it 301, just past
  // them.
  vi.setSystemTime(Date.now() + 299_000);
  expect(afterReload()).toEqual({ impression_id, page_type: 'Catalog' });
  vi.setSystemTime(Date.now() + 2000);
  expect(afterReload()).toBeUndefined();
});

test('a click on a banner is logged with the impression of its list', async () => {
  const shop = await openWithAnalytics('/', { shopper: SHOPPER });
  const { analytics, placementsService } = shop.services;
  // The route differs from the type 'header_banner' that is logged with the list. The click has to
  // report the list's type, so it must be matched to the impression by more than an equal name.
  const banner = { id: 7, name: 'Summer', route: 'mobile_header_banner' };
  analytics.logPlacementImpression([banner], 'homepage', 'header_banner');
  placementsService.logPromotedPlacement(banner, 'Header Banner', 0);
  const [viewed, clicked] = (await shop.takeEvents()).map(([, fields]) => fields);
  expect(clicked).toMatchObject({ id: 7, impression_id: viewed?.impression_id, placement_type: 'header_banner' });
});

// With loyalty pricing on, only the loyalty price counts: 2 is preferred to the sale price 3, and
// without a loyalty price there is no sale at all. With it off, the loyalty price is ignored and
// the sale price 3 is used.
test.each([
  [{ loyalty_price: 2, sale_price: 3 }, true, { sale_price: 2, type: 'loyalty' }],
  [{ sale_price: 3 }, true, { sale_price: null, type: null }],
  [{ loyalty_price: 2, sale_price: 3 }, false, { sale_price: 3, type: 'sale' }],
])('`sale_data` for %o with `enableLoyaltyPricing` %s is %o', async (prices, enableLoyaltyPricing, sale) => {
  const { services } = await openWithAnalytics('/', { profile: { config: { enableLoyaltyPricing } } });
  const product = { id: 1, name: '50% off: 100% juice', ...prices } as unknown as StoreProduct;
  const record = services.analytics.getProductInfoAnalytics({ store_product: product }, 0);
  // Percent signs are removed from the name, and position 0 is kept rather than treated as
  // missing.
  expect(record).toMatchObject({ name: '50 off: 100 juice', position: 0, sale_data: sale });
});

test('the phone app logs each page once, with its public URL', async () => {
  // The stub comes before the import, so code that checks the platform while its module loads also
  // sees the phone app.
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, isPluginAvailable: () => false });
  onTestFinished(() => void vi.unstubAllGlobals());
  const { startServices } = await import('../../testing');
  const { services } = startServices('/', { profile: { config: { env: { webUrl: 'https://shop.example' } } } });
  services.titleService.setTitle('Shop');
  const log = vi.spyOn(services.analyticsDispatcher, 'log');
  // The two addresses differ only in the trailing slash and count as one page, so the second call
  // logs nothing. The expected page has the configured `webUrl` in place of the local host and
  // hash.
  for (const page of ['https://localhost/#/shop/', 'https://localhost/#/shop'])
    await services.analytics.logLocationChange(page, page);
  expect(log.mock.calls.map(([{ data }]) => data?.page)).toEqual(['https://shop.example/shop/']);
});

test('the attribution plug-in receives events that were logged before it was loaded', async () => {
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, isPluginAvailable: () => false });
  onTestFinished(() => void vi.unstubAllGlobals());
  const { startServices } = await import('../../testing');
  const appsFlyerSDK = { devKey: 'a', appleAppId: 'b', enabled: true };
  const { analytics } = startServices('/', { profile: { config: { appsFlyerSDK } } }).services;
  analytics.initProviders();
  // At this point there is no `window.plugins`, so the search has to wait in a queue.
  analytics.logSearch({ term: 'cheese', results: [] });
  const logEvent = vi.fn();
  vi.stubGlobal('plugins', { appsFlyer: { logEvent } });
  analytics.flush();
  // Delivery after `flush` is asynchronous, hence the polling.
  await expect
    .poll(() => logEvent.mock.calls)
    .toEqual([['af_search', { af_search_string: 'cheese', af_content_list: [] }]]);
});

test('`logCheckoutCompletion` omits addresses and `ext_data`', async () => {
  const shop = await openWithAnalytics();
  const log = vi.spyOn(shop.services.analyticsDispatcher, 'log');
  const order = { id: 1, order_items: [], billing_address: {}, delivery_address: {}, ext_data: {} } as unknown as Order;
  shop.services.analytics.logCheckoutCompletion(order);
  // `toEqual` ignores keys with the value undefined, but would fail on the empty objects passed in
  // above.
  expect(log.mock.calls[0]?.[0].data).toEqual({ order: { id: 1, order_items: [] } });
});

test('a login is logged once and identifies the user', async () => {
  const shop = await openWithAnalytics('/', { shopper: { signedIn: true } });
  const { auth, rootScope } = shop.services;
  // The user id has the retailer's short code as its prefix, as in `getUserInfo`.
  const id = `dnm_${auth.user?.id}`;
  rootScope.broadcast('auth', 'userLoggedIn');
  // `window.analytics` is read as a list of queued calls, each starting with its method name.
  const identified = () => (window.analytics as unknown as string[][]).find(([method]) => method === 'identify');
  await expect.poll(identified).toEqual(['identify', id, { trial_id: id }]);
  const [login, ...others] = await shop.takeRecords();
  expect(login).toMatchObject({ eventCategory: 'user', eventAction: 'login', eventValue: Number(auth.user?.ext_id) });
  // Any further record, such as a second login, would be left in `others`.
  expect(others).toEqual([]);
});

test.each(['redirectOneCartCheckout', 'redirectOneCartOrderStatus'] as const)(
  'third-party code is loaded at once after a login that continues on the hosted pages (%s)',
  async (loginContext) => {
    const { services } = await openWithAnalytics();
    const { get, registrationService, rootScope } = services;
    const allow = vi.spyOn(get(ThirdPartyLoading), 'allow');
    // Has to be set before the broadcast, because the login handler runs during it and the
    // expectation below doesn't wait.
    registrationService.loginContext = loginContext;
    rootScope.broadcast('auth', 'userLoggedIn');
    expect(allow).toHaveBeenCalledOnce();
  },
);

// Each configuration lacks one condition for sending: the keys, the hosts, or permission to send
// from a staging build.
test.each([
  ['without a key', { googleTagManagerID: '', segmentID: '' }],
  ['without a host', { outsideHosts: { tagManager: '', eventCollection: '' } }],
  ['in a staging build', { env: { mode: 'uat' }, sendAnalyticsOnStage: false }],
])('no events are queued %s', async (_, config) => {
  const { startServices } = await import('../../testing');
  // Queues left over from earlier tests would make the check for undefined fail.
  for (const name of ['dataLayer', 'analytics'] as const) delete window[name];
  const { services } = startServices('/', { profile: { config } });
  services.analytics.initProviders();
  services.analytics.logEvent('a', 'b');
  expect([window.dataLayer, window.analytics]).toEqual([undefined, undefined]);
});
