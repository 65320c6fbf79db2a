import { when } from 'mobx';
import { AfterProducts } from './analytics/afterProducts';
import { answerCallbacks } from './components/account/signIn/callback';
import { forgetPassages } from './components/account/signIn/passages';
import { followOrderChange } from './components/cart/flows/followOrderChange';
import { followSideCartEvents } from './components/cart/side/sideCartState';
import { followSentOrder } from './components/checkout/core/followSentOrder';
import { followAccountLinks } from './components/membership/link/linkServices';
import { startCardCompanies } from './components/payment/startCardCompanies';
import { EventType } from './platform/comm/eventType';
import { KovraComm } from './platform/comm/kovraComm';
import { followOrderLinks } from './platform/links/orderLinks';
import { startPhoneApp } from './platform/native/native';
import { watchSessionEnd } from './platform/session/sessionEnd';
import { continuePrivateSession } from './platform/session/sessionStart';
import { guardStates } from './platform/session/stateGuard';
import { followOtherTabs } from './platform/session/tabs';
import { watchDoublePresses } from './shared/util/doublePresses';
import { sendDevelopmentAccess, showBuild } from './shell/config/debug';
import { answerFailedPages, watchMaintenance } from './shell/errors/errorPages';
import { listenToHosts } from './shell/hosts';
import { actions, fetchActions } from './shell/later';
import { followPages } from './shell/pageChanges';
import { guardPages } from './shell/pageGuard';
import { redirectPages } from './shell/redirects';
import type { Services } from './shell/services';

/** What runs at start, in this order: it is that of their hooks and listeners. */
export const starters: ((services: Services) => void)[] = [
  (all) => all.clientConfigService.start(),
  sendDevelopmentAccess,
  showBuild,
  ({ http }) => void http.enableNativeHttp(),
  ({ mobileService }) => void mobileService,
  (all) => all.offline.start(),
  () => Object.assign(window, { KovraComm, EventType }),
  (all) => all.redirectService.start(),
  continuePrivateSession,
  (all) => all.auth.start(),
  followOtherTabs,
  (all) => all.addressList.start(),
  (all) => all.list.start(),
  (all) => all.userService.start(),
  (all) => all.ebtCardService.start(),
  (all) => all.headerFooterSyncService.start(),
  (all) => all.videoModalService.start(),
  startChat,
  (all) => all.analytics.start(),
  (all) => all.userAnalytics.start(),
  (all) => all.offersService.start(),
  watchSessionEnd,
  guardStates,
  (all) => all.contextSelectorButtonService.start(),
  answerOtherHosts,
  (all) => all.eComLightService.start(),
  askForOpinions,
  (all) => all.cartService.start(),
  followOrderChange,
  keepForOffline,
  followSentOrder,
  followAccountLinks,
  startCardCompanies,
  (all) => all.placementsService.start(),
  ({ getHistory }) => getHistory().start(),
  (all) => all.reservationService.start(),
  answerFailedPages,
  watchMaintenance,
  (all) => all.mobileNavService.start(),
  answerCallbacks,
  (all) => all.registrationService.start(),
  forgetPassages,
  (all) => all.modals.start(),
  (all) => all.refocusService.start(),
  watchDoublePresses,
  (all) => all.titleService.start(),
  ({ collectionsService, rootScope }) => void rootScope.on('reloadState', () => collectionsService.clear()),
  (all) => all.shoppingSelectorService.start(),
  prepareHostedCheckout,
  followSideCartEvents,
  guardPages,
  followPages,
  followOrderLinks,
  redirectPages,
  listenToHosts,
  answerOtherWindows,
  startPhoneApp,
  // What follows a press is there before the next one.
  ({ rootScope }) => void rootScope.on('firstAction', () => void fetchActions().catch(() => {})),
];

/** Host pages, and other parts of the storefront, may ask for these. They are told nothing when there is no answer. */
function answerOtherHosts(services: Services) {
  const { appEventBus, kovraCommService, router, shoppingSelectorService } = services;
  type Code = Awaited<ReturnType<typeof fetchActions>>;
  const answer = (run: (code: Code) => unknown) =>
    void actions(services)
      .then(run)
      .catch(() => {});
  appEventBus.on('open-fulfillment-not-available-modal', () =>
    answer((code) => services.get(code.FulfillmentNotAvailableModalService).open()),
  );
  appEventBus.on('toggle-catering-mode', () => answer((code) => code.toggleEComLightMode(services)));
  kovraCommService.listen(EventType.GETSTORES, () => answer((code) => code.sendStores(services)));
  kovraCommService.listen(EventType.GETSTORE, ({ data }) => answer((code) => code.sendStore(services, data.payload)));
  const { GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS } = EventType;
  for (const request of [GETCONTINUTIYOFFERS, GETOFFERS, GETPERSONALIZEDOFFERS] as const)
    kovraCommService.listen(request, () => answer((code) => services.get(code.OfferMessages).answer(request)));
  const { NAVIGATETOURL, OPENSIDECART, RELOADUSER } = EventType;
  for (const request of [NAVIGATETOURL, OPENSIDECART, RELOADUSER])
    kovraCommService.listen(request, ({ data }) =>
      answer((code) => code.followHost(services, request, data.payload?.url)),
    );
  router.urlService.rules.when('/shopping-mode', () => {
    router.stateService.go('main.home').then(
      () => void shoppingSelectorService.open('shoppingContext'),
      () => {},
    );
  });
}

/** Other windows of the shop's own address may share its cart. */
function answerOtherWindows(services: Services) {
  window.addEventListener('message', (event) => {
    if (event.origin === window.origin && String(event.data).includes('"module"'))
      fetchActions().then((code) => services.get(code.MasterCart).receive(event), console.error);
  });
}

/** Nobody chats before the first products stand. */
function startChat(services: Services) {
  if (!services.config.chatIntegration.enabled) return;
  void services
    .get(AfterProducts)
    .time.then(() => import('./components/content/media/chat'))
    .then(({ loadChat }) => loadChat(services))
    .catch(() => {});
}

/** No shopper misses it. */
function askForOpinions(services: Services) {
  if (!services.config.qualitricsScript.enabled) return;
  import('./analytics/inspector/qualitricsService').then(
    ({ QualitricsService }) => services.get(QualitricsService).initQualitrics(),
    () => {},
  );
}

/** Milliseconds that the first page has the connection to itself. */
const PRELOAD_DELAY = 2000;

/** What phones show without a connection is on them before. */
function keepForOffline(services: Services) {
  const { mobileService, rootScope } = services;
  const keep = () =>
    void import('./components/lists/offline/keepForOffline')
      .then((code) => code.keepForOffline(services))
      .catch(() => {});
  rootScope.on('firstStateChangeSuccess', () => mobileService.isMobile && setTimeout(keep, PRELOAD_DELAY));
}

function prepareHostedCheckout(services: Services) {
  const { auth, config } = services;
  // The browser's Back shows the page as it was left for the checkout.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted)
      void actions(services)
        .then((code) => services.get(code.OneCartService).catchUp())
        .catch(() => {});
  });
  const preload = () => import('./platform/session/preloadCheckout');
  when(
    () => Boolean(auth.user) && config.oneCart.enabled,
    () =>
      setTimeout(
        () =>
          void preload()
            .then((code) => code.preloadOneCartCheckoutBundle(services))
            .catch(() => {}),
        PRELOAD_DELAY,
      ),
  );
}
