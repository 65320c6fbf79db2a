import type { RawParams } from '@uirouter/react';

interface FilterParams {
  tags?: unknown;
  category_ids?: unknown;
  brand_names?: unknown;
}

/** Returns the filters of a URL as arrays, in lower case. */
export function filterParams(mapCategory: (id: unknown) => unknown, { tags, category_ids, brand_names }: FilterParams) {
  const list = (value: unknown) => (Array.isArray(value) ? value : value ? [value] : undefined);
  const lower = (entries?: unknown[]) =>
    entries?.map((entry) => (typeof entry === 'string' ? entry.toLowerCase() : entry));
  return {
    tags: lower(list(tags)),
    categories: lower(list(category_ids)?.map((id) => mapCategory(id))),
    brand_names: lower(list(brand_names)),
  };
}

/** Resets the page number and the brand. */
export const withoutPage = (params: RawParams = {}): RawParams => ({ ...params, page: null, brand_name: null });

export const cleanShopParams = (params?: RawParams): RawParams => ({ ...withoutPage(params), sort: null });
