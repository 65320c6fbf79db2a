import { canUseEbt } from '../../../platform/session/eligibility';
import type { PlacedTag, Tag, TagLocation } from '../../../shell/config/builtin/catalog';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { hasFacets } from '../filterOptions';

type TagRule = Pick<Tag, 'id' | 'requireRegistered'>;

export interface TagRequest {
  /** Ids of the selected tags. */
  activeTags: readonly string[];
  allTags: readonly TagRule[];
  /** `hasLoggedIn` is true if the shopper had to log in. */
  success?: (hasLoggedIn: boolean) => void;
  /** Called if the login is cancelled, with the tags that don't require it. */
  failure?: (allowedTags: string[]) => unknown;
}

/** Pages that always use the filters without facets. */
const CLASSIC_PAGES = new Set(
  [
    'offers',
    'coupons',
    'coupons.category',
    'flyer',
    'flyer.category',
    'recipes',
    'recipes.category',
    'recipes.saved',
    'departments.featured',
    'collections',
    'collection',
    'collection.category',
  ].map((page) => `main.shop.${page}`),
);

/** The configured product tags: which ones are shown at each location, and which ones require a login. */
export class TagsService {
  readonly filterBarTags: PlacedTag[];
  readonly quickshopTags: PlacedTag[];
  readonly offerTags: PlacedTag[];
  readonly couponTags: PlacedTag[];
  /** Returns the name from the facets, or the id if unknown. Set once the facets' code is loaded. */
  getFacetName = (id: string) => id;

  constructor(private readonly services: Services) {
    this.filterBarTags = this.getTagsAt('filters');
    this.quickshopTags = this.getTagsAt('quickshop');
    this.offerTags = this.getTagsAt('offers');
    this.couponTags = this.getTagsAt('coupons');
  }

  /** Returns all configured tags, optionally without the given one. */
  tags(except?: { id?: string; value?: string }): Tag[] {
    const { tags } = this.services.config;
    return except ? tags.filter(({ id }) => id !== (except.id ?? except.value)) : sortByIndex(tags);
  }

  /** Falls back to the words of the id: "fat_free" becomes "Fat Free". */
  getName(id: string) {
    const name = this.getFacetName(id);
    return name === id ? this.byVal(id)?.name || humanize(id) : name;
  }

  byVal(id: string, location?: TagLocation): PlacedTag | undefined {
    const tag = this.services.config.tags.find((one) => one.id === id);
    return tag && this.applyOverrides(tag, location);
  }

  /** Asks a guest to log in if a selected tag requires it. */
  async checkRegistrationRequired(request: TagRequest): Promise<void> {
    const { activeTags, allTags, failure, success } = request;
    const required = activeTags.filter((id) => allTags.find((tag) => tag.id === id)?.requireRegistered);
    if (this.services.auth.user?.status !== 'trial' || !required.length) return success?.(false);
    const code = await loadActions(this.services).catch(() => undefined);
    if (code) return code.logInForTags(this.services, request, required);
    failure?.(activeTags.filter((id) => !required.includes(id)));
  }

  /** Returns the names of the filters for the page heading: "Organic, Acme". */
  getSelectedFilters(ids: string[] = [], brands: string | string[] = []) {
    const names = ids.map((id) => this.getName(id));
    return [...names, ...[brands].flat()].filter(Boolean).join(', ');
  }

  /** True if the current page uses the filters with facets. */
  useFacetedFilters() {
    return hasFacets(this.services) && !CLASSIC_PAGES.has(this.services.router.globals.current.name ?? '');
  }

  hideFilters() {
    return this.services.router.globals.params.collection_id === 'specials';
  }

  getTagsMatchingConfigTags(ids: string[] = []) {
    const { tags } = this.services.config;
    return ids.filter((id) => tags.some((tag) => tag.id === id));
  }

  /** Removes the EBT tag if the shopper can't pay with EBT. */
  filterDynamicTags<List extends readonly { id: string }[] | undefined>(tags: List) {
    return (canUseEbt(this.services) ? tags : tags?.filter(({ id }) => id !== 'usa_snap_eligible')) as List;
  }

  private getTagsAt(location: TagLocation) {
    const tags = this.services.config.tags.filter(({ locations }) => locations?.[location]);
    return sortByIndex(tags.map((tag) => this.applyOverrides(tag, location)));
  }

  private applyOverrides({ locations, overrides, ...tag }: Tag, location?: TagLocation): PlacedTag {
    const { mobile, ...override } = (location && overrides?.[location]) || {};
    return { ...tag, ...override, ...(this.services.mobileService.isMobile && mobile) };
  }
}

/**
 * Moves each tag with an `index` to that position, in a single pass: a tag that shifts to a position already visited is
 * not moved.
 */
function sortByIndex<Item extends { index?: number }>(tags: readonly Item[]): Item[] {
  const list = [...tags];
  for (let position = 0; position < list.length; position++) {
    const index = list[position]?.index;
    if (index) list.splice(index, 0, ...list.splice(position, 1));
  }
  return list;
}

const humanize = (id: string) => id.replaceAll('_', ' ').replace(/\b[a-z]/g, (first) => first.toUpperCase());
