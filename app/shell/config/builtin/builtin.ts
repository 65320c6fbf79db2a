import { accountConfig } from './account';
import { catalogueConfig } from './catalogue';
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

/** What a build has when nothing else is configured. */
export const builtInConfig = {
  ...platformConfig,
  ...shoppingConfig,
  ...catalogueConfig,
  ...checkoutConfig,
  ...accountConfig,
  ...loyaltyConfig,
  ...membershipConfig,
  ...navigationConfig,
  ...contentConfig,
  ...webSiteConfig,
  ...outsideConfig,
  ...themeConfig,
  /** The shop's own wording of texts, by their names. */
  lang: {} as Record<string, unknown>,
  langAria: {} as Record<string, unknown>,
  /** Texts for errors, by the number that the server gives them. */
  langErrorMessages: { default: {} as Record<string, string>, mobile: {} as Record<string, string> },
};

/** The built-in configuration as the console is shown it. */
export const builtInClientConfig = { name: 'dunmore', path: 'app/shell/config/builtin', config: builtInConfig };
