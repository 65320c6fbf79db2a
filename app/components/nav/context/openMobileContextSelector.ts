import type { Services } from '../../../shell/services';

/** Asks how and where to shop. A retailer with several brands of stores may ask for the store of one of them first. */
export function openMobileContextSelector({ config, lang, modals, shoppingSelectorService }: Services) {
  if (config.multipleBanners.enableNonTabulatedView)
    modals.open(
      () => import('./BannerSwitchWindow').then((code) => code.BannerSwitchWindow),
      {},
      { label: lang.values.pleaseSelect },
    );
  else void shoppingSelectorService.open(config.defaultSelectorService.mobileNavTopBar);
}
