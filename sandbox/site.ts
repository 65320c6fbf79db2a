/*
 * Serves the shop's settings to its page, as scripts that assign a global variable and as plain
 * JSON.
 */
import type { RouteModule } from './world';

const VERSION = '5a9b1c3d5e7f90123456789abcdef0123456789a';

/** Configuration scripts of the shop's page. */
export const siteFiles: RouteModule = (_, { config, shopUrl }, site) => {
  // Returns a handler, so the value is turned into text anew for each request.
  const script = (name: string, value: object) => () =>
    new Response(`window.${name} = ${JSON.stringify(value)};\n`, { headers: { 'Content-Type': 'text/javascript' } });
  // Built once when the routes are registered, so the timestamp stays the same for all requests.
  const env = { webUrl: shopUrl, mobileApiPath: `${shopUrl}/api/v2`, version: VERSION, timestamp: String(Date.now()) };
  site.get('/env-config.js', script('_env_', env));
  site.get('/frontend-config.js', script('__KOVRA_FRONTEND_CONFIG__', config));
  /** Fetched repeatedly by the phone app. */
  site.get('/frontend-config-overrides', (context) => context.json(config));
};
