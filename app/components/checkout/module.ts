/*
 * Registers checkout with the shell: services are given as factories and built when those are
 * called, and the code of the pages comes through a dynamic import inside `latePages`.
 */
import { latePages } from '../../shell/latePages';
import type { FeatureModule } from '../../shell/services';
import { checkoutAddresses } from './addresses';
import { ManualUpsellService, PromoCodeService, RxUpSellService } from './checkoutServices';

export const checkoutModule: FeatureModule = {
  name: 'app.component.checkoutModule',
  services: {
    manualUpsellService: () => new ManualUpsellService(),
    promoCodeService: () => new PromoCodeService(),
    rxUpSellService: () => new RxUpSellService(),
  },
  states: (services) =>
    latePages(services, checkoutAddresses(services), () => import('./pages').then((code) => code.checkoutPagesModule)),
};
