import { membership } from '../../../sandbox/profiles/membership';
import { mergeConfigs } from '../../shell/config/layers';
import { openShop, type Shopper } from '../../testing';

/** A shop that sells the membership, with settings of the test's own; and what its server is sent of it. */
export function openMembership(address: string, shopper: Shopper = {}, tlExpress: object = {}) {
  const { config } = membership;
  const profile = {
    config: (url: string) => mergeConfigs(typeof config === 'function' ? config(url) : config, { tlExpress }),
  };
  const shop = openShop(address, { profile, shopper: { signedIn: true, intent: 'pickup', ...shopper } });
  const sent: unknown[] = [];
  const send = globalThis.fetch;
  globalThis.fetch = (input, init) => {
    if (String(input).endsWith('/subscriptions') && init?.body) sent.push(JSON.parse(String(init.body)));
    return send(input, init);
  };
  return { ...shop, sent };
}
