import type { RawParams } from '@uirouter/react';
import type { Listing, PlacedTag, SortOption } from '../../shell/config/builtin/catalogue';
import type { Services } from '../../shell/services';

/** Text, as an address has it: one value, or several. */
type ParamValue = string | readonly string[] | null | undefined;

/** The value of a parameter that may have several. */
export const toList = (value: ParamValue): string[] => (value?.length ? [value].flat() : []);

/** The page of the list that an address asks for, from 1. */
export const getPage = ({ page }: RawParams) => Math.max(1, Math.trunc(Number(page)) || 1);

/** The list with the value, or without it if it was there. */
export const toggleValue = (values: readonly string[], value: string) =>
  values.includes(value) ? values.filter((one) => one !== value) : [...values, value];

/** Whether lists can be narrowed by what the server finds in them. */
export const hasFacets = ({ config }: Services) => config.enableFacetedSearchFilters || config.enableTLSearch;

export interface BrandOption {
  name: string;
  value: string | null;
}

/** What a page tells the windows that filter its list. */
export interface FilterModalOptions {
  content: 'Products' | 'Content' | 'Recipes';
  sortOptions?: readonly SortOption[];
  subset?: Listing;
  hideSort?: boolean;
  showSort?: boolean;
  tagOptions?: readonly PlacedTag[];
  brandOptions?: readonly BrandOption[];
  sort?: string;
  defaultSort?: string;
  tags?: readonly string[];
  brand?: string | null;
  defaultBrand?: string | null;
  searchTerm?: string;
}

/** The ways to sort that kind of list. */
export const sortOptionsFor = ({ config }: Services, subset: Listing): SortOption[] =>
  Object.values(config.sortOptions)
    .filter(({ showIn }) => showIn.includes(subset))
    .sort((one, other) => one.order - other.order);

/** How lists are sorted unless the shopper chooses. */
export const defaultSort = ({ auth, config }: Services, subset: Listing) =>
  config.defaultSort[auth.user?.status === 'trial' ? 'trial' : 'loggedIn'][subset];

/** What the server is asked for a page of a list with the parameters of an address. */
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

/** Some tags stand for the offers of certain sources as well. The last one holds. */
export function offerSources(
  { config }: Services,
  tags: ParamValue,
  among = Object.keys(OFFER_SOURCES) as (keyof typeof OFFER_SOURCES)[],
): RawParams {
  const chosen = toList(tags);
  const source = among.map((tag) => chosen.includes(tag) && config[OFFER_SOURCES[tag]]).findLast(Boolean);
  return source ? { offer_sources: source } : {};
}
