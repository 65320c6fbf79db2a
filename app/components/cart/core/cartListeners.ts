import { EventType } from '../../../platform/comm/eventType';
import { ContextSync } from '../../../platform/session/contextSync';
import { hasOtherTabLoggedIn } from '../../../platform/session/tabSync';
import { isOtherShopper } from '../../../platform/session/userSelectors';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { CART_CHANGED_KEY } from './cartSync';
import { applyRemoteChanges } from './refreshCart';

/** In milliseconds. After this time another device may have changed the store or the cart. */
const STALE_AFTER = 60_000;

/** Checkout states that only show the cart. */
const CART_STATES = ['main.checkout.cart', 'main.checkout.cartV2'];

/** Updates the cart after events of the session, the page, the connection, other tabs and host pages. */
export function registerCartListeners(services: Services) {
  const { cartService, cartStoreService, get, kovraCommService, rootScope, router, userListStoreService } = services;
  const stores = [cartStoreService, userListStoreService];
  let shopper: User | undefined;
  /** The checkout compares the cart itself, and a re-fetch would remove the fees that only `validateCart` returns. */
  const isCheckingOut = () =>
    router.stateService.includes('main.checkout') && !CART_STATES.includes(router.globals.current.name ?? '');

  rootScope.on('auth', (...[event, user]) => {
    if (event === 'userUpdated') {
      if (isOtherShopper(shopper, user as User)) {
        for (const store of stores) store.reset();
        cartService.dateOfBirth = undefined;
      }
      shopper = user as User;
      selectList(services, shopper);
    } else if (event === 'userLoggedIn') void handleLogin(services);
    else if (event === 'contextUpdated') void handleContextChange(services);
  });
  rootScope.on('cartRefresh', (done = () => {}) => void cartService.fetch().then(done, done));
  kovraCommService.listen(EventType.GETCART, () => cartService.sendKovraCommCartMessage());
  handleAddToCartLinks(services);

  window.addEventListener('storage', ({ key }) => {
    if (key !== `ls.${CART_CHANGED_KEY}`) return;
    for (const store of stores) store.isOutdated = true;
    cartService.resync();
  });
  window.addEventListener('online', () => cartService.resync());
  // Cart responses don't contain the store, which may have changed on another device: re-fetch the user regularly.
  let checkedAt = Date.now();
  rootScope.on('cartService', () => {
    if (Date.now() - checkedAt < STALE_AFTER || isCheckingOut()) return;
    checkedAt = Date.now();
    void get(ContextSync).refetch();
  });
  // Browsing sends no cart requests: shows what another device has added. Guests have one device.
  let refreshedAt = Date.now();
  router.transitionService.onSuccess({}, () => {
    if (shopper?.status === 'trial' || Date.now() - refreshedAt < STALE_AFTER || isCheckingOut()) return;
    refreshedAt = Date.now();
    void applyRemoteChanges(services);
  });
  let hiddenAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState !== 'visible') hiddenAt = Date.now();
    else if (Date.now() - hiddenAt < STALE_AFTER || isCheckingOut()) cartService.resync();
    else {
      cartService.refresh();
      void get(ContextSync).refetch();
    }
  });
  window.addEventListener('pagehide', () => {
    // The next page applies the guest's changes to the account's cart. Sent from here, they would reset its quantities.
    if (hasOtherTabLoggedIn(services)) return;
    const hasSent = stores.map((store) => store.sendOnUnload()).includes(true);
    if (hasSent) services.legacyStorage.setItem(CART_CHANGED_KEY, Date.now());
  });
}

function selectList(services: Services, { context }: User) {
  const { auth, cartService, cartStoreService, userListStoreService } = services;
  const before = cartService.currentListStore;
  cartService.currentListStore = context?.intent === 'instore' ? userListStoreService : cartStoreService;
  if (auth.isLoggingInDuringCheckout) return;
  if (before === cartService.currentListStore && cartService.isFetchedFor('userId', 'storeId')) return;
  cartService.fetch().then(
    () => refreshTimeslotPreview(services),
    () => {},
  );
}

async function handleContextChange(services: Services) {
  const { cartService } = services;
  if (cartService.cart && !cartService.isFetchedFor('storeId', 'intent', 'mode'))
    await cartService.fetch().catch(() => {});
  refreshTimeslotPreview(services);
}

async function handleLogin(services: Services) {
  const { cartService, rxUpSellService } = services;
  await cartService.fetch().catch(() => {});
  refreshTimeslotPreview(services);
  if (cartService.cartHasRxItem()) rxUpSellService.open().catch(() => {});
}

function refreshTimeslotPreview({ cartService, reservationService }: Services) {
  const cartId = cartService.getCartId();
  reservationService.updateTimeslotPreview(cartId, false).catch(() => {});
}

/** Handles the URL parameter `addToCart`. */
function handleAddToCartLinks(services: Services) {
  const { rootScope, router } = services;
  const { globals, transitionService, urlService } = router;
  let productId: string | undefined = urlService.search().addToCart;
  function add() {
    if (productId) void addLinkedProduct(services, productId);
    productId = undefined;
  }
  urlService.onChange(() => {
    // Read it now: the navigation may remove the parameter from the URL.
    productId = urlService.search().addToCart ?? productId;
    // A link to the current page starts no transition, so `onSuccess` is not called.
    setTimeout(() => globals.current.name && !globals.transition && !rootScope.requestedTransition && add());
  });
  transitionService.onSuccess({}, add);
}

async function addLinkedProduct({ cartService, productDetailsModal, productsService }: Services, id: string) {
  const product = await productsService.getProduct(id).catch(() => undefined);
  const { config_type, options } = product?.product_config ?? {};
  // The shopper has to choose options first.
  if (product && config_type === 'custom' && options?.length) return productDetailsModal.open(product.id);
  await cartService.cartFetchPromise?.catch(() => {});
  // Opening the link again must not add the product again.
  const isInCart = cartService.items.some(({ id, quantity }) => quantity && sameId(id, product?.id));
  if (product && !isInCart) await cartService.incrementItem(product);
}
