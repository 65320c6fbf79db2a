import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { findDefault } from '../options/configuration';

interface ConfiguredItems {
  /** Cart items with this product, one per preparation style. */
  existingConfigurationCartItems: CartItem[];
  /** Set if there is exactly one. */
  existingConfigSingular?: CartItem;
  aggregateQuantityCount: number;
  /** No preparation style is the default: the shopper has to choose one. */
  showAllOptions: boolean;
}

/** Returns the cart items of a product with preparation styles; `undefined` for other products. */
export function useConfiguredItems(product: StoreProduct): ConfiguredItems | undefined {
  const { cartService } = useServices();
  const { config_type, options = [] } = product.product_config ?? {};
  if (config_type !== 'prep_style' || !options[0]) return undefined;
  const styles = options[0].items ?? [];
  const items = [...new Set(styles.flatMap((style) => cartService.getItem(product, style) ?? []))];
  const quantity = items.reduce((sum, item) => sum + item.quantity, 0);
  return {
    existingConfigurationCartItems: items,
    existingConfigSingular: items.length === 1 ? items[0] : undefined,
    // Rounded because of floating-point errors: weights have steps of 0.1.
    aggregateQuantityCount: Number(quantity.toFixed(4)),
    showAllOptions: !findDefault(styles),
  };
}
