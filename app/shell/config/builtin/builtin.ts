import { type AriaTexts, errorTexts, firstAriaTexts, firstTexts, type Texts } from '../firstTexts';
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

/** What a build has when nothing else is configured. Its type is the type of every configuration. */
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
  lang: firstTexts as Texts,
  langAria: firstAriaTexts as AriaTexts,
  langErrorMessages: errorTexts,
};

/** The built-in configuration as the console is shown it. */
export const builtInClientConfig = { name: 'dunmore', path: 'app/shell/config/builtin', config: builtInConfig };
