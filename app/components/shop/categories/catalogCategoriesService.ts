import { makeAutoObservable, observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import { type Id, sameId } from '../../../shared/records/common';
import type { Placement } from '../../../shared/records/placement';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { Services } from '../../../shell/services';
import * as api from './categoriesApi';
import { buildCategoryTree, type CatalogCategory, categorySref, isRoot } from './categoryTree';

interface Catalog {
  /** `undefined` while loading. */
  categories?: CatalogCategory[];
  /** Categories for menus: the latest list, which may still be that of the previous store. */
  shown: CatalogCategory[];
  featured: Placement[];
  latestRequest?: Promise<CatalogCategory[]>;
}

const createCatalog = (
  { shown, featured }: Pick<Catalog, 'shown' | 'featured'> = { shown: [], featured: [] },
): Catalog => observable({ categories: undefined, shown, featured, latestRequest: undefined }, {}, { deep: false });

/** Fetches the departments and categories of the current store. */
export class CatalogCategoriesService {
  private readonly cache: ContextCache<Catalog>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, createCatalog);
    makeAutoObservable(this, {}, { deep: false });
  }

  get categories() {
    return this.cache.current.categories;
  }

  /** Calls share one request; with `force` a new one is sent. */
  fetchCategories(force = false): Promise<CatalogCategory[]> {
    const { current } = this.cache;
    if (!force && current.latestRequest) return current.latestRequest;
    current.categories = undefined;
    const isNewest = () => this.cache.current.latestRequest === request;
    const request: Promise<CatalogCategory[]> = this.requestCategories().then(
      // If the store has changed or a newer request was sent, callers get the result of the latest request.
      (categories) => (isNewest() ? this.setCategories(categories) : this.fetchCategories()),
      (reason) => {
        if (!isNewest()) return this.fetchCategories();
        current.latestRequest = undefined;
        throw reason;
      },
    );
    current.latestRequest = request;
    return request;
  }

  /** Also updates `selectFeaturedDepartments`. Calls share one request. */
  async fetchFeaturedDepartments() {
    const { auth, placementsService } = this.services;
    await auth.ready();
    const { current } = this.cache;
    current.featured = await placementsService.getFeaturedDepartments();
    return current.featured;
  }

  /** Returns featured departments, then the regular ones. Empty until the categories are loaded. */
  rootCategories(featuredDepartments: Placement[] = []): ShopNavItem[] {
    if (!this.categories) {
      this.fetchCategories().catch(() => {});
      return [];
    }
    return [...featuredDepartments.flatMap(featuredDepartmentEntry), ...this.categories.filter(isRoot)];
  }

  /** Omits catering if it has a separate shop. */
  visibleRootCategories(featuredDepartments?: Placement[]): ShopNavItem[] {
    const { eComLightService } = this.services;
    return this.rootCategories(featuredDepartments).filter(({ id = '' }) =>
      eComLightService.isNonEComLightCategory({ id }),
    );
  }

  /** Starts with the department. */
  parents(category?: CatalogCategory) {
    return category?.parents ?? [];
  }

  children(category?: CatalogCategory) {
    return category?.children ?? [];
  }

  /** Includes the category itself. */
  siblings(category?: CatalogCategory) {
    if (!category) return [];
    const parent = category.parent_id ?? null;
    return (this.categories ?? []).filter(({ parent_id }) => (parent_id ?? null) === parent);
  }

  /** Without an id, returns a root entry with all departments as children. */
  categoryFromId(id: Id): CatalogCategory | undefined;
  categoryFromId(id?: null): { level: null; children: ShopNavItem[] };
  categoryFromId(id?: Id | null) {
    if (id == null || id === '') return { level: null, children: this.rootCategories() };
    return this.categories?.find((category) => sameId(category.id, id));
  }

  selectRootCategories() {
    return this.cache.current.shown.filter(isRoot);
  }

  selectFeaturedDepartments() {
    return this.cache.current.featured;
  }

  /** Fetches the categories with products that match the keyword. */
  async search(keyword: string) {
    return (await api.search(this.services, keyword)).items;
  }

  private async requestCategories() {
    const { auth, tagsService } = this.services;
    await auth.ready();
    const { items } = await api.fetchAll(this.services, auth.getStore());
    return buildCategoryTree(items, tagsService.filterBarTags);
  }

  private setCategories(categories: CatalogCategory[]) {
    const { eComLightService } = this.services;
    const { eComLightCategory } = eComLightService;
    Object.assign(this.cache.current, { categories, shown: categories });
    if (eComLightCategory) eComLightService.setEComLightCategories(this.categoryFromId(eComLightCategory));
    return categories;
  }
}

function featuredDepartmentEntry({ id, name, media }: Placement): ShopNavItem[] {
  if (!id) return [];
  return [
    {
      id,
      name,
      state: 'main.shop.departments',
      params: { category_id: String(id) },
      images: { tile: { medium: media?.image ?? '' } },
      link: `shop/featured/${id}`,
      sref: categorySref('main.shop.departments', id),
      children: [],
    },
  ];
}
