import type { FeatureModule } from '../../shell/services';
import { LoyaltyModule } from './loyaltyStore';
import * as shopApi from './shopApi';
import { userApi } from './userApi';

/** The requests that more than one feature makes, by what they are about. */
export const apiModule: FeatureModule = {
  name: 'coreServices',
  services: { ...shopApi, userApi, loyaltyModule: (services) => new LoyaltyModule(services) },
};
