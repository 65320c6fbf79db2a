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

/** Runs before the guard that starts the session, and before any code that reads the URL. */
const BEFORE_SESSION_START = { priority: 200 };

/**
 * Loaded before the state is entered: a provider's code is valid only once and must not be lost with a failed chunk.
 */
const loadProcessor = loadOnce(() => import('./processCallback'));

/** Callback URL for external identity providers. The state has no view. */
export const callbackState: ReactStateDeclaration = {
  name: STATE_NAME,
  url: `/social-redirect/:provider?${PARAMS.join('&')}`,
  data: { fetch: loadProcessor },
  resolve: [{ token: 'code', resolveFn: loadProcessor }],
};

/**
 * Handles callbacks of identity providers. Removes the provider's parameters from the URL and the router at once, so
 * that no other code can read or store them.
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
      const { provider, ...providerParams } = transition.params();
      pendingCallback = { provider, ...providerParams, address: getCallbackUrl(services) };
      originalUrl = window.location.href;
      replaceUrl(router, urlService.path());
      return stateService.target(STATE_NAME, { provider }, { inherit: false, reload: true });
    },
    BEFORE_SESSION_START,
  );
  // Restores the URL if the page reloads before the callback is handled, so that the next page can handle it.
  rootScope.on('reloadPage', () => {
    if (pendingCallback) window.history.replaceState(window.history.state, '', originalUrl);
  });
  transitionService.onSuccess({ to: STATE_NAME }, (transition) => {
    const received = pendingCallback;
    pendingCallback = undefined;
    if (!received) return;
    const processing = transition.promise.then(async () => {
      const { processCallback } = await loadProcessor();
      await processCallback(services, received);
    });
    // An open dialog ends the loading bar: the shopper has to respond.
    const dialogOpened = when(() => modals.dialogs.length > 0);
    void rootScope.withLoadingBar(Promise.race([processing, dialogOpened]));
  });
}

/** The unchanged callback URL, which the server verifies. */
const getCallbackUrl = ({ config }: Services) =>
  isMobileApp() ? config.env.webUrl + window.location.hash.slice(1) : window.location.href;
