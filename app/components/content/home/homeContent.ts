import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import type { Services } from '../../../shell/services';
import { Orders } from '../../account/orders/orders';
import { type Collection, PREVIEW_SIZE } from '../collections/collectionsService';
import { type FormattedOrder, getLatestOrders } from './orders';

/** In milliseconds. After this time, collections below a slow one are shown. */
const MAX_WAIT = 2000;

/**
 * Content of the home page. All requests are sent at once, in parallel to loading the page's chunk. Each part is shown
 * as soon as its response arrives.
 */
export class HomeContent {
  heroContent: Placement[] | undefined = undefined;
  bannerContent: Placement[] | undefined = undefined;
  collectionPlacements: Placement[] | undefined = undefined;
  /** In the order of `collectionPlacements`. `undefined` while a collection is being fetched. */
  collections: (Collection | undefined)[] = [];
  isWaitingForCollections = true;
  /** `null` if the request failed. */
  orders: FormattedOrder[] | null | undefined = undefined;
  categories: ShopNavItem[] = [];

  constructor(
    private readonly services: Services,
    params: RawParams,
  ) {
    makeAutoObservable(this, {}, { deep: false });
    const { mobileService, placementsService } = services;
    placementsService.getHeroContent(mobileService.isMobile).then((heroContent) => this.update({ heroContent }));
    placementsService.getBannerContent().then((bannerContent) => this.update({ bannerContent }));
    void this.fetchCollections(params);
    this.fetchOrders().then(
      (orders) => this.update({ orders }),
      () => this.update({ orders: null }),
    );
    this.fetchCategories().then(
      (categories) => this.update({ categories }),
      () => {},
    );
  }

  private update(content: Partial<HomeContent>) {
    Object.assign(this, content);
  }

  get hasAllCollections() {
    return Boolean(this.collectionPlacements) && this.nextPendingIndex < 0;
  }

  /**
   * The fetched collections up to and including the first pending one. The others follow in order, to avoid layout
   * shifts.
   */
  get visibleCollections() {
    return this.collectionPlacements?.slice(0, this.nextPendingIndex < 0 ? undefined : this.nextPendingIndex + 1);
  }

  private get nextPendingIndex() {
    return this.isWaitingForCollections ? this.collections.indexOf(undefined) : -1;
  }

  /** The URL may contain the ids of the collections. */
  private async fetchCollections(params: RawParams) {
    const { collectionsService, config, placementsService } = this.services;
    // Collection 1 contains frequent purchases, which `BuyItAgain` shows.
    const isShown = (id: unknown) => !(config.buyItAgain.enabled && id === '1');
    const ids = config.allowPassingCollectionIDAsQueryParams.homepage
      ? placementsService.getURLPassedCollectionsList(params)
      : [];
    if (ids.length) {
      const collections = (await collectionsService.getCollectionsFromSet(ids)).filter(({ id }) => isShown(id));
      this.update({ collections, collectionPlacements: collections as Placement[] });
      return;
    }
    const allPlacements = await placementsService.getHomePageCollections();
    const placements = allPlacements.filter(({ target }) => isShown(target?.collection?.id));
    this.update({ collections: placements.map(() => undefined), collectionPlacements: placements });
    setTimeout(() => this.update({ isWaitingForCollections: false }), MAX_WAIT);
    placements.forEach(async ({ target }, index) => {
      const id = target?.collection?.id;
      const collection = id === undefined ? {} : await collectionsService.getCollection(id, PREVIEW_SIZE);
      this.update({ collections: this.collections.map((one, position) => (position === index ? collection : one)) });
    });
  }

  private async fetchOrders() {
    return getLatestOrders(await this.services.get(Orders).fetchLatest());
  }

  private async fetchCategories() {
    const { catalogCategoriesService, placementsService } = this.services;
    const featured = placementsService.getFeaturedDepartments();
    await catalogCategoriesService.fetchCategories();
    return catalogCategoriesService.visibleRootCategories(await withFallback(featured, []));
  }
}
