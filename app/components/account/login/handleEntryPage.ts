import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import type { LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

/** Asks for what the address is about; a shopper who has signed in goes on at once. */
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
    // Nothing keeps the cover over the page any longer: the sign-in is over, or was dismissed.
    rootScope.isRedirecting = false;
  }
}
