import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import { COLLECTION_DEFAULTS } from '../../../shell/bus/constants';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import type { Collection } from '../collections/collectionsService';
import { latestOrders, type ShownOrder } from './orders';

const { PRODUCT_LIMIT } = COLLECTION_DEFAULTS;
/** Milliseconds for which a slow collection keeps back what stands below it. */
const PATIENCE = 2000;

/**
 * What the home page shows. All of it is asked for at once, beside the page's code, and each place fills as soon as its
 * answer comes.
 */
export class HomeContent {
  heroContent: Placement[] | undefined = undefined;
  bannerContent: Placement[] | undefined = undefined;
  collectionPlacements: Placement[] | undefined = undefined;
  /** The collections of `collectionPlacements`, in their order. */
  collections: (Collection | undefined)[] = [];
  isWaiting = true;
  /** Null when the server doesn't tell. */
  orders: ShownOrder[] | null | undefined = undefined;
  categories: ShopNavItem[] = [];

  constructor(
    private readonly services: Services,
    params: RawParams,
  ) {
    makeAutoObservable(this, {}, { deep: false });
    const { mobileService, placementsService } = services;
    placementsService.getHeroContent(mobileService.isMobile).then((heroContent) => this.take({ heroContent }));
    placementsService.getBannerContent().then((bannerContent) => this.take({ bannerContent }));
    void this.fetchCollections(params);
    this.fetchOrders().then(
      (orders) => this.take({ orders }),
      () => this.take({ orders: null }),
    );
    this.fetchCategories().then(
      (categories) => this.take({ categories }),
      () => {},
    );
  }

  private take(content: Partial<HomeContent>) {
    Object.assign(this, content);
  }

  get hasAllCollections() {
    return Boolean(this.collectionPlacements) && this.nextCollection < 0;
  }

  /** The collections that have arrived, from the top down, and the next one: should it be empty, nothing moves up. */
  get shownCollections() {
    return this.collectionPlacements?.slice(0, this.nextCollection < 0 ? undefined : this.nextCollection + 1);
  }

  private get nextCollection() {
    return this.isWaiting ? this.collections.indexOf(undefined) : -1;
  }

  /** Links may name the collections that the page shows. */
  private async fetchCollections(params: RawParams) {
    const { collectionsService, config, placementsService } = this.services;
    // Collection 1 holds what the shopper buys again and again: it has a place of its own on the page.
    const isShown = (id: unknown) => !(config.buyItAgain.enabled && id === '1');
    const ids = config.allowPassingCollectionIDAsQueryParams.homepage
      ? placementsService.getURLPassedCollectionsList(params)
      : [];
    if (ids.length) {
      const collections = (await collectionsService.getCollectionsFromSet(ids)).filter(({ id }) => isShown(id));
      this.take({ collections, collectionPlacements: collections as Placement[] });
      return;
    }
    const places = await placementsService.getHomePageCollections();
    const placements = places.filter(({ target }) => isShown(target?.collection?.id));
    this.take({ collections: placements.map(() => undefined), collectionPlacements: placements });
    setTimeout(() => this.take({ isWaiting: false }), PATIENCE);
    placements.forEach(async ({ target }, index) => {
      const id = target?.collection?.id;
      const collection = id === undefined ? {} : await collectionsService.getCollection(id, PRODUCT_LIMIT);
      this.take({ collections: this.collections.map((one, at) => (at === index ? collection : one)) });
    });
  }

  private async fetchOrders() {
    return latestOrders(await this.services.get(Orders).fetchLatest(), this.services);
  }

  private async fetchCategories() {
    const { catalogCategoriesService, placementsService } = this.services;
    const featured = placementsService.getFeaturedDepartments();
    await catalogCategoriesService.fetchCategories();
    return catalogCategoriesService.visibleRootCategories(await withFallback(featured, []));
  }
}
