import type { Services } from './services';
import { replaceUrl } from './urls';

/** Redirects states as configured: to an external URL or to another state. */
export function redirectPages({ config, eComLightService, router }: Services) {
  const { stateService, transitionService } = router;
  transitionService.onBefore({}, (transition) => {
    const { eComLight, externalStates, internalRedirects } = config;
    const { name = '' } = transition.to();
    const from = transition.from().name;
    if (externalStates[name]) {
      window.open(externalStates[name], 'external');
      // Without a current page the screen would stay empty.
      return from ? false : stateService.target('main.home');
    }
    const { homeRedirect } = eComLight;
    if (
      homeRedirect &&
      eComLightService.inEComLightMode &&
      eComLightService.isForbiddenState(name, transition.params())
    ) {
      const { sref, params } = homeRedirect;
      const custom = { ...transition.options().custom, isAtHome: true };
      return stateService.target(sref, params, { reload: true, location: false, custom });
    }
    const redirect = internalRedirects[name];
    return redirect && from !== name ? stateService.target(redirect.sref, redirect.params) : true;
  });
  // In light mode another page replaces the home page, under the same URL.
  transitionService.onSuccess({}, (transition) => {
    if (transition.options().custom?.isAtHome) replaceUrl(router, '/');
  });
}
