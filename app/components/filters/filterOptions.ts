import type { RawParams } from '@uirouter/react';
import type { Listing, PlacedTag, SortOption } from '../../shell/config/builtin/catalog';
import type { Services } from '../../shell/services';

/** A URL parameter with one or several values. */
type ParamValue = string | readonly string[] | null | undefined;

/** Returns the values of a URL parameter as a list. */
export const toList = (value: ParamValue): string[] => (value?.length ? [value].flat() : []);

/** Returns the page number in the URL, starting at 1. */
export const getPage = ({ page }: RawParams) => Math.max(1, Math.trunc(Number(page)) || 1);

/** Adds the value to the list, or removes it if present. */
export const toggleValue = (values: readonly string[], value: string) =>
  values.includes(value) ? values.filter((other) => other !== value) : [...values, value];

/** True if the server provides facets. */
export const hasFacets = ({ config }: Services) => config.enableFacetedSearchFilters || config.enableTLSearch;

export interface BrandOption {
  name: string;
  value: string | null;
}

/** Options for both filter dialogs. */
export interface FilterModalOptions {
  /** Only products have facets. */
  content: 'Products' | 'Recipes';
  sortOptions?: readonly SortOption[];
  showSort?: boolean;
  tagOptions?: readonly PlacedTag[];
  brandOptions?: readonly BrandOption[];
  sort?: string;
  defaultSort?: string;
  tags?: readonly string[];
  brand?: string | null;
}

/** Returns the sort options for this kind of list. */
export const sortOptionsFor = ({ config }: Services, subset: Listing): SortOption[] =>
  Object.values(config.sortOptions)
    .filter(({ showIn }) => showIn.includes(subset))
    .sort((one, other) => one.order - other.order);

/** Returns the sort order for URLs without the parameter `sort`. */
export const defaultSort = ({ auth, config }: Services, subset: Listing) =>
  config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn'][subset];

/** Converts the URL parameters to the query of a list request. */
export function listQuery(
  services: Services,
  { toggledFilterId: _, ...params }: RawParams,
  subset: Listing,
): RawParams {
  const { productsPerPage: limit } = services.config;
  return {
    ...params,
    sort: params.sort ?? defaultSort(services, subset),
    offset: (getPage(params) - 1) * limit,
    limit,
  };
}

const OFFER_SOURCES = {
  on_sale: 'onSaleOfferSources',
  has_coupon: 'hasCouponOfferSources',
  has_offer: 'hasOfferOfferSources',
} as const;

/**
 * Returns the offer sources for tags such as `on_sale`. If several tags are selected, the last one in `among` applies.
 */
export function offerSources(
  { config }: Services,
  tags: ParamValue,
  among = Object.keys(OFFER_SOURCES) as (keyof typeof OFFER_SOURCES)[],
): RawParams {
  const chosen = toList(tags);
  const source = among.map((tag) => chosen.includes(tag) && config[OFFER_SOURCES[tag]]).findLast(Boolean);
  return source ? { offer_sources: source } : {};
}
