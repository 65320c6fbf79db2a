import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Asks how and where to shop. A retailer with several brands of stores may ask for the store of one of them first. */
export function openMobileContextSelector({ config, modals, shoppingSelectorService }: Services) {
  if (config.multipleBanners.enableNonTabulatedView)
    modals.open(
      () => import('./BannerSwitchDialog').then((code) => code.BannerSwitchDialog),
      {},
      { label: texts.pleaseSelect },
    );
  else void shoppingSelectorService.open(config.defaultSelectorService.mobileNavTopBar);
}
