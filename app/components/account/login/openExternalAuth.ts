import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import { AuthApi } from '../../../platform/session/authApi';
import type { Services } from '../../../shell/services';
import { openAuthPage } from './openAuthPage';

/** Opens the login page of an external provider. The server returns its URL. */
export async function openExternalAuth(services: Services, provider: string): Promise<unknown> {
  const { config, get, mobileService, redirectService } = services;
  const { identifier_url } = await get(AuthApi).getExternalAuthUrl({ identifier_polytype: provider });
  redirectService.saveRedirectUrl();
  if (mobileService.isMobileApp() && config.socialSignOn.disallowedInAppSSOProviders.includes(provider)) {
    void get(MobileNativeHrefService).openExternal(identifier_url);
    // The system browser returns to the app through a deep link.
    return new Promise(() => {});
  }
  return openAuthPage(services, identifier_url, { closeOnHome: true, shouldResolve: true });
}
