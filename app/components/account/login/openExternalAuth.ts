import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import type { Services } from '../../../shell/services';
import { openAuthPage } from './openAuthPage';

/** Opens the sign-in page of an outside provider, whose address the server knows. */
export async function openExternalAuth(services: Services, provider: string): Promise<unknown> {
  const { appEventBus, authModule, config, get, mobileService } = services;
  const { identifier_url } = await authModule.getExternalAuthUrl({ identifier_polytype: provider });
  appEventBus.emit('set-registration-url');
  if (mobileService.isMobileApp() && config.socialSignOn.disallowedInAppSSOProviders.includes(provider)) {
    void get(MobileNativeHrefService).openExternal(identifier_url);
    // The phone's browser comes back through a link into the app.
    return new Promise(() => {});
  }
  return openAuthPage(services, identifier_url, { closeOnHome: true, shouldResolve: true });
}
