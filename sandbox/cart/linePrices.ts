import { toCents } from '../../app/shared/records/money';
import type { ProductConfig, StoreProduct } from '../../app/shared/records/product';
import type { ChosenOption } from '../lines';

/** A price in cents, for so many together. */
interface LinePrice {
  cents: number;
  quantity: number;
}

const toLinePrice = (price: number | null | undefined, quantity = 1) =>
  price ? { cents: toCents(price), quantity: quantity || 1 } : undefined;

/** What the chosen options add: the prices are the product's own, whatever came with the choice. */
function optionCents({ options }: ProductConfig, chosen: ChosenOption[]): number {
  return chosen.reduce((sum, { id, item, base, items, text, file }) => {
    const option = options.find((one) => one.id === id);
    const picked = [item, base, ...(items ?? [])].flatMap((choice) => choice?.id ?? []);
    const choices = option?.items?.filter((choice) => picked.includes(choice.id)) ?? [];
    const filled = text || file ? (option?.price ?? 0) : 0;
    return sum + toCents(filled) + choices.reduce((extra, { price }) => extra + toCents(price), 0);
  }, 0);
}

/** What one costs this shopper: the card's price, else the sale's, else the regular one. */
export function getLinePrice(product: StoreProduct, chosen: ChosenOption[], hasCard: boolean): LinePrice {
  const { loyalty_price, loyalty_quantity, sale_price, sale_quantity, base_price, base_quantity } = product;
  const sale = toLinePrice(sale_price, sale_quantity);
  const base = toLinePrice(base_price, base_quantity) ?? { cents: 0, quantity: 1 };
  const config = product.product_config;
  if (config?.has_pricing) {
    const { cents, quantity } = sale ?? base;
    return { cents: cents / quantity + optionCents(config, chosen), quantity: 1 };
  }
  return (hasCard && toLinePrice(loyalty_price, loyalty_quantity)) || sale || base;
}

/** Rounded once for the whole line, so that 3 of "3 for $10" cost $10. */
export const calculateLineCents = ({ cents, quantity }: LinePrice, amount: number) =>
  Math.round((cents * amount) / quantity);
