/*
 * Hooks into the router at two points: before a transition starts, to let it pass or abort it, and
 * after one has failed. Both hooks load their follow-up actions on demand and call `goHomeIfEmpty`
 * if loading fails.
 */
import { RejectType } from '@uirouter/react';
import { loadActions } from '../../shell/lazyLoading';
import { goHomeIfEmpty } from '../../shell/page';
import type { Services } from '../../shell/services';
import { API_ERROR_CODES, readApiError } from '../http/apiFailure';

const ORDER_STATUS = 'main.account.ordertl';

/**
 * Router guards: asks guests to log in before `requireRegistered` states, and handles navigations that the server
 * rejected.
 */
export function guardStates(services: Services) {
  const { auth, legacyStorage, router } = services;
  router.transitionService.onStart({}, (transition) => {
    const { data, name } = transition.to();
    if (name === ORDER_STATUS) {
      const { id, add_to_order } = transition.params();
      legacyStorage.setItem('tlOrderId', id);
      // Only the presence of the parameter is kept: any value, even an empty one, is stored as ''.
      legacyStorage.setItem('tlOrderQuery', add_to_order == null ? {} : { add_to_order: '' });
    }
    // Stops only a known guest: as long as `auth.user` is undefined, the transition passes.
    if (!data?.requireRegistered || auth.user?.status !== 'trial') return true;
    loadActions(services).then(
      ({ requestLoginForPage }) => requestLoginForPage(services, transition, name === ORDER_STATUS).catch(() => {}),
      () => goHomeIfEmpty(services),
    );
    return false;
  });
  router.transitionService.onError({}, (transition) => {
    const { detail, type } = transition.error();
    const { error, status } = readApiError(detail);
    // Aborted and superseded transitions have other types, so a refusal by the hook above isn't
    // handled here.
    if (type !== RejectType.ERROR || (error !== API_ERROR_CODES.PII_UNAUTHORIZED && status !== 500)) return;
    loadActions(services).then(
      ({ handleRejectedNavigation }) => handleRejectedNavigation(services, transition),
      () => goHomeIfEmpty(services),
    );
  });
}
