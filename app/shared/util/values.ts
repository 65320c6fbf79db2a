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

export const withoutPage = (params: RawParams = {}): RawParams => ({ ...params, page: null, brand_name: null });

export const cleanShopParams = (params?: RawParams): RawParams => ({ ...withoutPage(params), sort: null });

export const getArrayOfSpecificLength = (length: number) => Array.from({ length });

/** Returns a function that adds ids such as "nav-main-shop-offers" to links with a state. */
export function generateAddIdToSrefLinkWithPrefix(prefix = '') {
  return <Link extends { sref?: string }>(link: Link): Link & { id?: string } => {
    if (!link.sref) return link;
    return { ...link, id: [prefix, link.sref.replaceAll('.', '-')].filter(Boolean).join('-') };
  };
}

export function addDays(date: Date, days: number) {
  const [hours, minutes, seconds] = [date.getHours(), date.getMinutes(), date.getSeconds()];
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + days, hours, minutes, seconds);
}

export const isZero = ({ value }: { value?: unknown }) => Number.parseFloat(String(value)) === 0;

export const isNonZero = ({ value }: { value?: unknown }) => Number.parseFloat(String(value)) > 0;
