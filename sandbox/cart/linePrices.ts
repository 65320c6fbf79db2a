import { toCents } from '../../app/shared/records/money';
import type { ProductConfig, StoreProduct } from '../../app/shared/records/product';
import type { ChosenOption } from '../lines';

/** Price in cents for this quantity ("3 for $10"). */
interface LinePrice {
  cents: number;
  quantity: number;
}

const toLinePrice = (price: number | null | undefined, quantity = 1) =>
  price ? { cents: toCents(price), quantity: quantity || 1 } : undefined;

/** Returns the price of the selected options. Uses the prices of the product, not those in the request. */
function optionCents({ options }: ProductConfig, selectedOptions: ChosenOption[]): number {
  return selectedOptions.reduce((sum, { id, item, base, items, text, file }) => {
    const option = options.find((candidate) => candidate.id === id);
    const choiceIds = [item, base, ...(items ?? [])].flatMap((choice) => choice?.id ?? []);
    const choices = option?.items?.filter((choice) => choiceIds.includes(choice.id)) ?? [];
    const inputPrice = text || file ? (option?.price ?? 0) : 0;
    return sum + toCents(inputPrice) + choices.reduce((extra, { price }) => extra + toCents(price), 0);
  }, 0);
}

/** Returns the loyalty price for card holders, else the sale price, else the regular price. */
export function getLinePrice(product: StoreProduct, selectedOptions: ChosenOption[], hasCard: boolean): LinePrice {
  const { loyalty_price, loyalty_quantity, sale_price, sale_quantity, base_price, base_quantity } = product;
  const sale = toLinePrice(sale_price, sale_quantity);
  const base = toLinePrice(base_price, base_quantity) ?? { cents: 0, quantity: 1 };
  const config = product.product_config;
  if (config?.has_pricing) {
    const { cents, quantity } = sale ?? base;
    return { cents: cents / quantity + optionCents(config, selectedOptions), quantity: 1 };
  }
  return (hasCard && toLinePrice(loyalty_price, loyalty_quantity)) || sale || base;
}

/** Rounds the total of the line, so that 3 of "3 for $10" cost $10. */
export const calculateLineCents = ({ cents, quantity }: LinePrice, amount: number) =>
  Math.round((cents * amount) / quantity);
