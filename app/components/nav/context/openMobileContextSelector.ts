import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Opens the shopping selector, or the dialog to switch banners if that is configured. */
export function openMobileContextSelector({ config, modals, shoppingSelectorService }: Services) {
  if (config.multipleBanners.enableNonTabulatedView)
    modals.open(
      () => import('./BannerSwitchDialog').then((code) => code.BannerSwitchDialog),
      {},
      { label: texts.pleaseSelect },
    );
  else void shoppingSelectorService.open(config.defaultSelectorService.mobileNavTopBar);
}
