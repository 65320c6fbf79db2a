/*
 * Checks the badge and label functions with a table of cases, then renders ProductCell to check
 * ribbons, tab order, cart controls, focus and overlays. Tests of static content use plain
 * services, while those that need a cart, products from the service or dialogs start a shop with
 * openShop. The tests that add to the cart or broadcast an added product in their own rendered
 * cell first wait for cartService.cart. The beacon test calls observeBeacons directly, with a fake
 * observer and fake timers.
 */
import { act, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Auth } from '../../../platform/session/auth';
import type { Offer } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import { type Services, ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { getCustomOffer, getIntegrationBadge, getPlacementLabel, hasOfferBadge } from './cellBadges';
import { ProductCell, type ProductCellProps } from './ProductCell';
import { observeBeacons } from './viewportBeacons';

const { config } = createServices();
/**
 * The changes override single settings of the default config, so that a case can set the featured
 * and sponsored flags separately.
 */
const label = (product: Partial<StoreProduct>, isPromoted = false, changes = {}) =>
  getPlacementLabel(product, isPromoted, { ...config, ...changes });
/**
 * With the setting on, a condition that has a max_quantity gives bmsm before the kind of reward is
 * considered.
 */
const offer = (condition: object, reward: object, source = 'internal') =>
  getCustomOffer({ condition, reward, source } as unknown as Offer, { enableCustomOfferInsideBMSMBadge: true });
/**
 * The details stand under a key equal to the type, which is where getTerms looks them up. A
 * condition of type cart without a cart key thus has no terms and gives undefined.
 */
const products = (quantity: number, more = {}) => ({ type: 'products', products: { quantity, ...more } });
const discount = (type: string, value: number) => ({ type: 'discount', discount: { type, value } });
/**
 * A badge_type of null counts as unnamed. In the case of the only named badge, the first offer has
 * a badge, so the result isn't hidden, and BOGO is the single name, although its own display_badge
 * is false.
 */
const createOffer = (display_badge: boolean, badge_type: string | null = null) => ({
  id: 1,
  offer_type: 'offer',
  display_badge,
  badge_type,
});
/**
 * The same offer serves two cases: it gets an offer badge with the default config, and loses it
 * once hasLoyaltyPoints is on.
 */
const points = { offers: [{ id: 1, offer_type: 'offer', points: 20 }] };

// The results are computed while the table is built, so a function that throws breaks the loading
// of the file and not just its own case.
test.each<[name: string, condition: string, result: unknown, expected: unknown]>([
  ['getPlacementLabel', 'a sponsored product', label({ sponsored: true }), 'Sponsored'],
  [
    'getPlacementLabel',
    'a sponsored product with a disabled label',
    label({ sponsored: true, sponsoredLabel: false }),
    undefined,
  ],
  [
    'getPlacementLabel',
    'a product sponsored by a known source',
    label({ sponsored: true, sponsoredBy: 'criteo' }, true, { showSponsoredLabel: false, showFeaturedLabel: true }),
    'Sponsored',
  ],
  [
    'getPlacementLabel',
    'a product promoted by the retailer',
    label({ sponsored: true }, true, { showFeaturedLabel: true }),
    'Featured',
  ],
  [
    'getCustomOffer',
    'a discount by amount',
    offer(products(1), discount('amount', 0.5)),
    { offerType: 'amountReward', rewardAmount: '50¢' },
  ],
  [
    'getCustomOffer',
    'a discount from an external source',
    offer(products(1), discount('amount', 0.5), 'trellisco'),
    undefined,
  ],
  [
    'getCustomOffer',
    'a discount by percentage',
    offer(products(1), discount('percent', 20)),
    { offerType: 'percentReward', rewardAmount: 20 },
  ],
  [
    'getCustomOffer',
    'free products',
    offer(products(2), products(1)),
    { offerType: 'buyX', conditionAmount: 2, rewardAmount: 1 },
  ],
  [
    'getCustomOffer',
    'a discount that increases with the quantity',
    offer(products(2, { max_quantity: 4 }), products(1)),
    { offerType: 'bmsm' },
  ],
  ['getCustomOffer', 'a condition without details', offer({ type: 'cart' }, discount('percent', 20)), undefined],
  ['getIntegrationBadge', 'one badge', getIntegrationBadge([createOffer(true, 'BOGO')]), 'BOGO'],
  [
    'getIntegrationBadge',
    'the only named badge',
    getIntegrationBadge([createOffer(true), createOffer(false, 'BOGO')]),
    'BOGO',
  ],
  [
    'getIntegrationBadge',
    'two named badges',
    getIntegrationBadge([createOffer(true, 'A'), createOffer(true, 'B')]),
    undefined,
  ],
  [
    'getIntegrationBadge',
    'no offer with a badge',
    getIntegrationBadge([createOffer(false, 'A'), createOffer(false)]),
    'hidden',
  ],
  ['hasOfferBadge', 'a product with offers', hasOfferBadge(points, config), true],
  [
    'hasOfferBadge',
    'a product with loyalty points',
    hasOfferBadge(points, { ...config, hasLoyaltyPoints: true }),
    false,
  ],
  ['hasOfferBadge', 'an empty list of offers', hasOfferBadge({ offers: [] }, config), false],
])('`%s` for %s is %j', (_, __, result, expected) => {
  expect(result).toEqual(expected);
});

/**
 * Tests spread this product and override single fields. The promo_tag has to be set to null where
 * no promotion ribbon is wanted.
 */
const apple = {
  id: 7,
  name: 'Gala Apples',
  base_price: 1,
  promo_tag: 'Save $1',
  sale_end_date: '2026-03-04T23:59:59',
  images: { tile: {} },
  ordering_parameters: {},
} as unknown as StoreProduct;

function renderCell(services: Services, props: ProductCellProps) {
  return render(
    <ServicesContext value={services}>
      <ProductCell {...props} />
    </ServicesContext>,
  );
}

// The compared text includes visually hidden content. The loyalty ribbon ends in a space for card
// holders, because the product has no loyalty_end_date and the hidden details are empty. The end
// of the sale is missing from the first case, since it goes to the tooltip alone.
test.each([
  ['a sale', {}, false, ['Save $1']],
  ['a loyalty price', { loyalty_price: 0.5 }, true, ['Save $1 ']],
  [
    'a loyalty price without a loyalty card',
    { loyalty_price: 0.5 },
    false,
    ['Halcyon Price Save $1 with Halcyon Card'],
  ],
  ['an offer', { promo_tag: null, offer_title: 'Two for one' }, false, ['Two for one']],
])('shows the ribbon of %s', async (_, fields, hasCard, expected) => {
  const user = { loyalty_cards: hasCard ? [{ card_number: '1', primary_card: true }] : [] };
  const services = createServices({ auth: { user, getContext: () => ({}) } as unknown as Auth });
  const { container } = renderCell(services, { product: { ...apple, ...fields } });
  expect([...container.querySelectorAll('.cell-ribbon')].map(({ textContent }) => textContent)).toEqual(expected);
});

test('all tags together are one tab stop, which shows their names', async () => {
  // A promotion ribbon with a tooltip would be a further tab stop between the tags and the cart
  // button.
  renderCell(createServices(), { product: { ...apple, promo_tag: null, tags: ['vegan', 'gluten_free'] } });
  await userEvent.tab();
  expect(document.activeElement?.textContent).toBe('Gala Apples');
  await userEvent.tab();
  expect(await screen.findByText('Vegan, Gluten Free')).toBeTruthy();
  await userEvent.tab();
  expect(document.activeElement?.textContent).toMatch('Add to Cart');
});

test('`observeBeacons` sends the viewport beacon once after the cell was half visible for a second', () => {
  // The fake timers have to be in place before observeBeacons can start a timeout.
  vi.useFakeTimers();
  // Holds a trigger for each observer, keyed by its threshold, so that the test can report a
  // visible share to one of them.
  const intersect: Record<number, (share: number) => void> = {};
  class Observer {
    constructor(notify: (entries: object[]) => void, { threshold }: { threshold: number }) {
      intersect[threshold] = (share) => notify([{ isIntersecting: share > 0, intersectionRatio: share }]);
    }
    observe() {}
    disconnect() {}
  }
  vi.stubGlobal('IntersectionObserver', Observer);
  // Registered before the first assertion, so that a failure doesn't leave the fakes behind for
  // later tests.
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const getBeacon = vi.fn();
  const product = { ...apple, on1pxViewportBeacon: '/loaded', onViewportBeacon: '/seen' };
  observeBeacons(document.body, product, getBeacon);
  intersect[0]?.(0.01);
  // Half visible starts the wait, but after 900 ms the share drops to 0.2, short of the full
  // second. The next 1000 ms therefore send nothing more.
  intersect[0.5]?.(0.5);
  vi.advanceTimersByTime(900);
  intersect[0.5]?.(0.2);
  vi.advanceTimersByTime(1000);
  expect(getBeacon.mock.calls).toEqual([['/loaded']]);
  // This time the cell stays visible for 1000 ms, which sends the second beacon. The full list of
  // calls also shows that the first one isn't repeated.
  intersect[0.5]?.(0.6);
  vi.advanceTimersByTime(1000);
  expect(getBeacon.mock.calls).toEqual([['/loaded'], ['/seen']]);
});

test('the cart button shows the total quantity of all preparation styles', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  const { cartService, productsService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const ham = await productsService.getProduct(301);
  const [shaved, thin] = ham.product_config?.options[0]?.items ?? [];
  const { container } = renderCell(services, { product: ham });
  // A function, so that the text is read afresh after each change of the cart.
  const button = () => container.querySelector('.product-cell-cart')?.textContent;
  expect(button()).toMatch('Add to Cart');
  // The promise is dropped and the text checked at once, so the cart has to change without waiting
  // for addItem to finish.
  act(() => void cartService.addItem(ham, 0.5, shaved));
  expect(button()).toMatch('0.5 lb Added');
  // The second style brings the total to 0.5 + 1 = 1.5 lb and makes two configurations, so
  // CellCart switches from the plain button to the dropdown.
  act(() => void cartService.addItem(ham, 1, thin));
  expect(button()).toMatch('1.5 lb Added');
  expect(container.querySelector('[aria-haspopup="dialog"]')).toBeTruthy();
});

test('the quantity controls of a labelled cell can be opened and closed by keyboard', async () => {
  const { services } = openShop('/404', { profile: 'labelledCells', shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  renderCell(services, { product: await services.productsService.getProduct(112) });
  // The labelled variant is loaded by a dynamic import, hence the wait for its button.
  (await screen.findByRole('button', { name: /^Add to Cart Bananas/i })).focus();
  await userEvent.keyboard('{Enter}');
  const remove = await screen.findByRole('button', { name: /^Remove item Bananas/ });
  // Opening the controls moves the focus to the increment button, whose id ends in the product id.
  expect(document.activeElement?.id).toBe('add-to-cart-modify-add-button-112');
  // Enter presses the focused increment button and Escape closes the controls. The focus then
  // returns to the trigger, which shows the quantity after both presses of Enter.
  await userEvent.keyboard('{Enter}{Escape}');
  expect(remove.isConnected).toBe(false);
  expect(document.activeElement?.textContent).toBe('2');
});

test.each(['labelledCells', 'newerLooks'] as const)(
  'the focus returns to the cell after a dialog over its open quantity controls, with the profile %s',
  async (profile) => {
    const { services } = openShop('/shop/categories/10102', { profile, shopper: { intent: 'pickup' } });
    const [add] = await screen.findAllByRole('button', { name: /^Add to cart/i });
    await userEvent.click(add as HTMLElement);
    await waitFor(() => expect(document.activeElement?.ariaLabel).toMatch(/^Add item/));
    // The dialog takes the focus away from the open controls. After it is closed, the focus has to
    // be on the collapsed trigger, recognized by aria-expanded being false.
    act(() => void services.errorModalService.showMessage('Not available'));
    await userEvent.click(await screen.findByRole('button', { name: 'Ok' }));
    await waitFor(() => expect(document.activeElement?.ariaExpanded).toBe('false'));
  },
);

test('shows a related product over the cell after the product was added, until it is closed', async () => {
  // A chance of 1 is set so that the test doesn't depend on luck.
  const profile = { config: { disableProductTileProductReco: false, productCellRecoChance: 1 }, facts: {} };
  const { services } = openShop('/404', { profile, shopper: { intent: 'pickup' } });
  await waitFor(() => expect(services.cartService.cart).toBeTruthy());
  // The product must have no unclipped coupon, or the cell would load that coupon instead of a
  // related product.
  const product = await services.productsService.getProduct(101);
  const { container } = renderCell(services, { product });
  // The first event is for product 102, which the cell of 101 ignores; the second one matches and
  // loads the suggestion.
  act(() => services.rootScope.broadcast('productAdded', { ...product, id: 102 }));
  act(() => services.rootScope.broadcast('productAdded', product));
  await screen.findByText('May We Suggest');
  // The first child is the root of the cell. Its class is set in an effect after the overlay
  // renders, so it is polled.
  await expect.poll(() => container.firstElementChild?.className).toContain('overlay-open');
  await userEvent.click(within(container).getByRole('button', { name: 'Close' }));
  expect(container.firstElementChild?.className).not.toContain('overlay-open');
});
