import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import type { ListReply } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';
import type { ShopNavItem } from '../../shop/states/shopTree';
import type { Collection } from '../collections/collectionsService';

/**
 * What the home page shows. All of it is asked for at once, beside the page's code, and each place fills as soon as its
 * answer comes.
 */
export class HomeContent {
  heroContent: Placement[] | undefined = undefined;
  bannerContent: Placement[] | undefined = undefined;
  collectionPlacements: Placement[] | undefined = undefined;
  /** Those that were fetched with their placements. The others are fetched where they show. */
  collections: Collection[] = [];
  orders: Order[] | undefined = undefined;
  categories: ShopNavItem[] = [];

  constructor(
    private readonly services: Services,
    params: RawParams,
  ) {
    makeAutoObservable(this, {}, { deep: false });
    const { mobileService, placementsService } = services;
    placementsService.getHeroContent(mobileService.isMobile).then((heroContent) => this.take({ heroContent }));
    placementsService.getBannerContent().then((bannerContent) => this.take({ bannerContent }));
    this.fetchCollections(params).then((collections) => this.take(collections));
    this.fetchOrders().then(
      (orders) => this.take({ orders }),
      () => this.take({ orders: [] }),
    );
    this.fetchCategories().then(
      (categories) => this.take({ categories }),
      () => {},
    );
  }

  private take(content: Partial<HomeContent>) {
    Object.assign(this, content);
  }

  /** Links may name the collections that the page shows. */
  private async fetchCollections(params: RawParams) {
    const { collectionsService, config, placementsService } = this.services;
    // That collection is the one to buy again from, which has a place of its own.
    const isShown = (id: unknown) => !(config.buyItAgain.enabled && id === '1');
    const ids = config.allowPassingCollectionIDAsQueryParams.homepage
      ? placementsService.getURLPassedCollectionsList(params)
      : [];
    if (!ids.length) {
      const placements = await placementsService.getHomePageCollections();
      return { collectionPlacements: placements.filter(({ target }) => isShown(target?.collection?.id)) };
    }
    const collections = (await collectionsService.getCollectionsFromSet(ids)).filter(({ id }) => isShown(id));
    return { collections, collectionPlacements: collections as Placement[] };
  }

  private async fetchOrders() {
    const { config, rest } = this.services;
    const query = { limit: 3, one_cart_enabled: config.oneCart.enabled };
    return (await rest<ListReply<Order>>('GET', ['orders'], { query })).items;
  }

  private async fetchCategories() {
    const { catalogCategoriesService, placementsService } = this.services;
    const [featured] = await Promise.all([
      placementsService.getFeaturedDepartments(),
      catalogCategoriesService.fetchCategories(),
    ]);
    return catalogCategoriesService.visibleRootCategories(featured);
  }
}
