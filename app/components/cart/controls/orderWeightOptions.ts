import type { StoreProduct } from '../../../shared/records/product';

export interface WeightOption {
  value: number;
  /** "1.5 lb" */
  label: string;
}

interface WeightOptionsQuery {
  product: Pick<StoreProduct, 'order_by_weight' | 'ordering_parameters'>;
  includeZeroOption?: boolean;
}

/** The weights that a product can be bought in. */
export class OrderWeightOptionsService {
  private readonly cache = new Map<string, readonly WeightOption[]>();

  /** Nothing for products that are counted. The same list each time for products that are weighed alike. */
  generate({ product, includeZeroOption = false }: WeightOptionsQuery): readonly WeightOption[] | undefined {
    if (!product.order_by_weight) return undefined;
    const key = JSON.stringify([product.ordering_parameters, includeZeroOption]);
    const options = this.cache.get(key) ?? createWeightOptions(product.ordering_parameters, includeZeroOption);
    this.cache.set(key, options);
    return options;
  }
}

function createWeightOptions(
  { min, max, increment, display_name }: StoreProduct['ordering_parameters'],
  includeZeroOption: boolean,
): WeightOption[] {
  const weights = includeZeroOption ? [0, min] : [min];
  let [last, next] = [min, roundToHundredths(min + increment)];
  while (next > last && next <= max) {
    weights.push(next);
    [last, next] = [next, roundToHundredths(next + increment)];
  }
  return weights.map((value) => ({ value, label: `${value} ${display_name}` }));
}

/** Weights go in tenths, which binary numbers can't add exactly. */
const roundToHundredths = (weight: number) => Math.round(weight * 100) / 100;

/**
 * The weight as a select's value. For one that isn't in the list the placeholder shows; else the first weight would seem
 * chosen.
 */
export const getSelectedWeight = (weights: readonly WeightOption[], weight = 0) =>
  weights.some(({ value }) => value === weight) ? weight : '';
