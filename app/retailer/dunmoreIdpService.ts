import { buildQueryString } from '../platform/http/path';
import type { ExternalAuthService } from '../platform/session/auth';
import type { Services } from '../shell/services';

declare module '../shell/services' {
  interface Services {
    dunmoreIdpService: DunmoreIdpService;
  }
}

/** The retailer's own pages, on which shoppers sign in and out. */
export class DunmoreIdpService implements ExternalAuthService {
  private readonly url: string;
  private readonly logoutUrl: string;
  private readonly callbackPath: string;

  constructor(private readonly services: Services) {
    const { config, router } = services;
    const { logoutUrl, url } = config.auth.serviceParams;
    this.url = url;
    this.logoutUrl = logoutUrl;
    const callback = router.stateService.href('socialSignOn', { provider: 'dunmore_idp' }, { inherit: false });
    this.callbackPath = callback.replace(/^#/, '');
  }

  async init(action: string): Promise<unknown> {
    const isSignIn = action === 'login' || action === 'loyalty';
    if (!isSignIn && action !== 'logout') return undefined;
    const page = isSignIn ? this.signInPage() : this.logoutUrl;
    const { openAuthPage } = await import('../components/account/signIn/openAuthPage');
    return openAuthPage(this.services, page, isSignIn ? undefined : { closeOnHome: true, shouldResolve: true });
  }

  private signInPage() {
    const { config, redirectService } = this.services;
    const query = buildQueryString({
      redirect_uri: (config.env.webUrl || window.location.origin) + this.callbackPath,
      response_type: 'token',
    });
    redirectService.saveRedirectUrl();
    return this.url + (this.url.includes('?') ? '&' : '?') + query;
  }
}
