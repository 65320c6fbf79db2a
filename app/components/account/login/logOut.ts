import { EventType } from '../../../platform/comm/eventType';
import { isRejected } from '../../../platform/http/apiFailure';
import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import { AuthApi } from '../../../platform/session/authApi';
import { OneCartService } from '../../../platform/session/oneCartService';
import { clearStoredShopper } from '../../../platform/session/tabSync';
import { withFallback } from '../../../shared/util/withFallback';
import { isMobileApp, isNativeShellRuntime } from '../../../shell/platformChecks';
import type { Services } from '../../../shell/services';
import { sendPendingChanges } from '../../cart/core/sessionChange';

/** Set by the analytics library that some retailers add to the page. */
const analyticsLibrary = window as { analytics?: { reset?(): void } };

/** Milliseconds to wait for pending cart changes. */
const SEND_TIMEOUT = 2000;

/**
 * Ends the storefront's session, then those at identity providers, and unloads the page. Shows an error instead if a
 * cookie session could not be ended.
 */
export async function logOut(services: Services) {
  services.rootScope.broadcast('auth', 'userLoggingOut');
  // Unsent changes stay in the browser's storage until the next login.
  await withFallback(sendPendingChanges(services), undefined, SEND_TIMEOUT);
  try {
    if (services.config.oneCart.enabled) await logOutOfOneCart(services);
    else await logOutOfStorefront(services);
  } catch (failure) {
    console.error('Error logging out:', failure);
    if (!services.sessionToken.shouldUseToken() && (await mayStillBeLoggedIn(services)))
      return void services.errorModalService.showMessage();
    leaveAfterLogOut(services, { logoutFailed: true });
  }
}

/** Only the server can end a cookie session, so the user may still be logged in after a failed request. */
const mayStillBeLoggedIn = ({ auth }: Services) =>
  auth.fetch().then(
    ({ status }) => status !== 'trial',
    (failure) => !isRejected(failure),
  );

async function logOutOfOneCart(services: Services) {
  const { config, get, gigyaService, mobileService } = services;
  // The logout doesn't depend on the hosted logout page.
  const link = await get(AuthApi)
    .getOneCartSignoutLink()
    .catch(() => undefined);
  await endSession(services);
  // With `syncLogin` an active session of the service would log the user in again on the next page.
  if (config.gigya.enabled && config.gigya.syncLogin) await gigyaService.gigyaInit('logout');
  if (!link?.location) return leaveAfterLogOut(services);
  await get(OneCartService).redirectToPBT(link.location, '', 'logout', 'GET');
  const isNative =
    config.oneCart.nativeOneCartEnabled && isNativeShellRuntime() && mobileService.isNativeBridgeAvailable();
  const skipsReload = isNative && (await logOutOfIdentityProvider(services));
  if (isMobileApp() && !skipsReload) leaveAfterLogOut(services);
}

async function logOutOfStorefront(services: Services) {
  await endSession(services);
  const skipsReload = await logOutOfIdentityProvider(services);
  if (!skipsReload) leaveAfterLogOut(services);
}

async function endSession(services: Services) {
  const { anonymousIdService, get, kovraCommService, sessionToken } = services;
  // Completed before the next steps, which may unload the page.
  await get(AuthApi)
    .logout()
    .finally(() => {
      analyticsLibrary.analytics?.reset?.();
      // The request removes the token, too, but may not have been sent.
      return sessionToken.removeToken();
    });
  clearStoredShopper(services);
  await anonymousIdService.clearId();
  kovraCommService.send({ eventType: EventType.LOGGEDOUT, payload: { authenticated: false } });
}

/** Resolves to true if the identity provider unloads the page itself. */
async function logOutOfIdentityProvider({ registrationService }: Services) {
  if (!registrationService.hasOptionalAuthService()) return false;
  const result = await registrationService.open('logout');
  return Boolean((result as { skipPostLogoutReload?: boolean } | undefined)?.skipPostLogoutReload);
}

function leaveAfterLogOut({ config, get, router }: Services, { logoutFailed = false } = {}) {
  const { returnToHomeOnLogout, singleSignOn } = config;
  if (singleSignOn?.enabled && !logoutFailed) {
    const { slsEndpoint } = singleSignOn;
    const customBrowserFeatures = 'transitionstyle=crossdissolve,zoom=no';
    if (!isMobileApp()) window.location.assign(slsEndpoint);
    else
      get(MobileNativeHrefService)
        .openAuthUrl(slsEndpoint, { customBrowserFeatures })
        .catch(() => {});
    return;
  }
  if (returnToHomeOnLogout) {
    const home = router.stateService.href('main.home', {}, { inherit: false }) ?? '/';
    if (home.startsWith('#')) window.location.assign(home);
    else window.history.pushState(null, '', home);
  }
  window.location.reload();
}
