import type { Transition } from '@uirouter/react';
import { replaceUrl, removeQueryParams } from './urls';
import { prefetchPage } from './page';
import type { Services } from './services';

const TOKEN = 'session-token';

/** Before everything else that watches changes of page: they can rely on a user. */
const FIRST = { priority: 100 };

/**
 * Holds the first page until there is a user, and takes what acts once on arrival (a store, a way of shopping, a
 * session's token) out of the page's parameters and its address.
 */
export function guardPages(services: Services) {
  const { router, sessionToken, userOverridesService, userOverridesV2Service } = services;
  const overrides = userOverridesService.listOfOverrideParams;
  const arrivals = [...overrides, ...userOverridesV2Service.PARAM_NAMES, TOKEN];
  let latest: Transition;
  let starting: Promise<boolean> | undefined;

  router.transitionService.onBefore(
    {},
    async (transition) => {
      latest = transition;
      const params = transition.params();
      const hasOverrides = overrides.some((name) => params[name] != null);
      const reenter = (names: readonly string[]) => {
        // Also where the address belongs to no page, and so has given no parameters.
        replaceUrl(router, removeQueryParams(router.urlService.url(), names));
        const cleared = Object.fromEntries(names.map((name) => [name, null]));
        return names.some((name) => params[name] != null)
          ? router.stateService.target(transition.to(), { ...params, ...cleared }, { inherit: false })
          : true;
      };

      userOverridesV2Service.preCaptureContextParamOverrides(params);
      chooseLightMode(services);
      if (hasUserOrNeedsNone(services)) {
        if (!hasOverrides) return reenter([TOKEN]);
        userOverridesService.parseOverrideParams(params);
        userOverridesService.updateExistingUserWithOverrides().catch(() => {});
        return reenter(arrivals);
      }

      starting ??= startSession(services, transition).finally(() => {
        starting = undefined;
      });
      // The page comes along meanwhile. The request, which waits for the token, leaves before.
      void sessionToken.getToken().then(() => prefetchPage(services, transition.to().name));
      if (!(await starting)) return false;
      // Who asked for another page meanwhile gets that one.
      if (latest !== transition) return false;
      const isSentAway = sendsToSignIn(services, transition);
      if (hasOverrides && !isSentAway) {
        userOverridesService.parseOverrideParams(params);
        await userOverridesService.updateExistingUserWithOverrides().catch(() => {});
      }
      userOverridesV2Service.initializeContextParamOverrideSystem();
      services.auth.initializeContext().catch(() => {});
      return latest === transition && reenter(isSentAway ? [TOKEN] : arrivals);
    },
    FIRST,
  );
}

const hasUserOrNeedsNone = ({ auth, maintenance, offline }: Services) =>
  Boolean(auth.user) || maintenance.active || offline.isOffline;

function chooseLightMode({ auth, eComLightService }: Services) {
  if (auth.onlyCateringEnabled()) eComLightService.setMode(true);
  else eComLightService.enableEComLight();
}

/** What the first page needs of the session; false when there is none, which the shopper has been told. */
async function startSession(services: Services, transition: Transition): Promise<boolean> {
  const { auth, clientConfigService, config, gigyaService, rootScope, userOverridesService } = services;
  const user = await auth.initializeUser(() => userOverridesService.getUserOverridePayload());
  if (!user) return false;
  const { enabled, syncLogin } = config.gigya;
  if (user.status === 'trial' && enabled && syncLogin) {
    await gigyaService.syncLogin().catch(() => {});
    return true;
  }
  const { anonymousIdService, catalogCategoriesService, list, reservationService } = services;
  reservationService.fetch().catch(() => {});
  // Pages with products ask for the departments first, and all others show them in the menu.
  catalogCategoriesService.fetchCategories().catch(() => {});
  if (user.status !== 'trial') list.refresh().catch(() => {});
  void anonymousIdService.init(user);
  // What stands around the page is drawn while this and the page's data are on their way.
  if (transition.entering().some(({ name }) => name === 'main')) setTimeout(() => (rootScope.navigationVersion ||= 1));
  await clientConfigService.getConfig().catch(() => {});
  return true;
}

/** Some builds send every guest to the outside sign-in, once the page behind it has shown. */
function sendsToSignIn({ auth, config }: Services, transition: Transition) {
  const { serviceName, serviceParams } = config.auth;
  const isSent =
    auth.user?.status === 'trial' &&
    Boolean(serviceName && serviceParams.redirectTrialUser) &&
    transition.to().name !== 'socialSignOn';
  if (isSent) transition.promise.finally(() => auth.getAuthService()?.init('login')).catch(() => {});
  return isSent;
}
