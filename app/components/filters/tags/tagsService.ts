import { canUseEbt } from '../../../platform/session/eligibility';
import type { PlacedTag, Tag, TagLocation } from '../../../shell/config/builtin/catalogue';
import { loadActions } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { hasFacets } from '../filterOptions';

/** Chosen tags: a list of ids, or flags by id. */
type ActiveTags = string[] | Record<string, boolean | undefined>;

type TagRule = Pick<Tag, 'id' | 'requireRegistered'>;

export interface TagRequest {
  /** Loses the tags that the shopper doesn't sign in for, before `failure` is called. */
  activeTags: ActiveTags;
  allTags: readonly TagRule[];
  /** Told whether the shopper has just signed in. */
  success?: (hasSignedIn: boolean) => void;
  failure?: () => unknown;
}

/** Pages that have the classic filters in any case. */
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

/** The tags of products, which the configuration defines: what each place shows of them, and who may filter by them. */
export class TagsService {
  readonly filterBarTags: PlacedTag[];
  readonly quickshopTags: PlacedTag[];
  readonly offerTags: PlacedTag[];
  readonly couponTags: PlacedTag[];
  /** Facets know more names than the configuration, but come later. An id that they don't know comes back. */
  getFacetName = (id: string) => id;

  constructor(private readonly services: Services) {
    this.filterBarTags = this.getTagsAt('filters');
    this.quickshopTags = this.getTagsAt('quickshop');
    this.offerTags = this.getTagsAt('offers');
    this.couponTags = this.getTagsAt('coupons');
  }

  /** Every tag as it is configured, or every one except that of the given record. */
  tags(except?: { id?: string; value?: string }): Tag[] {
    const { tags } = this.services.config;
    return except ? tags.filter(({ id }) => id !== (except.id ?? except.value)) : sortByIndex(tags);
  }

  /** Without a name, the words of the id: "fat_free" is "Fat Free". */
  getName(id: string) {
    const name = this.getFacetName(id);
    return name === id ? this.byVal(id)?.name || humanize(id) : name;
  }

  byVal(id: string, location?: TagLocation): PlacedTag | undefined {
    const tag = this.services.config.tags.find((one) => one.id === id);
    return tag && this.applyOverrides(tag, location);
  }

  /** Every tag as that place draws it, also those that it doesn't list. */
  getTags(location?: TagLocation): PlacedTag[] {
    return sortByIndex(this.services.config.tags.map((tag) => this.applyOverrides(tag, location)));
  }

  /** The chosen tags that only registered shoppers can filter by. */
  requireRegisteredTags(active: ActiveTags, all: readonly TagRule[]) {
    return getActiveIds(active).filter((id) => all.find((tag) => tag.id === id)?.requireRegistered);
  }

  /** Asks a guest to sign in when a chosen tag needs it. */
  async checkRegistrationRequired(request: TagRequest): Promise<void> {
    const { activeTags, allTags, failure, success } = request;
    const required = this.requireRegisteredTags(activeTags, allTags);
    if (this.services.auth.user?.status !== 'trial' || !required.length) return success?.(false);
    const code = await loadActions(this.services).catch(() => undefined);
    if (code) return code.logInForTags(this.services, request, required);
    removeTags(activeTags, required);
    failure?.();
  }

  /** What the page's heading says of the filters: "Organic, Acme". */
  getSelectedFilters(ids: string[] = [], brands: string | string[] = []) {
    const names = ids.map((id) => this.getName(id));
    return [...names, ...[brands].flat()].filter(Boolean).join(', ');
  }

  /** Whether the current page has the faceted filters instead of the classic ones. */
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

  /** Without the EBT tag where the shopper can't pay with EBT. */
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

/** Moves each tag that has an index to that place, in one pass: one that slides to a place already passed stays there. */
function sortByIndex<One extends { index?: number }>(tags: readonly One[]): One[] {
  const list = [...tags];
  for (let place = 0; place < list.length; place++) {
    const index = list[place]?.index;
    if (index) list.splice(index, 0, ...list.splice(place, 1));
  }
  return list;
}

const humanize = (id: string) => id.replaceAll('_', ' ').replace(/\b[a-z]/g, (first) => first.toUpperCase());

export const getActiveIds = (active: ActiveTags) =>
  Array.isArray(active) ? active : Object.keys(active).filter((id) => active[id]);

export function removeTags(active: ActiveTags, ids: string[]) {
  for (const id of ids) {
    if (Array.isArray(active)) active.splice(active.indexOf(id), 1);
    else delete active[id];
  }
}
