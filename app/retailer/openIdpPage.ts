/*
 * Sends the user to the retailer's login or logout page, with the login address extended by a
 * callback into this app. The current place is saved before login, not before logout.
 */
import { openAuthPage } from '../components/account/login/openAuthPage';
import { buildQueryString } from '../platform/http/path';
import type { Services } from '../shell/services';

/** Opens the retailer's login or logout page. Other actions have no page. */
export async function openIdpPage(services: Services, action: string): Promise<unknown> {
  const { url, logoutUrl } = services.config.auth.serviceParams;
  if (action === 'logout') return openAuthPage(services, logoutUrl, { closeOnHome: true, shouldResolve: true });
  if (action !== 'login' && action !== 'loyalty') return undefined;
  services.redirectService.saveRedirectUrl();
  // A `url` that already has a query is continued with `&`, so that it doesn't get a second `?`.
  return openAuthPage(services, url + (url.includes('?') ? '&' : '?') + buildLoginQuery(services));
}

/**
 * A hash link such as `#/a` becomes `/a` before it is joined to the site's origin.
 */
function buildLoginQuery({ config, router }: Services) {
  const callback = router.stateService.href('socialSignOn', { provider: 'dunmore_idp' }, { inherit: false });
  return buildQueryString({
    redirect_uri: (config.env.webUrl || window.location.origin) + callback.replace(/^#/, ''),
    response_type: 'token',
  });
}
