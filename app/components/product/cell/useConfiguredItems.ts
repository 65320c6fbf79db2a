import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { findDefault } from '../options/configuration';

interface ConfiguredItems {
  /** The lines of the cart with this product, one for each preparation style. */
  existingConfigurationCartItems: CartItem[];
  /** The only one of them. */
  existingConfigSingular?: CartItem;
  aggregateQuantityCount: number;
  /** No style is the usual one: the shopper chooses first. */
  showAllOptions: boolean;
}

/** What the cart holds of a product that comes in preparation styles; nothing for other products. */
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
    // Weights go in tenths, which binary numbers can't add exactly.
    aggregateQuantityCount: Number(quantity.toFixed(4)),
    showAllOptions: !findDefault(styles),
  };
}
