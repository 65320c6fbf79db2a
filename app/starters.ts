/*
 * Lists what the shop sets in motion at start, without running any of it: the code that imports
 * the two arrays calls their entries with the services. An entry is either an imported function
 * that takes the services, or a small arrow function that picks one service and calls its method.
 * The arrow functions keep `this` bound to the service and read it only when the entry runs, not
 * when this module is evaluated. Array order is call order, so it is also the order in which
 * entries register their listeners and transition hooks.
 */
import { startSurvey } from './analytics/survey/startSurvey';
import { interceptCallbacks } from './components/account/login/callback';
import { replaceRedirectingPages } from './components/account/login/redirectingPages';
import { registerOrderEditListeners } from './components/cart/flows/orderEditListeners';
import { OrderChoices } from './components/cart/order/orderChoices';
import { registerSideCartListeners } from './components/cart/side/sideCartState';
import { recoverSentOrder } from './components/checkout/placing/recoverSentOrder';
import { startChat } from './components/content/media/startChat';
import { prepareForOffline } from './components/lists/offline/prepareForOffline';
import { startAccountLinks } from './components/membership/link/linkServices';
import { startPaymentProviders } from './components/payment/startPaymentProviders';
import { EventType } from './platform/comm/eventType';
import { KovraComm } from './platform/comm/kovraComm';
import { handleOrderLinks } from './platform/links/orderLinks';
import { startPhoneApp } from './platform/native/native';
import { UnsavedWork } from './platform/offline/unsavedWork';
import { prepareHostedCheckout } from './platform/session/prepareHostedCheckout';
import { reloadOnContextChange } from './platform/session/reloadOnContextChange';
import { handleSessionEnd } from './platform/session/sessionEnd';
import { continuePrivateSession } from './platform/session/sessionStart';
import { guardStates } from './platform/session/stateGuard';
import { syncWithOtherTabs } from './platform/session/tabSync';
import { ignoreStrayDoubleClicks } from './shared/util/doubleClicks';
import { adaptPageToDevice } from './shell/adaptPageToDevice';
import { addDevelopmentHeader, logBuild } from './shell/config/debug';
import { detectMaintenance, handleFailedTransitions } from './shell/errors/errorPages';
import { handleHostMessages, handleWindowMessages } from './shell/hostMessages';
import { prefetchActions } from './shell/lazyLoading';
import { handlePageChanges } from './shell/pageChanges';
import { guardPages } from './shell/pageGuard';
import { redirectPages } from './shell/redirects';
import type { Services } from './shell/services';

/**
 * The result is ignored, and TypeScript accepts an async function here too, so the type does not
 * enforce that starters are synchronous. Work that goes on later has to handle its own failures.
 * Entries with `void` discard a value on purpose: `void mobileService` calls nothing, it merely
 * reads the service from the container. The router runs hooks of equal priority in the order of
 * their registration. `redirectPages`, for example, sets no priority, so moving it within the list
 * can change which hook sees a transition first.
 */
type Starter = (services: Services) => void;

/** Run first, because the session request depends on them. */
export const requestStarters: Starter[] = [
  ({ mobileService }) => void mobileService,
  addDevelopmentHeader,
  ({ http }) => void http.enableNativeHttp(),
  (all) => all.offline.start(),
  detectMaintenance,
  continuePrivateSession,
];

/**
 * Functions that run at start, grouped by the events they handle. They are synchronous and independent of each other.
 * The first page opens afterwards.
 */
export const starters: Starter[] = [
  // Device, configuration
  adaptPageToDevice,
  (all) => all.clientConfigService.start(),
  logBuild,

  // Session and data of the shopper
  (all) => all.auth.start(),
  syncWithOtherTabs,
  handleSessionEnd,
  (all) => all.addressList.start(),
  (all) => all.list.start(),
  (all) => all.userService.start(),
  (all) => all.ebtCardService.start(),
  (all) => all.analytics.start(),
  (all) => all.userAnalytics.start(),
  (all) => all.offersService.start(),
  (all) => all.eComLightService.start(),
  (all) => all.cartService.start(),
  registerOrderEditListeners,
  registerSideCartListeners,
  recoverSentOrder,
  (all) => all.get(OrderChoices).start(),
  startAccountLinks,
  (all) => all.reservationService.start(),

  // Transitions. Hooks that must run first set a priority.
  interceptCallbacks,
  guardPages,
  guardStates,
  (all) => all.offline.redirectWhileOffline(),
  ({ getHistory }) => getHistory().start(),
  handleFailedTransitions,
  (all) => all.mobileNavService.start(),
  replaceRedirectingPages,
  (all) => all.modals.start(),
  (all) => all.titleService.start(),
  handlePageChanges,
  handleOrderLinks,
  redirectPages,
  reloadOnContextChange,

  // User input
  ignoreStrayDoubleClicks,
  (all) => all.get(UnsavedWork).start(),
  (all) => all.refocusService.start(),
  (all) => all.videoModalService.start(),

  // Messages of the host page, other windows and the phone
  () => Object.assign(window, { KovraComm, EventType }),
  (all) => all.headerFooterSyncService.start(),
  handleHostMessages,
  handleWindowMessages,
  (all) => all.registrationService.start(),
  (all) => all.shoppingSelectorService.start(),
  startPhoneApp,

  // Deferred until the first page is loaded
  startChat,
  startPaymentProviders,
  startSurvey,
  prepareForOffline,
  prepareHostedCheckout,
  prefetchActions,
];
