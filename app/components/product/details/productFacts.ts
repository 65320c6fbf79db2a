import type { StoreProduct } from '../../../shared/records/product';
import type { Lang } from '../../../shell/config/lang';

/** The beginning of a long description, or nothing when it shows whole. */
export const shortDescription = (text: string, limit: number) =>
  text.length >= limit ? `${text.slice(0, limit)}...` : undefined;

/** How long the product takes to make: 1500 minutes are "1 Day 1 Hour". */
export function prepTimeOf({ product_config }: Pick<StoreProduct, 'product_config'>, lang: Pick<Lang, 'pluralize'>) {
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

/** What the server sends beside the described fields, but for what has its place elsewhere. */
export const otherFacts = ({ ext_data = {} }: Pick<StoreProduct, 'ext_data'>) =>
  Object.entries(ext_data).filter(([key]) => !SHOWN_ELSEWHERE.includes(key));

const SHOWN_ELSEWHERE = ['max_in_cart', 'availability_score', 'retailer_reference_code'];
