import type { StoreProduct } from '../../../shared/records/product';
import type { Lang } from '../../../shell/config/lang';

/** Returns `undefined` if the description is short enough to be shown completely. */
export const truncateDescription = (text: string, limit: number) =>
  text.length >= limit ? `${text.slice(0, limit)}...` : undefined;

/** Formats the preparation time: 1500 minutes are "1 Day 1 Hour". */
export function formatPrepTime(
  { product_config }: Pick<StoreProduct, 'product_config'>,
  lang: Pick<Lang, 'pluralize'>,
) {
  const minutes = product_config?.lead_time ?? 0;
  const hours = Math.floor(minutes / 60);
  const parts = [
    ['day', Math.floor(hours / 24)],
    ['hour', hours % 24],
    ['minute', minutes % 60],
  ] as const;
  return parts
    .filter(([, count]) => count > 0)
    .map(([unit, count]) => `${count} ${lang.pluralize(unit, count)}`)
    .join(' ');
}

/** Returns the entries of `ext_data` that are listed with the price. */
export const getExtraFields = ({ ext_data = {} }: Pick<StoreProduct, 'ext_data'>) =>
  Object.entries(ext_data).filter(([key]) => !SHOWN_ELSEWHERE.includes(key));

const SHOWN_ELSEWHERE = ['max_in_cart', 'availability_score', 'retailer_reference_code'];
