import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { ORDER_PARAM } from '../platform/links/orderLinks';
import type { Services } from './services';

/** Query parameters that deep links may add to any URL. */
const LINK_PARAMS = [
  'b2b_store',
  'delivery_zip',
  'hide_cart_compare_on_arrival',
  ORDER_PARAM,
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

const EmptyView = () => null;

/** Parent state of nearly all pages. */
export const mainState = (services: Services): ReactStateDeclaration => ({
  name: 'main',
  abstract: true,
  url: `?${LINK_PARAMS.join('&')}`,
  views: Object.fromEntries(
    (['sideCart', 'footer'] as const).map((name) => [name, { component: services.frameViews[name] ?? EmptyView }]),
  ),
  // Dynamic: the parameter is removed once it is handled, without reloading the page.
  params: { [ORDER_PARAM]: { dynamic: true } },
  onEnter: (transition) => enterShop(services, transition),
});

function enterShop(services: Services, transition: Transition) {
  const { express, rootScope, userOverridesService, modeOverrides } = services;
  // The navigation doesn't wait for the page, and stays mounted if another page is requested before the first one is
  // loaded.
  if (!rootScope.navigationVersion || transition.exiting().some(({ name }) => name === 'main'))
    rootScope.navigationVersion += 1;
  void express.init();
  window.kovraLoaded = true;
  const { confirmContext, enterLocation, openToStoreSelectorStep } = userOverridesService;
  const isQuiet = confirmContext || enterLocation || modeOverrides.shouldSkipInitialModals();

  // The rest opens dialogs or other pages, so it waits for the transition.
  transition.promise.then(
    () => {
      // A redirect to the checkout or a login follows.
      if (transition.params()[ORDER_PARAM] || rootScope.isRedirecting) return;
      if (openToStoreSelectorStep) userOverridesService.openShoppingSelectorAfterOverride();
      else if (!isQuiet) return showOnboarding(services);
    },
    () => {},
  );
}

/** Shows onboarding dialogs to new shoppers, then the selection of the shopping mode. */
async function showOnboarding(services: Services) {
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
