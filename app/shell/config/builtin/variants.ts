import type { ConfigLayer } from '../config';

/** Defaults that differ by environment mode. */
export const builtInVariants: ConfigLayer = {
  'defaultStoreID:env=uat': 626,
  'enableFacetedSearchFilters:env=uat': false,
  'profile:env=uat': { showEditLink: true },
  'shoppingContextProcess:env=uat': { delivery: { requireFullAddress: true } },
  react: { 'enableHomePage:env=uat': true },
  buyItAgain: { 'enabled:env=prod': false },
};
