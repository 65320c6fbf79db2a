import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import { ORDER_PARAM } from '../platform/links/orderLinks';
import type { Services } from './services';

/** What links into the shop may add to the address of any page. */
const PARAMS = [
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

const Nothing = () => null;

/** The state that nearly all pages stand in, with what surrounds them. */
export const mainState = (services: Services): ReactStateDeclaration => ({
  name: 'main',
  abstract: true,
  url: `?${PARAMS.join('&')}`,
  views: Object.fromEntries(
    (['sideCart', 'footer'] as const).map((name) => [name, { component: services.frameViews[name] ?? Nothing }]),
  ),
  // It goes once it has done its work, and the page stays.
  params: { [ORDER_PARAM]: { dynamic: true } },
  onEnter: (transition) => enterShop(services, transition),
});

function enterShop(services: Services, transition: Transition) {
  const { express, rootScope, userOverridesService, userOverridesV2Service } = services;
  // It doesn't wait for the page, which is still on its way. One that was asked for meanwhile finds it standing.
  if (!rootScope.navigationVersion || transition.exiting().some(({ name }) => name === 'main')) rootScope.navigationVersion += 1;
  void express.init();
  window.kovraLoaded = true;
  const { confirmContext, enterLocation, openToStoreSelectorStep } = userOverridesService;
  const isQuiet = confirmContext || enterLocation || userOverridesV2Service.shouldSkipInitialModals();

  // The rest opens other pages and windows: the page on its way comes first.
  transition.promise.then(
    () => {
      // The shopper is led to the checkout, or to a sign-in.
      if (transition.params()[ORDER_PARAM] || rootScope.isRedirecting) return;
      if (openToStoreSelectorStep) userOverridesService.openShoppingSelectorAfterOverride();
      else if (!isQuiet) return welcome(services);
    },
    () => {},
  );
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
