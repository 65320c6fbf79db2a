import type { Transition } from '@uirouter/react';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from './loginContexts';
import { texts } from './texts';

const getTarget = (transition: Transition) => ({
  state: transition.to().name ?? '',
  params: { ...transition.params() },
});

/** Leads a guest to a page for registered shoppers by way of a sign-in. */
export async function requestLoginForPage(services: Services, transition: Transition, isOrderStatus: boolean) {
  const { auth, registrationService, rootScope, router } = services;
  const target = getTarget(transition);
  const loginContext = isOrderStatus
    ? LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS
    : LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE;
  // The end of the refused page change closes open windows: it has to come first.
  await transition.promise.catch(() => {});
  const { subscription_code: subscriptionCode } = target.params;
  // The order itself opens after the sign-in elsewhere, over the shopper's orders.
  const returnTarget = isOrderStatus ? { state: 'main.account.orderHistory' } : target;
  // A code that the shopper has signed up with is used.
  const stop = rootScope.on('registered', () => {
    target.params.subscription_code = null;
  });
  const isLoginCompleted = await succeeds(
    registrationService.open('login', { subscriptionCode, loginContext, returnTarget }),
  );
  stop();
  if (isLoginCompleted && isOrderStatus && registrationService.hasOptionalAuthService()) return;
  if (auth.user?.status !== 'trial') await enterPageAfterLogin(services, transition, target);
  else if (!router.globals.current.name) await router.stateService.go('main.home');
}

async function enterPageAfterLogin(
  services: Services,
  transition: Transition,
  { state, params }: ReturnType<typeof getTarget>,
) {
  const { anonymousIdService, config, importTlAccountService, rootScope, router } = services;
  if (config.trellisco.enableAccountLinking && transition.to().data.requireTLAccountLink) {
    const from = transition.from().name ?? '';
    rootScope.broadcast('auth', 'requiredLink', state, params, from, transition.params('from'));
    return;
  }
  await anonymousIdService.updateBackendId();
  if (router.globals.$current.includes['main.checkout']) {
    await router.stateService.go('main.checkout.cart');
    return;
  }
  // The first page has no other before it: Back doesn't lead to its address as it was.
  await router.stateService.go(state, params, { location: router.globals.current.name ? true : 'replace' });
  await importTlAccountService.openModal(LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE);
}

/** Goes on after a change of page that the server refused. */
export function handleRejectedNavigation(services: Services, transition: Transition) {
  const { errorInspector, errorModalService, registrationService, router } = services;
  const reason = transition.error().detail;
  const { error, message } = readApiError(reason);
  const { backHome, defaultErrorMessage, loginToContinue, reload } = texts;
  if (error === API_ERROR_CODES.PII_UNAUTHORIZED) {
    const keepsPageOnDismiss = Boolean(transition.from().name);
    registrationService
      .promptLogin({ ...getTarget(transition), keepsPageOnDismiss, error: loginToContinue })
      .catch(() => {});
  } else if (!errorInspector.hasShown(reason)) {
    errorModalService.open(message || defaultErrorMessage, reload, backHome).then(
      () => window.location.reload(),
      () => void router.stateService.go('main.home'),
    );
  }
}
