import type { FeatureModule } from '../../shell/services';
import { CouponUnclippedModalService, OfferDetailsModalService, OffersService } from './offersService';

export const offersModule: FeatureModule = {
  name: 'app.component.offersModule',
  services: {
    offersService: () => new OffersService(),
    offerDetailsModalService: () => new OfferDetailsModalService(),
    couponUnclippedModalService: () => new CouponUnclippedModalService(),
  },
};
