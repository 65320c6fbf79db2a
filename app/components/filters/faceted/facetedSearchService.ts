import type { RawParams } from '@uirouter/react';
import { makeAutoObservable } from 'mobx';
import type { Id, ListReply } from '../../../shared/records/common';
import { getObjects } from '../../../shared/util/text';
import type { Services } from '../../../shell/services';
import { hasFacets, toList } from '../filterOptions';
import { fetchFacets } from './facetsApi';

/** Title of the group that contains brands instead of tags. */
export const BRANDS = 'Brands';

/** The selected filters of a list. */
export interface ChosenFacets {
  tags: string[];
  brands: string[];
}

export interface FacetItem {
  id?: Id;
  name: string;
  display_name?: string;
  item_count: number;
}

export interface FacetGroup {
  group_display_name: string;
  /** Groups from 1 on are shown in the side menu. */
  group_priority?: number;
  display_name?: string;
  items: FacetItem[];
}

export interface FacetsReply extends ListReply<FacetGroup> {
  /** True for an unfiltered default list, which needs no side filters. */
  default: boolean;
}

/** An active filter, as shown in the page header. */
interface TagCrumb {
  type: 'tags' | 'brand_name';
  name: string;
}

/** Tags of the filter bar that don't belong to a group. */
const UNGROUPED_TAGS = ['purchased', 'on_sale', 'has_coupon', 'has_points', 'loyalty_deal'];

const priority = ({ group_priority = 0 }: FacetGroup) => group_priority;

const emptyToNull = (values: string[]) => (values.length ? values : null);

/** Facets of the current list with their numbers of products, and the active filters. */
export class FacetedSearchService {
  categorizedFacetsObject: { brands?: FacetGroup; categories?: FacetGroup; sideFilters?: FacetGroup[] } = {};
  hideFacets = true;
  /** Active filters in the order in which they were added. */
  tagCrumbsArray: TagCrumb[] = [];
  /** The group in which each tag was selected. */
  private readonly groups = new Map<string, string | undefined>();
  /** Identifies the list that the facets belong to. */
  private listKey = '';
  private latestRequest: Promise<FacetsReply> | undefined = undefined;

  constructor(private readonly services: Services) {
    makeAutoObservable<this, 'groups' | 'listKey' | 'latestRequest'>(
      this,
      { groups: false, listKey: false, latestRequest: false },
      { deep: false },
    );
  }

  /** Updates the active filters after each page change. */
  start() {
    const { tagsService, router } = this.services;
    tagsService.getFacetName = (id) => (hasFacets(this.services) ? this.getFacetDisplayName(id) : id);
    router.transitionService.onSuccess({}, (transition) =>
      this.updateTagCrumbs(tagsService.useFacetedFilters() ? transition.params() : {}),
    );
  }

  /** Fetches the facets of the list with these URL parameters. */
  async getAllFacets({ category_id, toggledFilterId: _, ...params }: RawParams) {
    const { router } = this.services;
    if (!hasFacets(this.services)) return;
    const query = { ...params, ...(category_id && { category_ids: category_id }) };
    // Clears the facets of another list. Those of the same list are kept until the response arrives.
    const { search_term = category_id, collection_id, purchase_id } = params;
    const list = [router.globals.current.name, search_term, collection_id, purchase_id].join('|');
    if (list !== this.listKey) this.setFacets([], true);
    this.listKey = list;
    const request = fetchFacets(this.services, query);
    this.latestRequest = request;
    const { items, default: isDefault } = await request;
    // Ignores a response that is not the latest.
    if (this.latestRequest !== request) return;
    const sortedFacets = [...items].sort((one, other) => priority(one) - priority(other));
    this.setFacets(sortedFacets, router.globals.current.name === 'main.shop.flyer.category' || isDefault);
  }

  private categorizeFacets(groups: FacetGroup[]) {
    const { allowedBrands, excludeSideFiltersByGroupDisplayName: excluded } = this.services.config.facets;
    const findByTitle = (title: string) => groups.find(({ group_display_name }) => group_display_name === title);
    const isAllowed = ({ name }: FacetItem) => !allowedBrands || allowedBrands.includes(name);
    return {
      brands: findByTitle(BRANDS),
      categories: findByTitle('Categories'),
      sideFilters: groups
        .filter((group) => priority(group) >= 1 && !excluded.includes(group.group_display_name))
        .map((group) =>
          group.group_display_name === BRANDS ? { ...group, items: group.items.filter(isAllowed) } : group,
        ),
    };
  }

  /** Name of the URL parameter for brands on the current page. */
  private get brandParam() {
    return this.services.router.globals.current.name === 'main.search' ? 'brand_names' : 'brand_name';
  }

  /** The filters of the current URL. */
  get chosen(): ChosenFacets {
    const { tags, brand_name, brand_names } = this.services.router.globals.params;
    return { tags: toList(tags), brands: toList(brand_names ?? brand_name) };
  }

  /** Stores the group in which a tag was selected; `undefined` for the filter bar. */
  setGroupDisplayName(tag: string, group = UNGROUPED_TAGS.includes(tag) ? undefined : tag) {
    this.groups.set(tag, group);
  }

  /** Reloads the first page of the current list with other filters. */
  filterBy({ tags, brands }: Partial<ChosenFacets>, others: RawParams = {}) {
    return this.services.router.stateService.go('.', {
      ...(tags && { tags: emptyToNull(tags), group_display_name: emptyToNull(this.getGroups(tags)) }),
      ...(brands && { brand_name: null, brand_names: null, [this.brandParam]: emptyToNull(brands) }),
      page: null,
      ...others,
    });
  }

  getFacetDisplayName(value: string): string {
    const [facet] = getObjects(this.categorizedFacetsObject.sideFilters ?? [], '', value) as Partial<FacetItem>[];
    return facet?.display_name || value;
  }

  /** Returns the groups of the tags. After a page reload they are looked up in the facets. */
  private getGroups(tags: string[]) {
    const { sideFilters = [] } = this.categorizedFacetsObject;
    const found = (tag: string) =>
      sideFilters.find(({ items }) => items.some(({ name }) => name === tag))?.group_display_name;
    const names = tags.map((tag) => (this.groups.has(tag) ? this.groups.get(tag) : found(tag)));
    return [...new Set(names)].filter((name) => name !== undefined);
  }

  private setFacets(groups: FacetGroup[], hideFacets: boolean) {
    this.categorizedFacetsObject = this.categorizeFacets(groups);
    this.hideFacets = hideFacets;
  }

  private updateTagCrumbs({ tags, brand_name, brand_names }: RawParams) {
    const toCrumb = (type: TagCrumb['type']) => (name: string) => ({ type, name });
    const current = [
      ...toList(tags).map(toCrumb('tags')),
      ...toList(brand_names ?? brand_name).map(toCrumb('brand_name')),
    ];
    const isSame = (one: TagCrumb) => (other: TagCrumb) => one.type === other.type && one.name === other.name;
    const remaining = this.tagCrumbsArray.filter((known) => current.some(isSame(known)));
    this.tagCrumbsArray = [...remaining, ...current.filter((added) => !remaining.some(isSame(added)))];
  }
}
