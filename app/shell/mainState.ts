import { type ReactStateDeclaration, Transition } from '@uirouter/react';
import { fetchOne } from '../components/account/orders/ordersApi';
import { ErrorModal } from '../shared/modals/ErrorModal';
import type { Services } from './services';
import { texts } from './texts';

/** What links into the shop may add to the address of any page. */
const PARAMS = [
  'b2b_store',
  'delivery_zip',
  'hide_cart_compare_on_arrival',
  'load-order',
  'session-token',
  'shopping_context',
  'store',
  'store_id',
  'context',
  'context_trial',
  'context_authed',
  'open_sidecart',
  'confirm_context',
  'enter_location',
  'show_app_version_via_deep_link',
];

const Nothing = () => null;

/** The state that nearly all pages stand in, with what surrounds them. */
export const mainState = (services: Services): ReactStateDeclaration => ({
  name: 'main',
  abstract: true,
  url: `?${PARAMS.join('&')}`,
  views: Object.fromEntries(
    (['sideCart', 'footer'] as const).map((name) => [name, { component: services.frameViews[name] ?? Nothing }]),
  ),
  resolve: [
    {
      token: 'loadOrder',
      deps: [Transition],
      resolveFn: (transition: Transition) => loadOrder(services, transition.params()['load-order']),
    },
  ],
  onEnter: (transition) => enterShop(services, transition),
  onExit: (transition) =>
    void transition.promise.then(
      () => leaveShop(services),
      () => {},
    ),
});

/** Puts the goods of a placed order into the cart; answers whether it did. */
async function loadOrder(services: Services, id?: string): Promise<boolean> {
  if (!id) return false;
  const { cartService, list, modals } = services;
  const { loadingOrder, loadingOrderMessage } = texts;
  const waiting = modals.open(
    ErrorModal,
    { title: loadingOrder, message: loadingOrderMessage, meta: {} },
    { backdrop: 'static', label: loadingOrder, duringPageChange: true },
  );
  try {
    const [order] = await Promise.all([fetchOne(services, id), cartService.fetch()]);
    await list.loadListToCart(order.order_items);
    return true;
  } finally {
    waiting.close();
  }
}

function enterShop(services: Services, transition: Transition) {
  const { express, rootScope, router, userOverridesService, userOverridesV2Service } = services;
  // It doesn't wait for the page, which is still on its way. One that was asked for meanwhile finds it standing.
  if (!rootScope.navigation || transition.exiting().some(({ name }) => name === 'main')) rootScope.navigation += 1;
  void express.init();
  window.kovraLoaded = true;
  const { confirmContext, enterLocation, openToStoreSelectorStep } = userOverridesService;
  const isQuiet = confirmContext || enterLocation || userOverridesV2Service.isQuiet();
  const hasOrder = transition.injector().get('loadOrder');

  // The rest opens other pages and windows: the page on its way comes first.
  transition.promise.then(
    () => {
      if (hasOrder) router.stateService.go('main.checkout', { 'load-order': null }, { location: 'replace' });
      else if (openToStoreSelectorStep) userOverridesService.openShoppingSelectorAfterOverride();
      else if (!isQuiet) return welcome(services);
    },
    () => {},
  );
}

function leaveShop({ rootScope, router }: Services) {
  if (!router.stateService.includes('main')) rootScope.navigation = 0;
}

/** Shows new shoppers around, and asks how they want to shop. */
async function welcome(services: Services) {
  const { auth, config, loyaltyOnboardingService, mobileOnboardingService, router, shoppingSelectorService } = services;
  const isSkipped = config.skipModalPaths.includes(router.urlService.path());
  if ((await mobileOnboardingService.shouldShowOnboarding()) && !isSkipped)
    await mobileOnboardingService.openModal().catch(() => {});
  const isNew = auth.user?.status === 'trial' && !loyaltyOnboardingService.hasSeenLoyalty;
  if (config.enableLoyaltyOnboarding && isNew && !isSkipped) {
    await loyaltyOnboardingService.initOnboarding('intro', { loginContext: 'loyaltyOnboarding' }).catch(() => {});
    await shoppingSelectorService.homeStateContextHandler();
  } else await shoppingSelectorService.homeStateContextHandler(isSkipped);
}
