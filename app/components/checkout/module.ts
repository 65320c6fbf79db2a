import type { FeatureModule } from '../../shell/services';
import { ManualUpsellService, PromoCodeService, RxUpSellService } from './checkoutServices';
import { checkoutStates } from './checkoutStates';

export const checkoutModule: FeatureModule = {
  name: 'app.component.checkoutModule',
  services: {
    manualUpsellService: () => new ManualUpsellService(),
    promoCodeService: () => new PromoCodeService(),
    rxUpSellService: () => new RxUpSellService(),
  },
  states: checkoutStates,
};
