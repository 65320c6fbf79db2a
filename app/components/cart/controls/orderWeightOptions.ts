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

/** Creates the weight options of products sold by weight. */
export class OrderWeightOptionsService {
  private readonly cache = new Map<string, readonly WeightOption[]>();

  /** `undefined` for products sold by piece. Returns the same array for equal parameters. */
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

/** Removes the floating-point error of the addition. */
const roundToHundredths = (weight: number) => Math.round(weight * 100) / 100;

/**
 * Returns the value for a select: an empty string (the placeholder) if the weight isn't an option. Otherwise the
 * browser would show the first option as selected.
 */
export const getSelectedWeight = (weights: readonly WeightOption[], weight = 0) =>
  weights.some(({ value }) => value === weight) ? weight : '';
