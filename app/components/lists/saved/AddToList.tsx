import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';

/** Saves products to one of the shopper's lists. */
export function AddToList(_: {
  products: StoreProduct[];
  toggleStyle?: 'icon' | 'button';
  configuration?: ProductConfiguration;
  isConfigurationInvalid?: boolean;
  popoverButtonExtraClass?: string;
  isExternalRoutesDisabled?: boolean;
}) {
  return null;
}
