/*
 * Decides what follows when a page change was refused. `askForPage` opens a sign-in and, if the
 * shopper is a guest no longer, lets `enterAfterSignIn` repeat the change. `answerRefusal` deals
 * with a refusal by the server: a sign-in for one error code, an error window for the others. Both
 * rebuild the wanted page from the transition.
 */
import type { Transition } from '@uirouter/react';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from './loginContexts';
import { texts } from './texts';

/**
 * The parameters are copied, so changing the copy doesn't touch the transition.
 */
const targetOf = (transition: Transition) => ({
  state: transition.to().name ?? '',
  params: { ...transition.params() },
});

/** Leads a guest to a page for registered shoppers by way of a sign-in. */
export async function askForPage(services: Services, transition: Transition, isOrderStatus: boolean) {
  const { auth, registrationService, rootScope, router } = services;
  const target = targetOf(transition);
  const loginContext = isOrderStatus
    ? LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS
    : LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE;
  // The end of the refused page change closes open windows: it has to come first.
  await transition.promise.catch(() => {});
  const { subscription_code: subscriptionCode } = target.params;
  // The order itself opens after the sign-in elsewhere, over the shopper's orders.
  const goOnTo = isOrderStatus ? { state: 'main.account.orderHistory' } : target;
  const isAnswered = await succeeds(registrationService.open('login', { subscriptionCode, loginContext, goOnTo }));
  rootScope.isAppLoading = false;
  // With an outside sign-in service, the way to the order isn't continued here.
  if (isAnswered && isOrderStatus && registrationService.hasOptionalAuthService()) return;
  // The user's status decides, not `isAnswered`: a shopper who is signed in goes on even if the
  // window ended otherwise. A guest stays on the current page; if the refused change was the first
  // one, there is none, and home is entered.
  if (auth.user?.status !== 'trial') await enterAfterSignIn(services, transition);
  else if (!router.globals.current.name) await router.stateService.go('main.home');
}

async function enterAfterSignIn(services: Services, transition: Transition) {
  const { anonymousIdService, config, importTlAccountService, rootScope, router } = services;
  const { state, params } = targetOf(transition);
  // Listeners get both the wanted page and the one left; nothing is entered from here.
  if (config.trellisco.enableAccountLinking && transition.to().data.requireTLAccountLink) {
    const from = transition.from().name ?? '';
    rootScope.broadcast('auth', 'requiredLink', state, params, from, transition.params('from'));
    return;
  }
  await anonymousIdService.updateBackendId();
  // `includes` also names the parents of the current state, so this holds on every page below
  // main.checkout. The cart is then opened in place of the wanted page.
  if (router.globals.$current.includes['main.checkout']) {
    await router.stateService.go('main.checkout.cart');
    return;
  }
  await router.stateService.go(state, params);
  await importTlAccountService.openModal(LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE);
}

/** Goes on after a change of page that the server refused. */
export function answerRefusal(services: Services, transition: Transition) {
  const { errorInspector, errorModalService, registrationService, router } = services;
  // The router wraps what a hook rejected with; `detail` is the original failure.
  const reason = transition.error().detail;
  const { error, message } = readApiError(reason);
  const { backHome, defaultErrorMessage, loginToContinue, reload } = texts;
  if (error === API_ERROR_CODES.PII_UNAUTHORIZED) {
    // On the first page change the origin has no name: there is no page to stay on.
    const staysOnDismiss = Boolean(transition.from().name);
    registrationService
      .promptLogin({ ...targetOf(transition), staysOnDismiss, error: loginToContinue })
      .catch(() => {});
  } else if (!errorInspector.hasShown(reason)) {
    // Confirming reloads the page; a rejection, as when the window is dismissed, leads home.
    errorModalService.open(message || defaultErrorMessage, reload, backHome).then(
      () => window.location.reload(),
      () => void router.stateService.go('main.home'),
    );
  }
}
