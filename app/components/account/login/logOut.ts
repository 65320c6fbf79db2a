import { EventType } from '../../../platform/comm/eventType';
import { isRejected } from '../../../platform/http/apiFailure';
import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import { OneCartService } from '../../../platform/session/oneCartService';
import { clearStoredShopper } from '../../../platform/session/tabSync';
import { withFallback } from '../../../shared/util/withFallback';
import { isMobileApp, isNativeShellRuntime } from '../../../shell/platformChecks';
import type { Services } from '../../../shell/services';
import { sendPendingChanges } from '../../cart/core/sessionChange';

/** The page has its library where the retailer collects events. */
const analyticsLibrary = window as { analytics?: { reset?(): void } };

/** Milliseconds for what still waits for the server. */
const SEND_TIMEOUT = 2000;

/** Ends the session here, then at the outside parties that the shopper is signed in to. The page is left in any case. */
export async function logOut(services: Services) {
  services.rootScope.broadcast('auth', 'userLoggingOut');
  // Whoever wants to leave does so: what the server hasn't got by then waits for him in this browser.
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

/** Where the browser keeps the session only the server can end it. */
const mayStillBeLoggedIn = ({ auth }: Services) =>
  auth.fetch().then(
    ({ status }) => status !== 'trial',
    (failure) => !isRejected(failure),
  );

async function logOutOfOneCart(services: Services) {
  const { authModule, config, get, gigyaService, mobileService } = services;
  // Whoever wants to leave does so, whether or not the maker's sign-out page can be had.
  const link = await authModule.api.auth.getOneCartSignoutLink().catch(() => undefined);
  await endSession(services);
  // Whoever is still signed in there would be signed in here again on the next page.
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
  const { anonymousIdService, authModule, kovraCommService, sessionToken } = services;
  // Done before the next steps, which may leave the page.
  await authModule.logout().finally(() => {
    analyticsLibrary.analytics?.reset?.();
    // The request removes it too, but may not have been made.
    return sessionToken.removeToken();
  });
  clearStoredShopper(services);
  await anonymousIdService.clearId();
  kovraCommService.send({ eventType: EventType.LOGGEDOUT, payload: { authenticated: false } });
}

/** The provider may say that it leaves the page itself. */
async function logOutOfIdentityProvider({ registrationService }: Services) {
  if (!registrationService.hasOptionalAuthService()) return false;
  const answer = await registrationService.open('logout');
  return Boolean((answer as { skipPostLogoutReload?: boolean } | undefined)?.skipPostLogoutReload);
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
