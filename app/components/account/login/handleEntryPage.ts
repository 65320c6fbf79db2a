import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import type { LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

/** Opens the login view that an entry URL such as `/login` requests. Registered shoppers are redirected at once. */
export async function handleEntryPage(
  services: Services,
  view: LoginView,
  { redirect }: RawParams,
  loginContext?: LoginContext,
) {
  const { auth, config, redirectService, registrationService, rootScope, router, shoppingSelectorService } = services;
  if (!shoppingSelectorService.isContextIntentInValidState()) shoppingSelectorService.forceContextIntentSet();
  if (redirect) redirectService.saveRedirectUrl(redirect);
  try {
    if (auth.user?.status !== 'trial' && view !== 'logout') {
      await redirectService.loadRedirectUrl({ state: 'main.home' });
      return;
    }
    const { homeRedirect } = config.eComLight;
    if (view === 'register' && homeRedirect && auth.getContext().shopping_mode === 'catering')
      await router.stateService.go(homeRedirect.sref, homeRedirect.params, { reload: true });
    else await router.stateService.go('main.home');
    const returnTarget = redirect && redirectService.hasValidRedirectUrl() ? { href: redirect } : undefined;
    await registrationService.open(view, { loginContext, returnTarget });
  } finally {
    // Shows the page again after the login is completed or dismissed.
    rootScope.isRedirecting = false;
  }
}
