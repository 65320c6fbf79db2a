import type { ConfigLayer } from '../config';

/** What is different in single modes of the environment. */
export const builtInVariants: ConfigLayer = {
  'defaultStoreID:env=uat': 626,
  'enableFacetedSearchFilters:env=uat': false,
  'profile:env=uat': { showEditLink: true },
  'shoppingContextProcess:env=uat': { delivery: { requireFullAddress: true } },
  react: { 'enableHomePage:env=uat': true },
  buyItAgain: { 'enabled:env=prod': false },
};
