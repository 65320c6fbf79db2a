import { accountConfig } from './builtin/account';
import { catalogueConfig } from './builtin/catalogue';
import { checkoutConfig } from './builtin/checkout';
import { contentConfig } from './builtin/content';
import { loyaltyConfig } from './builtin/loyalty';
import { membershipConfig } from './builtin/membership';
import { navigationConfig } from './builtin/navigation';
import { outsideConfig } from './builtin/outside';
import { platformConfig } from './builtin/platform';
import { shoppingConfig } from './builtin/shopping';
import { webSiteConfig } from './builtin/webSite';
import { lateAriaTexts, lateTexts } from './lateTexts';

/** Settings and texts that the home page does without. They come with the first other page or window. */
export const lateConfig = {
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
  lang: lateTexts,
  langAria: lateAriaTexts,
};
