import type { FeatureModule } from '../../../shell/services';
import { AddressList, PriceAlertsService } from './addressList';

export const personModule: FeatureModule = {
  name: 'AddressListServicesModule',
  services: {
    addressList: () => new AddressList(),
    priceAlertsService: () => new PriceAlertsService(),
  },
};
