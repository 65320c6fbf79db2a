import type { Transition } from '@uirouter/react';
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import { succeeds } from '../../../shared/util/succeeds';
import { goHomeIfEmpty } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS } from './loginContexts';
import { texts } from './texts';

const getTarget = (transition: Transition) => ({
  state: transition.to().name ?? '',
  params: { ...transition.params() },
});

/** Opens the login for a guest who navigates to a `requireRegistered` state, and enters the state afterwards. */
export async function requestLoginForPage(services: Services, transition: Transition, isOrderStatus: boolean) {
  const { auth, registrationService, rootScope } = services;
  const target = getTarget(transition);
  const loginContext = isOrderStatus
    ? LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS
    : LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE;
  // Waits for the rejected transition, because its end closes open dialogs.
  await transition.promise.catch(() => {});
  const { subscription_code: subscriptionCode } = target.params;
  // After a login at an identity provider `SocialSignOnService` opens the order. The history is the page behind it.
  const returnTarget = isOrderStatus ? { state: 'main.account.orderHistory' } : target;
  // The registration has redeemed the subscription code.
  const stop = rootScope.on('registered', () => {
    target.params.subscription_code = null;
  });
  const isLoginCompleted = await succeeds(
    registrationService.open('login', { subscriptionCode, loginContext, returnTarget }),
  );
  stop();
  if (isLoginCompleted && isOrderStatus && registrationService.hasOptionalAuthService()) return;
  if (auth.user?.status !== 'trial') await enterPageAfterLogin(services, transition, target);
  else goHomeIfEmpty(services);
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
  // Replaces the history entry of a first page, so that Back doesn't lead to its original URL.
  await router.stateService.go(state, params, { location: router.globals.current.name ? true : 'replace' });
  await importTlAccountService.openModal(LOGIN_CONTEXTS.UNREGISTERED_ROUTE_CHANGE);
}

/** Opens the login or shows an error after the server has rejected a navigation. */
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
    // Only for the button: Escape keeps the page, if there is one.
    const options = { onDismiss: () => void router.stateService.go('main.home') };
    errorModalService.open(message || defaultErrorMessage, reload, backHome, undefined, options).then(
      () => window.location.reload(),
      () => goHomeIfEmpty(services),
    );
  }
}
