import type { FeatureModule } from '../../../shell/services';
import { AccountMenuService } from './accountMenu';
import { AddressList, PriceAlertsService } from './addressList';

export const personModule: FeatureModule = {
  name: 'AddressListServicesModule',
  services: {
    accountMenuService: () => new AccountMenuService(),
    addressList: () => new AddressList(),
    priceAlertsService: () => new PriceAlertsService(),
  },
};
