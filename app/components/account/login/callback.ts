import type { RawParams, ReactStateDeclaration } from '@uirouter/react';
import { when } from 'mobx';
import { loadOnce } from '../../../shell/lazyLoading';
import { isMobileApp } from '../../../shell/platformChecks';
import type { Services } from '../../../shell/services';
import { replaceUrl } from '../../../shell/urls';

const STATE_NAME = 'socialSignOn';
const PARAMS = [
  'access_token',
  'code',
  'jwt',
  'state',
  'oauth_token',
  'oauth_verifier',
  'id_token',
  'token',
  'error',
  'error_description',
  'rx_session_id',
  'rx_prescription_batch_id',
];

/** Before the guard that starts the session, and before anything that reads the address. */
const BEFORE_SESSION_START = { priority: 200 };

/** A provider's code can be used only once, so what handles it is fetched before the page is entered. */
const loadProcessor = loadOnce(() => import('./processCallback'));

/** Where outside identity providers send the shopper back to. It has no page of its own. */
export const callbackState: ReactStateDeclaration = {
  name: STATE_NAME,
  url: `/social-redirect/:provider?${PARAMS.join('&')}`,
  resolve: [{ token: 'code', resolveFn: loadProcessor }],
};

/**
 * Answers those who come back from an identity provider. What the provider says is taken out of the address and of the
 * router at once: from then on nobody can read or store it.
 */
export function interceptCallbacks(services: Services) {
  const { modals, rootScope, router } = services;
  const { stateService, transitionService, urlService } = router;
  let pendingCallback: RawParams | undefined;
  let originalUrl = '';

  transitionService.onBefore(
    { to: STATE_NAME },
    (transition) => {
      if (transition.options().source !== 'url') return true;
      const { provider, ...answer } = transition.params();
      pendingCallback = { provider, ...answer, address: getCallbackUrl(services) };
      originalUrl = window.location.href;
      replaceUrl(router, urlService.path());
      return stateService.target(STATE_NAME, { provider }, { inherit: false, reload: true });
    },
    BEFORE_SESSION_START,
  );
  // Without a session nobody has answered yet: the page that is loaded next does.
  rootScope.on('reloadPage', () => {
    if (pendingCallback) window.history.replaceState(window.history.state, '', originalUrl);
  });
  transitionService.onSuccess({ to: STATE_NAME }, (transition) => {
    const received = pendingCallback;
    pendingCallback = undefined;
    if (!received) return;
    const answer = transition.promise.then(async () => {
      const { processCallback } = await loadProcessor();
      await processCallback(services, received);
    });
    // Once a window asks something, the shopper waits no longer.
    const dialogOpened = when(() => modals.dialogs.length > 0);
    void rootScope.withLoadingBar(Promise.race([answer, dialogOpened]));
  });
}

/** The whole address as the provider wrote it: the server checks it. */
const getCallbackUrl = ({ config }: Services) =>
  isMobileApp() ? config.env.webUrl + window.location.hash.slice(1) : window.location.href;
