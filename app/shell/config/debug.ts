/*
 * Reports on the running build and, for servers under development, attaches an access header to
 * requests. `logBuild` reads the live `config`, while `addDevelopmentHeader` takes its values from
 * the unchanging `configConstants` and registers a hook that runs on later requests.
 */
import type { Services } from '../services';
import { redactParams } from '../urls';
import { builtInClientConfig } from './builtin/builtin';

/**
 * Logs the build and its configuration. Outside of production it also exposes `window.kovra` and logs failed
 * transitions.
 */
export function logBuild({ config, rootScope, router, utilService }: Services) {
  const { env, timestamp, version, $enterpriseConfigVersion: configVersion } = config;
  const isProduction = utilService.isProd();
  if (!isProduction) window.kovra = { config, scopes: { RootScope: rootScope } };
  console.log('app version:', version);
  if (env.tag) console.log('app tag:', env.tag);
  if (configVersion) console.log('config version:', configVersion);
  // "Jan 1 2026 08:30:00"
  console.log(
    'build time:',
    String(new Date(Number(timestamp)))
      .slice(4, 24)
      .replace(/^(\w+) 0/, '$1 '),
  );
  if (!isProduction) {
    // Takes `developmentAccess` out of the copy that is printed; `env` itself keeps it.
    const { developmentAccess: _, ...shownEnv } = env;
    console.log('config:', { ...config, env: shownEnv });
    router.transitionService.onError({}, (transition) => {
      const params = (path: 'to' | 'from') => redactParams(transition.params(path));
      const details = [transition.to(), params('to'), transition.from(), params('from'), transition.error()];
      console.log('State change failed:', ...details);
    });
  }
  // Independent of the mode: the string "true" switches this on in production too.
  if (env.debug !== 'true') return;
  window.__KOVRA_DEBUG__ = { ...window.__KOVRA_DEBUG__, config, CLIENT: builtInClientConfig };
}

/** Adds the header that servers under development require. */
export function addDevelopmentHeader({ configConstants, http }: Services) {
  const { developmentAccess, mode, webUrl } = configConstants.env;
  if (mode === 'prod' || !developmentAccess) return;
  http.hook('developmentAccess', {
    request({ headers, isOwnApi, url }) {
      // The slash ends the match at the end of `webUrl`, so a host that merely begins with the
      // same characters doesn't get the header. Without a `webUrl`, only requests to the own API
      // do.
      if (isOwnApi || (webUrl && url.startsWith(`${webUrl}/`))) headers.set('X-Kovra-Dev-Auth', developmentAccess);
    },
  });
}
