/*
 * Checks the rules of the cart on two levels. Tests of the first kind call the helpers or
 * `OptimisticList` directly, or use `withCart`, which puts a made-up cart into the store without
 * fetching one. Those of the second kind use `openCart`, which starts the services against the
 * test shop, so that they can compare what is displayed with what the server has saved. The
 * builders at the top produce minimal products and lines, and each test overrides just the fields
 * that its rule depends on.
 */
import { waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Cart, CartItem } from '../../../shared/records/cart';
import type { ListReply } from '../../../shared/records/common';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import { createServices } from '../../../shell/start';
import { type ShopOptions, startServices } from '../../../testing';
import { formatConfigForCart } from '../../product/options/configuration';
import { buildCartItem, getItemDelta, isItemMatching } from './cartItems';
import { CartReview } from './cartReview';
import { splitCartByType } from './cartSections';
import { OptimisticList } from './optimisticList';

/**
 * Quantities are limited to 1 to 3 unless a test passes its own `ordering_parameters`. A test that
 * expects a higher quantity has to override them.
 */
const product = (id: number, more: Partial<StoreProduct> = {}) =>
  ({
    id,
    name: `P${id}`,
    order_by_weight: false,
    ordering_parameters: { min: 1, max: 3, increment: 1 },
    ...more,
  }) as StoreProduct;
const thick = [{ id: 1, option_name: 'Thickness', item: { id: 103, name: 'Thick' } }] as ProductConfiguration;
const thin = [{ id: 1, option_name: 'Thickness', item: { id: 101, name: 'Thin' } }] as ProductConfiguration;
const item = (id: number, more: Partial<CartItem> = {}): CartItem => ({
  id,
  item_type: 'store_product',
  store_product: product(id),
  quantity: 1,
  product_config: null,
  ...more,
});
/**
 * A custom item has its name as its id and no `store_product`, so it can't be matched by a product
 * id.
 */
const custom = (name: string): CartItem => ({
  id: name,
  item_type: 'pseudo_product',
  pseudo_product: { name },
  quantity: 1,
  product_config: null,
});

// Quantities don't count for a match, as the first case shows with 1 and 5. A line without a
// configuration matches the same product with any configuration, while two different
// configurations don't match.
test.each([
  [custom('Milk'), { ...custom('Milk'), quantity: 5 }, true],
  [custom('Milk'), item(1), false],
  [item(1), item(2), false],
  [item(1, { product_config: { options: thick } }), item(1, { product_config: { options: thin } }), false],
  [item(1, { product_config: { options: thick } }), item(1), true],
])('`isItemMatching` compares product and configuration', (one, other, isSame) => {
  expect(isItemMatching(one, other)).toBe(isSame);
  // The result must not depend on which line comes first.
  expect(isItemMatching(other, one)).toBe(isSame);
});

// The product allows 1 to 3, so 5 becomes 3. A change of -2 on a line of 1 ends at 0, not at the
// minimum of 1 and not below zero, because 0 stands for a removal. The existing comment of the
// line is kept.
test('`buildCartItem` limits the quantity, and `getItemDelta` keeps a quantity of 0', () => {
  expect(buildCartItem([], product(1), 5)).toMatchObject({ id: 1, quantity: 3, product_config: null });
  expect(buildCartItem([item(1, { comment: 'Ripe' })], product(1), -2)).toMatchObject({ comment: 'Ripe', quantity: 0 });
  // A 0 must not be mistaken for a missing value, or the removal would get lost.
  expect(getItemDelta(item(1), { quantity: 0 })).toMatchObject({ quantity: 0, store_product: { id: 1 } });
});

test('a product has one line per configuration, and one without', () => {
  const { cartService } = withCart({});
  // Nothing is sent, so the adds below don't need to be awaited: their effect on the displayed
  // list is there at once.
  vi.spyOn(cartService, 'sync').mockResolvedValue(undefined);
  const cake = product(1, { product_config: { config_type: 'custom', options: [] } });
  const written = [{ id: 7, option_name: 'Message', text: 'Hi' }];
  // Four adds result in three lines, since the last one has the same options as the second and
  // joins it. The written message alone is enough to make the third a separate line.
  for (const options of [[], thick, [...thick, ...written], thick]) void cartService.addItem(cake, 1, options);
  expect(cartService.getItems().map((line) => line.product_config?.options)).toEqual([
    [],
    thick,
    [...thick, ...written],
  ]);

  // Builds a product with one mandatory choice, whose styles are passed in. Whether one of them is
  // a default decides the two cases below.
  const inStyles = (id: number, ...items: object[]) => {
    const cut = { id: 1, name: 'Cut', type: 'single_selection', mandatory: true, items };
    return product(id, { product_config: { config_type: 'prep_style', options: [cut] } as never });
  };
  // The only style isn't marked as default, so it is not chosen implicitly: the line is found with
  // the style, but not with the configuration that `formatConfigForCart` derives from the product.
  const ham = inStyles(2, { id: 5, name: 'Thin' });
  void cartService.addItem(ham, 2, { id: 5, name: 'Thin' });
  expect(cartService.getItem(ham, { id: 5, name: 'Thin' })).toMatchObject({ quantity: 2 });
  expect(cartService.getItem(ham, formatConfigForCart(ham))).toBeUndefined();

  // Links and host pages add products without a preparation style.
  const beef = inStyles(3, { id: 5, name: 'Thin' }, { id: 6, name: 'Thick', default: true });
  void cartService.addItem(beef);
  // The add without a style has to end up under the default, which is the second item here. Taking
  // the first one would give a quantity for 'Thin' instead.
  const quantityOf = (name: string, id: number) => cartService.getItem(beef, { id, name })?.quantity;
  expect([quantityOf('Thin', 5), quantityOf('Thick', 6)]).toEqual([undefined, 1]);
});

// The first response without the line must not count as proof that the removal is done, because it
// doesn't answer an update of this list. If the change were dropped there, the next response would
// bring the line back.
test('a removed line stays removed if a response lacks it and a later one contains it', () => {
  const list = new OptimisticList();
  const cart = { id: 1, items: [item(1), item(2)] };
  list.applyServerState(cart);
  list.change(item(1), { quantity: 0 });
  list.applyServerState({ id: 1, items: [] });
  list.applyServerState(cart);
  expect(list.buildUpdate()).toMatchObject({ items: [{ id: 1, quantity: 0 }] });
  list.onUpdateStart();
  expect(list.onUpdateSuccess({ id: 1, items: [item(2)] })).toBe(false);
  expect([list.items.map(({ id }) => id), list.unsentChanges]).toEqual([[2], []]);
});

// The quantity starts at 1 and the first step of 1 gets no clear answer. If the server then has 2,
// the step was applied and only the second is added: 2 + 1 = 3. If it still has 1, both are added:
// 1 + 1 + 1 = 3. With 9, neither can be told, and just the second step is added: 9 + 1 = 10.
test.each([
  { what: 'was applied', serverQuantity: 2, shown: 3 },
  { what: 'was not applied', serverQuantity: 1, shown: 3 },
  { what: 'is unclear after a change by another device', serverQuantity: 9, shown: 10 },
])('two steps count once each if the first $what', ({ serverQuantity, shown }) => {
  const list = new OptimisticList();
  const cartWith = (quantity: number) => {
    // The maximum is raised to 99, because the usual 3 would cut off the expected 10.
    const store_product = product(1, { ordering_parameters: { min: 1, max: 99, increment: 1 } as never });
    return { id: 1, items: [item(1, { quantity, store_product })] };
  };
  list.applyServerState(cartWith(1));
  list.change(item(1), { step: 1 });
  // The first step has to be under way before the second is made. Otherwise both would be unsent
  // changes, and there would be no unclear outcome to resolve.
  list.onUpdateStart();
  list.onUpdateFailure(false);
  list.change(item(1), { step: 1 });
  list.applyServerState(cartWith(serverQuantity));
  expect(list.items).toMatchObject([{ quantity: shown }]);
});

/**
 * Creates services around a given cart without starting the shop. The configuration is replaced as
 * a whole on each call, so options of an earlier test don't carry over, and it is set before the
 * services are created so that they can rely on it from the beginning.
 */
function withCart(cart: Partial<Cart>, config: object = {}) {
  window.__KOVRA_FRONTEND_CONFIG__ = { enableOutOfStockUIBehaviour: true, ...config } as never;
  const services = createServices();
  // No startup code runs here, so the cart service is connected to its store by hand before the
  // state is applied.
  services.cartService.currentListStore = services.cartStoreService;
  services.cartStoreService.applyServerState({ id: 1, items: [], ...cart } as never);
  return services;
}

const sectioned = (total: string) => ({ cart_totals: { grocery: { pre_discount_product_total: total } } as never });
/**
 * The prescription belongs to the grocery section and its subtotal is part of the section's total,
 * which is why it has to be subtracted for the minimum.
 */
const rx = item(9, { item_type: 'rx_product', subtotal: '4.00', cart_type: 'grocery' });
const peas = item(1, { cart_type: 'grocery' });

// The minimum is $10.00, so a total of 7.10 leaves 2.90 to add, and exactly 10.00 is enough. With
// a prescription of 4.00, a total of 7.00 counts as 3.00, and 7.00 are missing rather than 3.00. A
// cart with nothing but prescriptions shows no message at all.
test.each([
  {
    what: 'a cart below the minimum',
    items: [peas],
    total: '7.10',
    message: 'Add at least <b>$2.90</b> to reach the order minimum of <b>$10.00</b>',
  },
  { what: 'a cart at the minimum', items: [peas], total: '10.00', message: '' },
  {
    what: 'prescriptions, which are not counted',
    items: [peas, rx],
    total: '7.00',
    message: expect.stringContaining('$7.00'),
  },
  { what: 'only prescriptions', items: [rx], total: '4.00', message: '' },
  { what: 'no minimum', items: [peas], total: '1.00', config: { cartMinimum: { enabled: false } }, message: '' },
])('`cartMinMsg` for $what', async ({ items, total, message, config }) => {
  const services = withCart({ items, ...sectioned(total) }, config);
  const sections = splitCartByType(services, services.cartService.cart, []);
  expect(sections.grocery).toMatchObject({ items, cartMinMsg: message });
  // A section without lines is left out instead of being returned empty.
  expect(sections.catering).toBeUndefined();
});

// The total of 1.00 stays the same throughout, so the first check proves that only the card lifts
// the minimum.
test('there is no minimum for payments by EBT card', () => {
  const items = [item(1, { store_product: product(1, { usa_snap_eligible: true }) })];
  const { cartService, ebtCardService } = withCart({ items, ...sectioned('1.00') });
  expect(cartService.isCartBelowMin()).toBe(true);
  ebtCardService.userHasEbtCard = true;
  expect(cartService.isCartBelowMin()).toBe(false);
});

// The lines cover one special case each: limited stock, a category the catalog doesn't have, steps
// of half a pound, order by weight, no category, a subscription and a custom item.
test('`countItems` and `categorizeProducts` handle weights, subscriptions, custom and unavailable items', async () => {
  const of = (
    id: number,
    category: string | undefined,
    more: Partial<StoreProduct> = {},
    line: Partial<CartItem> = {},
  ) =>
    item(id, {
      store_product: product(id, { categories: category ? [{ id: 1, name: category }] : [], ...more }),
      ...line,
    });
  const halves = { min: 0.5, max: 9, increment: 0.5, display_name: 'lb' };
  const { auth, cartService, catalogCategoriesService, http } = withCart({
    items: [
      of(1, 'Bakery', { availability: { stock_level: 3 } }),
      of(2, 'Specials'),
      of(3, 'Produce', { ordering_parameters: halves }, { quantity: 3 }),
      of(4, 'Produce', { order_by_weight: true }, { quantity: 2.5 }),
      of(5, undefined),
      of(6, 'Plans', { product_type: 'subscription' }),
      custom('Candles'),
    ],
  });
  auth.replaceUser({ id: 1 } as never);
  // The mock answers each request with this one category, so 'Produce' is the only one that the
  // catalog knows. It has to be in place before the categories are fetched.
  vi.spyOn(http, 'request').mockResolvedValue({ items: [{ id: '7', name: 'Produce' }] });
  await catalogCategoriesService.fetchCategories();
  // The plain sum of the quantities would be 1 + 1 + 3 + 2.5 + 1 + 1 + 1 = 10.5, so 9 shows that
  // weights aren't simply added up.
  expect(cartService.countItems()).toBe(9);
  const { orderedCategories, productsByCategory } = cartService.categorizeProducts();
  // The order is part of the rule: items without a category come first and unavailable ones last.
  // Neither 'Bakery' nor 'Plans' becomes a heading, although both are categories of items in the
  // cart.
  expect(orderedCategories).toEqual(['Uncategorized', 'Produce', 'Specials', 'Currently Unavailable']);
  expect(productsByCategory.Produce?.map(({ id }) => id)).toEqual([3, 4]);
});

// The keys of `product_discounts` are product ids, so only product 2 has an offer.
test('`itemHasOffer` is true for items of an offer', () => {
  const { cartService } = withCart({ offer_progress: [{ product_discounts: { 2: {} } }] as never });
  expect([item(1), item(2)].map((line) => cartService.itemHasOffer(line))).toEqual([false, true]);
});

/**
 * Waits for the cart and also for the end of the first navigation, so that neither interferes with
 * the steps of a test. `get` fetches full products, which the tests need for adding them.
 */
async function openCart(options?: ShopOptions) {
  const shop = startServices('/', options);
  const { cartService, http, router } = shop.services;
  await waitFor(() => expect([Boolean(cartService.cart), router.globals.transition]).toEqual([true, null]));
  return { ...shop, ...shop.services, get: (id: number) => http.request<StoreProduct>('GET', ['store_products', id]) };
}

test('the catering cart is separate: groceries are neither counted, ordered nor cleared with it', async () => {
  const { auth, cartApi, cartService, get, http, services } = await openCart({
    profile: 'cateringShop',
    shopper: { intent: 'pickup', storeId: 205, signedIn: true, cart: [{ id: 101, quantity: 20 }] },
  });
  // Discounts are added back, so that the sums can be compared with plain subtotals even if an
  // offer applies.
  const beforeOffers = () => Number(cartService.shownTotal) + cartService.shownDiscount;
  const shown = () => [cartService.shownItems.map(({ id }) => id), beforeOffers()];
  const groceries = shown();
  await auth.setContext({ intent: 'catering' });
  // The cart of the new mode has to arrive first. Until then, the checks below could still see the
  // groceries.
  await waitFor(() => expect(cartService.isFetchedFor('mode')).toBe(true));
  expect(shown()).toEqual([[], 0]);
  expect(new CartReview(services).rewards).toEqual([]);
  const tray = (await http.request<ListReply<StoreProduct>>('GET', ['store_products'], { query: { category_id: 17 } }))
    .items[0] as StoreProduct;
  // The minimum of the tray is used as quantity, since a lower one might not be valid for it.
  await cartService.addItem(await get(tray.id as number), tray.ordering_parameters.min);
  expect(shown()).toEqual([[tray.id], Number(cartService.items.at(-1)?.subtotal)]);
  // Points are awarded for whole units of the catering total only, so 45.90 would give 45.
  // Groceries in the other cart must not raise them.
  expect(Number(cartService.fields?.points?.awarded)).toBe(Math.floor(Number(cartService.shownTotal)));
  expect(cartService.getCartSummaryTitleText()).toBe('Catering In-Store');
  await cartService.validateCart();
  // The final total consists of the section's total, the tax and 0.1 for bags. Removing the last
  // two has to give the section's total again, apart from rounding errors of floating-point
  // numbers.
  const [total, tax, bags] = [cartService.getCartFinalTotal(), cartService.getFinalTaxTotal(), 0.1].map(Number);
  expect(Number(total) - Number(tax) - Number(bags)).toBeCloseTo(Number(cartService.getCartTotalForCurrentType()));

  // The checkout is handed over by posting the token to the returned location as a form. The page
  // there is the proof of what is really ordered: the tray, without the apples of the grocery
  // cart.
  const { auth_token, location } = await http.request<Record<string, string>>('POST', ['trellisco', 'checkout']);
  const page = await fetch(location as string, { method: 'POST', body: new URLSearchParams({ auth_token } as never) });
  const text = await page.text();
  expect([text.includes(tray.name), text.includes('Gala Apples')]).toEqual([true, false]);

  // Clearing affects the current cart only. The server still has all 20 apples, and switching back
  // shows the same ids and sum as at the beginning.
  await cartService.clearItems();
  expect((await cartApi.get()).items).toMatchObject([{ id: 101, quantity: 20 }]);
  await auth.setContext({ intent: 'pickup' });
  expect(shown()).toEqual(groceries);
});

test('`loadListToCart` adds a list once, and opens a dialog for each product without configuration', async () => {
  const { cartService, get, modals, productDetailsModal, rootScope, services } = await openCart({
    shopper: { signedIn: true, intent: 'pickup', cart: [{ id: 101, quantity: 1 }] },
  });
  const open = vi.spyOn(productDetailsModal, 'open');
  const [known, other, fresh] = [await get(101), await get(103), await get(102)];
  const [gone, ham] = [await get(104), await get(301)];
  // The two quantities differ on purpose: product 102, which is in no cart before, ends at 2 and
  // not at 3, so `quantity` is the one that counts.
  const line = { quantity: 2, actual_quantity: 3, product_config: null };
  // Product 104 is inactive and gets neither a line nor a dialog. The two hams lack a
  // configuration and must not be added without asking.
  const list = [known, other, fresh, { ...gone, status: false }, ham, { ...ham, id: 302 }];
  const loadList = () => cartService.loadListToCart(list.map((store_product) => ({ ...line, store_product })));
  // Added by another device.
  const added = { item_type: 'store_product', store_product: { id: 103 }, quantity: 2, product_config: null };
  // This goes past the cart service, so the displayed cart doesn't know about it yet. Loading the
  // list has to add to these 2 rather than overwrite them: 2 + 2 = 4.
  await services.http.request('PUT', ['cart'], { body: { items: [added] } });
  // The clock stands still from here on, ten seconds ahead, because the argument is evaluated just
  // once. It is restored when the test ends, even if it fails.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 10_000);
  onTestFinished(() => void vi.restoreAllMocks());
  // The second call starts while the first is still running and must not add the list again:
  // product 102 would otherwise end at 4.
  const loading = Promise.all([loadList(), loadList()]);
  expect(rootScope.isAppLoading).toBe(true);
  await loading;
  expect(rootScope.isAppLoading).toBe(false);
  expect(cartService.getItems().map(({ id, quantity }) => [id, quantity])).toEqual([
    [101, 4],
    [103, 4],
    [102, 2],
  ]);
  const expectedOptions = { message: { type: 'warn-light', content: expect.any(String) }, quantity: 2 };
  // Only one dialog is open at a time. The one for 302 has to wait until the first is dismissed.
  expect(open.mock.calls).toEqual([[301, expectedOptions]]);
  modals.dismissAll();
  await waitFor(() => expect(open).toHaveBeenLastCalledWith(302, expectedOptions));
});

// The style in the cart isn't taken over for the list, as the shopper may want another one. The
// existing line therefore keeps its quantity of 1 until the dialog is answered.
test('`loadListToCart` asks for a missing configuration even if the cart contains the product', async () => {
  const { cartService, get, productDetailsModal } = await openCart({ shopper: { intent: 'pickup' } });
  const open = vi.spyOn(productDetailsModal, 'open');
  const ham = await get(301);
  const [style] = ham.product_config?.options?.[0]?.items ?? [];
  await cartService.addItem(ham, 1, style);
  await cartService.loadListToCart([{ store_product: ham, quantity: 2, product_config: null }] as never);
  expect(cartService.getItems()).toMatchObject([{ id: 301, quantity: 1 }]);
  expect(open).toHaveBeenCalledOnce();
});

test('`loadListToCart` shows which products the store doesn’t have', async () => {
  const { cartService, get, services } = await openCart({ shopper: { intent: 'pickup', storeId: 205 } });
  const showMessage = vi.spyOn(services.errorModalService, 'showMessage').mockResolvedValue();
  const line = { quantity: 1, product_config: null };
  const lacking = { ...(await get(101)), id: 538, name: 'Blueberry Yogurt' };
  await cartService.loadListToCart([lacking, await get(102)].map((store_product) => ({ ...line, store_product })));
  expect(cartService.getItems()).toMatchObject([{ id: 102 }]);
  // The pattern allows no comma after the name, so no further product may follow it in the list.
  // The one that the store has is added as usual.
  expect(showMessage.mock.calls).toEqual([[expect.stringMatching(/^We couldn't add: .*Blueberry Yogurt[^,]*$/)]]);
});

test('`mobileDiscardSubsNotes` restores notes and substitutions from before the editor was opened', async () => {
  const cart = [
    { id: 101, quantity: 1 },
    { id: 102, quantity: 1 },
  ];
  const { cartApi, cartService, rootScope, services } = await openCart({
    phone: true,
    shopper: { intent: 'pickup', cart },
  });
  const review = new CartReview(services);
  // `start` has to run before the broadcast, or nothing would react to it. It returns the function
  // that ends the review.
  const end = review.start();
  // Opening the editor marks the state to return to, so the flag has to be set before the changes
  // are made.
  cartService.isSubstitutionNotesOpen = true;
  await review.updateItemComment(cartService.getItems()[0] as CartItem, 'Ripe');
  await review.toggleAllowAllSubstitutions();
  await review.modifyNote('Ring twice');
  expect(review.allowAllSubstitutions).toBe(false);
  expect(await cartApi.get()).toMatchObject({
    comment: 'Ring twice',
    items: [{ comment: 'Ripe', allow_substitutions: false }, {}],
  });
  rootScope.broadcast('mobileDiscardSubsNotes');
  // The display is restored at once, while the server gets the old values with a later update and
  // has to be waited for.
  expect(review.allowAllSubstitutions).toBe(true);
  await waitFor(async () =>
    expect(await cartApi.get()).toMatchObject({
      comment: null,
      items: [{ comment: '', allow_substitutions: true }, {}],
    }),
  );
  end();
});

test('`discardNotes` keeps notes that another device has changed', async () => {
  const cart = [101, 102].map((id) => ({ id, quantity: 1 }));
  const { cartApi, cartService, http, services } = await openCart({ phone: true, shopper: { intent: 'pickup', cart } });
  const review = new CartReview(services);
  onTestFinished(review.start());
  const [apples, pears] = cartService.getItems() as [CartItem, CartItem];
  cartService.isSubstitutionNotesOpen = true;
  // Sent directly, like a change by another device, while the editor is open. Only the comment on
  // the pears is made through `review`, so it is the only one that discarding may reset.
  await http.request('PUT', ['cart'], { body: { items: [{ ...apples, comment: 'Ripe' }], comment: 'Gate code 4711' } });
  await review.updateItemComment(pears, 'Green');
  await review.discardNotes();
  expect(await cartApi.get()).toMatchObject({
    comment: 'Gate code 4711',
    items: [{ comment: 'Ripe' }, { comment: '' }],
  });
});

test('`decrementItem` calls back instead of removing the last one', async () => {
  const { cartService, services } = await openCart({ shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 2 }] } });
  const review = new CartReview(services);
  // Looks the line up again for each call, so that the second decrement starts from the current
  // quantity.
  const line = () => cartService.getItems()[0] as CartItem;
  const onZero = vi.fn();
  review.decrementItem(line(), onZero);
  expect([line().quantity, onZero.mock.calls.length]).toEqual([1, 0]);
  // At a quantity of 1 the line stays as it is and the callback runs instead, which leaves the
  // decision about a removal to the caller.
  review.decrementItem(line(), onZero);
  expect([line().quantity, onZero.mock.calls.length]).toEqual([1, 1]);
});

test('the cart overlay shows an added item for four seconds', async () => {
  const { cartOverlayService, cartService, get } = await openCart({ shopper: { intent: 'pickup' } });
  const apple = await get(101);
  // The clock is faked only after the cart and the product have arrived, so that loading runs in
  // real time.
  vi.useFakeTimers({ now: 1_700_000_000_600, toFake: ['Date', 'setTimeout'] });
  void cartService.addItem(apple, 3);
  void cartService.addItem(apple, 1);
  // The timeout is in whole seconds: 1,700,000,000.6 is rounded down before the 4 are added. The
  // second add, which follows immediately, creates no further entry and leaves the displayed
  // quantity at 3.
  expect(cartOverlayService.items).toMatchObject([{ id: 101, quantity: 3, timeout: 1_700_000_004 }]);
  vi.advanceTimersByTime(4000);
  expect(cartOverlayService.items).toEqual([]);
  vi.useRealTimers();
});
