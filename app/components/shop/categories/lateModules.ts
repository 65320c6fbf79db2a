/*
 * Registers the services for the weekly ad, collections, purchases and coupons as four feature
 * modules. Each module creates its service from the shared container, and its `run` function then
 * subscribes to an event of `rootScope`. The weekly ad listens to `auth`, the other three to
 * `reloadState`.
 */
import type { FeatureModule } from '../../../shell/services';
import { FlyerCategoriesAndPdfsService } from './flyerCategoriesAndPdfsService';
import { CollectionsCategoriesService, CouponsCategoriesService, PurchasesCategoriesService } from './menuEntries';

export const flyerCategoriesModule: FeatureModule = {
  name: 'flyerCategoriesAndPdfsServiceComponentModule',
  services: { flyerCategoriesAndPdfsService: (services) => new FlyerCategoriesAndPdfsService(services) },
  run({ flyerCategoriesAndPdfsService, rootScope }) {
    // The name of the event is the first argument of the listener. Every `auth` event except
    // `userUpdated` is ignored.
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userUpdated') return;
      flyerCategoriesAndPdfsService.clearFlyerCategories();
      flyerCategoriesAndPdfsService.clearPdfHrefs();
    });
  },
};

export const collectionsCategoriesModule: FeatureModule = {
  name: 'collectionsCategoriesServiceComponentModule',
  services: { collectionsCategoriesService: (services) => new CollectionsCategoriesService(services) },
  // `void` discards what `on` returns, so that `run` itself returns nothing.
  run: ({ collectionsCategoriesService, rootScope }) =>
    void rootScope.on('reloadState', () => collectionsCategoriesService.clear()),
};

export const purchasesCategoriesModule: FeatureModule = {
  name: 'purchasesCategoriesServiceComponentModule',
  services: { purchasesCategoriesService: (services) => new PurchasesCategoriesService(services) },
  run: ({ purchasesCategoriesService, rootScope }) =>
    void rootScope.on('reloadState', () => purchasesCategoriesService.clear()),
};

export const couponsCategoriesModule: FeatureModule = {
  name: 'couponsCategoriesServiceComponentModule',
  services: { couponsCategoriesService: (services) => new CouponsCategoriesService(services) },
  run: ({ couponsCategoriesService, rootScope }) =>
    void rootScope.on('reloadState', () => couponsCategoriesService.clear()),
};
