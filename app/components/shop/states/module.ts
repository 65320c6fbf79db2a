import type { FeatureModule } from '../../../shell/services';
import { flyerStates } from '../flyer/flyerStates';
import { offerStates } from '../flyer/offerStates';
import { recipeStates } from '../flyer/recipeStates';
import { catalogStates } from './catalogStates';
import { collectionStates, departmentStates } from './collectionStates';
import { shopEntries } from './entries';
import { purchaseStates } from './purchaseStates';

export const shopStatesModule: FeatureModule = {
  name: 'ShopComponentModule',
  states(services) {
    const context = { services, entries: shopEntries(services) };
    return [
      catalogStates,
      purchaseStates,
      collectionStates,
      departmentStates,
      flyerStates,
      offerStates,
      recipeStates,
    ].flatMap((states) => states(context));
  },
};
