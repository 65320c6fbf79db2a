import { type AriaTexts, errorTexts, firstAriaTexts, firstTexts, type Texts } from '../firstTexts';
import { firstAccountConfig } from './first/account';
import { firstCatalogueConfig } from './first/catalogue';
import { firstCheckoutConfig } from './first/checkout';
import { firstContentConfig } from './first/content';
import { firstLoyaltyConfig } from './first/loyalty';
import { firstMembershipConfig } from './first/membership';
import { firstNavigationConfig } from './first/navigation';
import { firstOutsideConfig } from './first/outside';
import { firstPlatformConfig } from './first/platform';
import { firstShoppingConfig } from './first/shopping';
import { firstThemeConfig } from './first/theme';
import { firstWebSiteConfig } from './first/webSite';

/** What a build has when nothing else is configured, as far as the home page and what stands around every page need it. */
export const builtInConfig = {
  ...firstPlatformConfig,
  ...firstShoppingConfig,
  ...firstCatalogueConfig,
  ...firstCheckoutConfig,
  ...firstAccountConfig,
  ...firstLoyaltyConfig,
  ...firstMembershipConfig,
  ...firstNavigationConfig,
  ...firstContentConfig,
  ...firstWebSiteConfig,
  ...firstOutsideConfig,
  ...firstThemeConfig,
  lang: firstTexts as Texts,
  langAria: firstAriaTexts as AriaTexts,
  langErrorMessages: errorTexts,
};

/** The built-in configuration as the console is shown it. */
export const builtInClientConfig = { name: 'dunmore', path: 'app/shell/config/builtin', config: builtInConfig };
