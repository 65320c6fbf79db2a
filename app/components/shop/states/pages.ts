/*
 * Bundles the product pages with the feature modules they require into one module that is loaded
 * late. The shop's own module reaches it through a dynamic import, so importing it statically from
 * code that loads at startup would pull all these pages in there. Its `states` method creates the
 * menu entries and passes them to each builder.
 */
import type { FeatureModule } from '../../../shell/services';
import { flyerPreviewModule } from '../../content/flyer/module';
import { recipesModule } from '../../content/recipes/module';
import { filterModalModule } from '../../filters/classic/module';
import { facetedFilterModalModule, facetedSearchModule } from '../../filters/faceted/module';
import { productDetailsModule } from '../../product/details/pageModule';
import { cellLayoutModule } from '../../product/layout/module';
import { configurableProductModule } from '../../product/options/module';
import { searchServiceModule } from '../../search/service/module';
import { searchComponentModule } from '../../search/service/searchStates';
import {
  collectionsCategoriesModule,
  couponsCategoriesModule,
  flyerCategoriesModule,
  purchasesCategoriesModule,
} from '../categories/lateModules';
import { flyerStates } from '../flyer/flyerStates';
import { offerStates } from '../flyer/offerStates';
import { recipeStates } from '../flyer/recipeStates';
import { catalogStates } from './catalogStates';
import { collectionStates, departmentStates } from './collectionStates';
import { shopEntries } from './entries';
import { purchaseStates } from './purchaseStates';

/** The pages with products, and the services that only they use. */
export const catalogPagesModule: FeatureModule = {
  name: 'catalogPages',
  requires: [
    cellLayoutModule,
    collectionsCategoriesModule,
    configurableProductModule,
    couponsCategoriesModule,
    facetedFilterModalModule,
    facetedSearchModule,
    filterModalModule,
    flyerCategoriesModule,
    flyerPreviewModule,
    productDetailsModule,
    purchasesCategoriesModule,
    recipesModule,
    searchComponentModule,
    searchServiceModule,
  ],
  states(services) {
    // Built once per call and shared, so each builder works with the same entry objects. A builder
    // that needs a variant should copy an entry, not change it.
    const context = { services, entries: shopEntries(services) };
    // Each builder returns an array of states; `flatMap` joins them into one flat list in this
    // order.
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
