import { replaceUrl } from './urls';
import type { Services } from './services';

/** Pages that the configuration shows elsewhere: at another address, or as another page. */
export function redirectPages({ config, eComLightService, router }: Services) {
  const { stateService, transitionService } = router;
  transitionService.onBefore({}, (transition) => {
    const { eComLight, externalStates, internalRedirects } = config;
    const { name = '' } = transition.to();
    const from = transition.from().name;
    if (externalStates[name]) {
      window.open(externalStates[name], 'external');
      // Somebody who has no page yet would be left without one.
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
  // The page that the light mode has in place of the home page stands at its address.
  transitionService.onSuccess({}, (transition) => {
    if (transition.options().custom?.isAtHome) replaceUrl(router, '/');
  });
}
