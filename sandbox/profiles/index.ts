/*
 * Collects the profiles under the names by which they can be selected, and turns a chosen one into
 * a configuration layer. The registry also determines the type of valid names, so adding a profile
 * here is enough to extend it. Of a profile, configFile reads just the two configuration fields;
 * run-time facts, payment modules and the phone app flag do not enter its result.
 */
import type { ConfigLayer } from '../../app/shell/config/config';
import { mergeConfigs } from '../../app/shell/config/layers';
import { accountLinks, subscriptions, welcome } from './accounts';
import { app } from './app';
import { banners } from './banners';
import { catering } from './catering';
import { cateringShop } from './cateringShop';
import { fullAccount } from './fullAccount';
import { fullAddress } from './fullAddress';
import { fullOffers } from './fullOffers';
import { fullPayment } from './fullPayment';
import { inAppCheckout } from './inAppCheckout';
import { inStoreList } from './inStoreList';
import { fullSignUp, hostedIdentity, ownLogin, singleSignOn } from './login';
import { loyalty } from './loyalty';
import { membership } from './membership';
import { merchandising } from './merchandising';
import { newerLooks } from './newerLooks';
import { olderCheckout } from './olderCheckout';
import { outsideServices } from './outsideServices';
import { paymentProviders } from './paymentProviders';
import { plainOrders } from './plainOrders';
import { fullCells, labelledCells } from './productCells';
import type { Profile } from './profile';
import { recipes } from './recipes';
import { reserving } from './reserving';
import { retailerSite } from './retailerSite';
import { thirdParties } from './thirdParties';

export type { Profile };

/**
 * Checked with satisfies instead of a type annotation, which would widen the keys to string and
 * make ProfileName accept any name.
 */
export const profiles = {
  /** The configuration of the retailer's build. */
  default: { config: {} },
  app,
  accountLinks,
  subscriptions,
  welcome,
  banners,
  ...paymentProviders,
  inAppCheckout,
  inStoreList,
  catering,
  cateringShop,
  fullAccount,
  fullAddress,
  fullCells,
  fullOffers,
  fullPayment,
  labelledCells,
  reserving,
  loyalty,
  membership,
  merchandising,
  newerLooks,
  olderCheckout,
  thirdParties,
  plainOrders,
  recipes,
  retailerSite,
  fullSignUp,
  hostedIdentity,
  ownLogin,
  singleSignOn,
} satisfies Record<string, Profile>;

export type ProfileName = keyof typeof profiles;

/**
 * Returns the content of the shop's configuration file: the profile, and the URLs of the simulated external services.
 */
export function configFile({ config, retailerConfig = {} }: Profile, outsideUrl: string): ConfigLayer {
  // Later layers override earlier ones, so the retailer's settings go on top of the service URLs,
  // and the profile's config goes on top of both.
  const file = mergeConfigs(outsideServices(outsideUrl), retailerConfig);
  // A config that needs the base URL is a function and is called here, as for app; a plain object,
  // as for banners, is merged as it is.
  return mergeConfigs(file, typeof config === 'function' ? config(outsideUrl) : config);
}
