import { accountConfig } from './account';
import { catalogConfig } from './catalog';
import { checkoutConfig } from './checkout';
import { contentConfig } from './content';
import { loyaltyConfig } from './loyalty';
import { membershipConfig } from './membership';
import { navigationConfig } from './navigation';
import { outsideConfig } from './outside';
import { platformConfig } from './platform';
import { shoppingConfig } from './shopping';
import { themeConfig } from './theme';
import { webSiteConfig } from './webSite';

/** Default configuration. */
export const builtInConfig = {
  ...platformConfig,
  ...shoppingConfig,
  ...catalogConfig,
  ...checkoutConfig,
  ...accountConfig,
  ...loyaltyConfig,
  ...membershipConfig,
  ...navigationConfig,
  ...contentConfig,
  ...webSiteConfig,
  ...outsideConfig,
  ...themeConfig,
  /** Overrides of texts by name. */
  lang: {} as Record<string, unknown>,
  langAria: {} as Record<string, unknown>,
  /** Error messages by the server's error code. */
  langErrorMessages: { default: {} as Record<string, string>, mobile: {} as Record<string, string> },
};

/** Exposed for debugging in the console. */
export const builtInClientConfig = { name: 'dunmore', path: 'app/shell/config/builtin', config: builtInConfig };
