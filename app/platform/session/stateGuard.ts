import { RejectType, type Transition } from '@uirouter/react';
import type { Services } from '../../shell/services';
import { API_ERROR_CODES, readApiError } from '../http/apiFailure';

const ORDER_STATUS = 'main.account.ordertl';

/** Keeps guests out of pages for registered shoppers, and answers page changes that the server refused. */
export function guardStates(services: Services) {
  const { auth, legacyStorage, router } = services;
  router.transitionService.onStart({}, (transition) => {
    const { data, name } = transition.to();
    if (name === ORDER_STATUS) {
      const { id, add_to_order } = transition.params();
      legacyStorage.setItem('tlOrderId', id);
      legacyStorage.setItem('tlOrderQuery', add_to_order == null ? {} : { add_to_order: '' });
    }
    if (!data?.requireRegistered || auth.user?.status !== 'trial') return true;
    askToSignIn(services, transition).catch(() => {});
    return false;
  });
  router.transitionService.onError({}, (transition) => {
    if (transition.error().type === RejectType.ERROR) answerFailure(services, transition);
  });
}

const targetOf = (transition: Transition) => ({
  state: transition.to().name ?? '',
  params: { ...transition.params() },
});

async function askToSignIn(services: Services, transition: Transition) {
  const { auth, redirectService, registrationService, rootScope, router } = services;
  const target = targetOf(transition);
  const loginContext = target.state === ORDER_STATUS ? 'redirectOneCartOrderStatus' : 'unregisteredRouteChange';
  // The refused change ends first: it would close the window.
  await transition.promise.catch(() => {});
  redirectService.wanted = target;
  const { subscription_code } = target.params;
  await registrationService
    .open('login', undefined, undefined, undefined, undefined, subscription_code, loginContext)
    .catch(() => {});
  redirectService.wanted = undefined;
  rootScope.isAppLoading = false;
  if (auth.user?.status !== 'trial') await enterAfterSignIn(services, transition);
  else if (!router.globals.current.name) await router.stateService.go('main.home');
}

async function enterAfterSignIn(services: Services, transition: Transition) {
  const { anonymousIdService, importTlAccountService, rootScope, router } = services;
  const { state, params } = targetOf(transition);
  if (transition.to().data.requireTLAccountLink) {
    const from = transition.from().name ?? '';
    rootScope.broadcast('auth', 'requiredLink', state, params, from, transition.params('from'));
    return;
  }
  await anonymousIdService.updateBackendId();
  if (router.globals.$current.includes['main.checkout']) {
    await router.stateService.go('main.checkout.cart');
    return;
  }
  await router.stateService.go(state, params);
  await importTlAccountService.openModal('unregisteredRouteChange');
}

function answerFailure(services: Services, transition: Transition) {
  const { errorInspector, errorModalService, lang, registrationService, router } = services;
  const reason = transition.error().detail;
  const { error, message, status } = readApiError(reason);
  const { backHome, defaultErrorMessage, loginToContinue, reload } = lang.values;
  if (error === API_ERROR_CODES.PII_UNAUTHORIZED) {
    const { state, params } = targetOf(transition);
    registrationService
      .promptLogin(state, params, transition.from().name, transition.params('from'), loginToContinue)
      .catch(() => {});
  } else if (status === 500 && !errorInspector.hasShown(reason)) {
    errorModalService.open(message || defaultErrorMessage, reload, backHome).then(
      () => window.location.reload(),
      () => void router.stateService.go('main.home'),
    );
  }
}
