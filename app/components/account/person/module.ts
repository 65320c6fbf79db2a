/*
 * Registers factories for the account menu and the address book under the names other code uses in
 * `Services`.
 */
import type { FeatureModule } from '../../../shell/services';
import { AccountMenuService } from './accountMenu';
import { AddressList } from './addressList';

export const personModule: FeatureModule = {
  name: 'AddressListServicesModule',
  services: {
    accountMenuService: () => new AccountMenuService(),
    addressList: () => new AddressList(),
  },
};
