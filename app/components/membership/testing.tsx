/*
 * Sets up a shop for membership tests, with `tlExpress` laid over the sandbox profile's own
 * settings, and puts a recorder in front of `fetch`.
 */
import { membership } from '../../../sandbox/profiles/membership';
import { mergeConfigs } from '../../shell/config/layers';
import { openShop, type Shopper } from '../../testing';

/** Opens a shop with the membership enabled. `sent` collects the bodies of membership requests. */
export function openMembership(path: string, shopper: Shopper = {}, tlExpress: object = {}) {
  const { config } = membership;
  const profile = {
    // The profile's config may be a function of the URL or a plain object, and both forms end up
    // merged with the same override.
    config: (url: string) => mergeConfigs(typeof config === 'function' ? config(url) : config, { tlExpress }),
  };
  const shop = openShop(path, { profile, shopper: { signedIn: true, intent: 'pickup', ...shopper } });
  const sent: unknown[] = [];
  // Read after `openShop`, so the wrapper forwards to whichever `fetch` is installed by then.
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    if (String(input).endsWith('/subscriptions') && init?.body) sent.push(JSON.parse(String(init.body)));
    return send(input, init);
  };
  return { ...shop, sent };
}
