import type { Profile } from './profile';

/** The category of what is made to order. */
const CATERING = 17;

/** Besides pickup and delivery: catering, and a list to take into the store. */
export const catering: Profile = {
  config: {
    shoppingSelector: {
      instore: { exists: true },
      catering: { exists: true, redirectParams: { category_id: CATERING } },
    },
  },
};
