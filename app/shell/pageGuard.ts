import type { Transition } from '@uirouter/react';
import { withFallback } from '../shared/util/withFallback';
import { prefetchPage } from './page';
import type { Services } from './services';
import { removeQueryParams, replaceUrl } from './urls';

const TOKEN_PARAM = 'session-token';

/** In milliseconds. */
const CONFIG_TIMEOUT = 3000;

/** Runs before all other transition hooks, so that they can rely on a user. */
const BEFORE_OTHER_HOOKS = { priority: 100 };

/**
 * Delays the first page until the session has a user. Handles parameters of deep links (store, shopping mode, session
 * token) and removes them from the state and the URL.
 */
export function guardPages(services: Services) {
  const { router, userOverridesService, modeOverrides } = services;
  const overrides = userOverridesService.listOfOverrideParams;
  const entryParams = [...overrides, ...modeOverrides.PARAM_NAMES, TOKEN_PARAM];
  let latest: Transition;
  let starting: Promise<boolean> | undefined;

  router.transitionService.onBefore(
    {},
    async (transition) => {
      latest = transition;
      const params = transition.params();
      const hasOverrides = overrides.some((name) => params[name] != null);
      const removeParams = (names: readonly string[]) => {
        // An unknown URL has no state parameters, but its query must be cleaned, too.
        replaceUrl(router, removeQueryParams(router.urlService.url(), names));
        const cleared = Object.fromEntries(names.map((name) => [name, null]));
        return names.some((name) => params[name] != null)
          ? router.stateService.target(transition.to(), { ...params, ...cleared }, { inherit: false })
          : true;
      };

      modeOverrides.readParams(params);
      updateLightMode(services);
      if (canSkipSessionStart(services)) {
        if (!hasOverrides) return removeParams([TOKEN_PARAM]);
        userOverridesService.parseOverrideParams(params);
        userOverridesService.updateExistingUserWithOverrides().catch(() => {});
        return removeParams(entryParams);
      }

      starting ??= startSession(services, transition).finally(() => {
        starting = undefined;
      });
      // Loads the page's chunk in parallel.
      void prefetchPage(services, transition.to().name);
      if (!(await starting)) return false;
      // Another page was requested during the session start.
      if (latest !== transition) return false;
      const isRedirected = redirectsToLogin(services, transition);
      if (hasOverrides && !isRedirected) {
        userOverridesService.parseOverrideParams(params);
        await userOverridesService.updateExistingUserWithOverrides().catch(() => {});
      }
      modeOverrides.start();
      services.auth.initializeContext().catch(() => {});
      return latest === transition && removeParams(isRedirected ? [TOKEN_PARAM] : entryParams);
    },
    BEFORE_OTHER_HOOKS,
  );
}

const canSkipSessionStart = ({ auth, maintenance, offline }: Services) =>
  Boolean(auth.user) || maintenance.active || offline.isOffline;

function updateLightMode({ auth, eComLightService }: Services) {
  if (auth.onlyCateringEnabled()) eComLightService.setMode(true);
  else eComLightService.enableEComLight();
}

/**
 * Starts the session and loads what the first page needs. Resolves to false if there is no session. In that case, the
 * shopper has seen an error message.
 */
async function startSession(services: Services, transition: Transition): Promise<boolean> {
  const { clientConfigService, config, gigyaService, rootScope } = services;
  const user = await services.auth.initializeUser();
  if (!user) return false;
  const { enabled, syncLogin } = config.gigya;
  if (user.status === 'trial' && enabled && syncLogin) {
    await gigyaService.syncLogin().catch(() => {});
    return true;
  }
  const { anonymousIdService, catalogCategoriesService, list, reservationService } = services;
  reservationService.fetch().catch(() => {});
  // Needed by product pages, and by the menu of all others.
  catalogCategoriesService.fetchCategories().catch(() => {});
  if (user.status !== 'trial') list.refresh().catch(() => {});
  void anonymousIdService.init(user);
  // Mounts the navigation while the settings and the page's data are loading.
  if (transition.entering().some(({ name }) => name === 'main')) setTimeout(() => (rootScope.navigationVersion ||= 1));
  // Late settings apply while the page is shown.
  await withFallback(clientConfigService.getConfig(), undefined, CONFIG_TIMEOUT);
  return true;
}

/** Some builds redirect guests to an external login, once the page behind it is shown. Returns true in that case. */
function redirectsToLogin({ auth, config }: Services, transition: Transition) {
  const { serviceName, serviceParams } = config.auth;
  const isRedirected =
    auth.user?.status === 'trial' &&
    Boolean(serviceName && serviceParams.redirectTrialUser) &&
    transition.to().name !== 'socialSignOn';
  if (isRedirected) transition.promise.finally(() => auth.getAuthService()?.init('login')).catch(() => {});
  return isRedirected;
}
