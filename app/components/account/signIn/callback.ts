import type { RawParams, ReactStateDeclaration } from '@uirouter/react';
import { when } from 'mobx';
import { replaceUrl } from '../../../shell/urls';
import { loadOnce } from '../../../shell/lazyLoading';
import { isMobileApp } from '../../../shell/platformChecks';
import type { Services } from '../../../shell/services';

const NAME = 'socialSignOn';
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
const FIRST = { priority: 200 };

/** A provider's code can be used only once, so what handles it is fetched before the page is entered. */
const fetchAnswer = loadOnce(() => import('./answerCallback'));

/** Where outside identity providers send the shopper back to. It has no page of its own. */
export const callbackState: ReactStateDeclaration = {
  name: NAME,
  url: `/social-redirect/:provider?${PARAMS.join('&')}`,
  resolve: [{ token: 'code', resolveFn: fetchAnswer }],
};

/**
 * Answers those who come back from an identity provider. What the provider says is taken out of the address and of the
 * router at once: from then on nobody can read or store it.
 */
export function answerCallbacks(services: Services) {
  const { modals, rootScope, router } = services;
  const { stateService, transitionService, urlService } = router;
  let callback: RawParams | undefined;
  let opened = '';

  transitionService.onBefore(
    { to: NAME },
    (transition) => {
      if (transition.options().source !== 'url') return true;
      const { provider, ...answer } = transition.params();
      callback = { provider, ...answer, address: callbackAddress(services) };
      opened = window.location.href;
      replaceUrl(router, urlService.path());
      return stateService.target(NAME, { provider }, { inherit: false, reload: true });
    },
    FIRST,
  );
  // Without a session nobody has answered yet: the page that is loaded next does.
  rootScope.on('reloadPage', () => {
    if (callback) window.history.replaceState(window.history.state, '', opened);
  });
  transitionService.onSuccess({ to: NAME }, (transition) => {
    const received = callback;
    callback = undefined;
    if (!received) return;
    const answer = transition.promise.then(async () => {
      const { answerCallback } = await fetchAnswer();
      await answerCallback(services, received);
    });
    // Once a window asks something, the shopper waits no longer.
    const isAsked = when(() => modals.dialogs.length > 0);
    void rootScope.withLoadingBar(Promise.race([answer, isAsked]));
  });
}

/** The whole address as the provider wrote it: the server checks it. */
const callbackAddress = ({ config }: Services) =>
  isMobileApp() ? config.env.webUrl + window.location.hash.slice(1) : window.location.href;
