import { EventType } from '../../../platform/comm/eventType';
import { isOtherShopper } from '../../../platform/session/authSelectors';
import { sameId } from '../../../shared/records/common';
import type { User } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { CHANGED_KEY } from './cartSync';

/** Milliseconds in which the shopper, or who shops with him, may well have chosen something on another device. */
const A_WHILE = 60_000;

/** Pages of the checkout that do nothing but show the cart. */
const REVIEWS = ['main.checkout.cart', 'main.checkout.cartV2'];

/** Keeps the cart in step with the session, the page, the connection, the shopper's other tabs and host pages. */
export function followCart(services: Services) {
  const { authModule, cartService, cartStoreService, kovraCommService, rootScope, router, userListStoreService } =
    services;
  const stores = [cartStoreService, userListStoreService];
  let shopper: User | undefined;
  /** The checkout compares the cart before it is ordered, and shows fees that only a check brings. */
  const isCheckingOut = () =>
    router.stateService.includes('main.checkout') && !REVIEWS.includes(router.globals.current.name ?? '');

  rootScope.on('auth', (...[event, user]) => {
    if (event === 'userUpdated') {
      if (isOtherShopper(shopper, user as User)) {
        for (const store of stores) store.startAnew();
        cartService.dateOfBirth = undefined;
      }
      shopper = user as User;
      chooseList(services, shopper);
    } else if (event === 'userLoggedIn') void followLogIn(services);
    else if (event === 'contextUpdated') void followContext(services);
  });
  rootScope.on('cartRefresh', (done = () => {}) => void cartService.fetch().then(done, done));
  kovraCommService.listen(EventType.GETCART, () => cartService.sendKovraCommCartMessage());
  followLinks(services);

  window.addEventListener('storage', ({ key }) => {
    if (key !== `ls.${CHANGED_KEY}`) return;
    for (const store of stores) store.isOutdated = true;
    cartService.catchUp();
  });
  window.addEventListener('online', () => cartService.catchUp());
  // No answer about the cart says for which store it is: whoever has gone on elsewhere sees it here with his next goods.
  let askedAt = Date.now();
  rootScope.on('cartService', () => {
    if (Date.now() - askedAt < A_WHILE || isCheckingOut()) return;
    askedAt = Date.now();
    void authModule.contextSync.refetch();
  });
  let leftAt = Date.now();
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState !== 'visible') leftAt = Date.now();
    else if (Date.now() - leftAt < A_WHILE || isCheckingOut()) cartService.catchUp();
    else {
      cartService.refresh();
      void authModule.contextSync.refetch();
    }
  });
  window.addEventListener('pagehide', () => {
    const hasSent = stores.map((store) => store.sendAtLast()).includes(true);
    if (hasSent) services.legacyStorage.setItem(CHANGED_KEY, Date.now());
  });
}

function chooseList(services: Services, { context }: User) {
  const { auth, cartService, cartStoreService, userListStoreService } = services;
  if (auth.isLoggingInDuringCheckout) return;
  const before = cartService.currentEnterpriseService;
  cartService.currentEnterpriseService = context?.intent === 'instore' ? userListStoreService : cartStoreService;
  if (before === cartService.currentEnterpriseService && cartService.isFetchedFor('userId', 'storeId')) return;
  cartService.fetch().then(
    () => refreshTimeslotPreview(services),
    () => {},
  );
}

async function followContext(services: Services) {
  const { cartService } = services;
  if (cartService.cart && !cartService.isFetchedFor('storeId', 'intent', 'mode'))
    await cartService.fetch().catch(() => {});
  refreshTimeslotPreview(services);
}

async function followLogIn(services: Services) {
  const { cartService, rxUpSellService } = services;
  await cartService.fetch().catch(() => {});
  refreshTimeslotPreview(services);
  if (cartService.cartHasRxItem()) rxUpSellService.open().catch(() => {});
}

function refreshTimeslotPreview({ cartService, reservationService }: Services) {
  const cartId = cartService.getCartId();
  reservationService.updateTimeslotPreview(cartId, false).catch(() => {});
}

/** Any link may ask for a product to be in the cart. */
function followLinks(services: Services) {
  const { rootScope, router } = services;
  const { globals, transitionService, urlService } = router;
  let wanted: string | undefined = urlService.search().addToCart;
  function add() {
    if (wanted) void addLinked(services, wanted);
    wanted = undefined;
  }
  urlService.onChange(() => {
    // By the time that the page shows, its address may have been written anew.
    wanted = urlService.search().addToCart ?? wanted;
    // No other page follows a link to the one that shows.
    setTimeout(() => globals.current.name && !globals.transition && !rootScope.pageAskedFor && add());
  });
  transitionService.onSuccess({}, add);
}

async function addLinked({ cartService, productDetailsModal, productsService }: Services, id: string) {
  const product = await productsService.getProduct(id).catch(() => undefined);
  const { config_type, options } = product?.product_config ?? {};
  // Its options are chosen first.
  if (product && config_type === 'custom' && options?.length) return productDetailsModal.open(product.id);
  await cartService.cartFetchPromise?.catch(() => {});
  // Whoever comes back to the link's page may have taken more of it since.
  const isThere = cartService.items.some(({ id, quantity }) => quantity && sameId(id, product?.id));
  if (product && !isThere) await cartService.incrementItem(product);
}
