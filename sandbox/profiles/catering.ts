import type { Profile } from './profile';

/** Id of the catering category. */
const CATERING = 17;

/** Adds the shopping modes catering and in-store. */
export const catering: Profile = {
  config: {
    shoppingSelector: {
      instore: { exists: true },
      catering: { exists: true, redirectParams: { category_id: CATERING } },
    },
  },
};
