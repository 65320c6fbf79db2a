import { slugify } from '../../../shared/filters/text';
import { plainText } from '../../../shared/markup/plainText';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import type { ClientConfig } from '../../../shell/config/config';

/** Types of items in lists, carts and orders. */
export const ItemType = {
  Product: 'product',
  StoreProduct: 'store_product',
  PseudoProduct: 'pseudo_product',
  RxProduct: 'rx_product',
} as const;

const StockLevel = { IN_STOCK: 0, LOW_STOCK: 1, SEVERELY_LOW_STOCK: 2, OUT_OF_STOCK: 3 } as const;

const ProductType = { Subscription: 'subscription' } as const;

/** Subscriptions are listed and counted separately from other products. */
export const isSubscription = (product?: Pick<StoreProduct, 'product_type'> | null) =>
  product?.product_type === ProductType.Subscription;

/** True for a custom item, whose text takes the place of a product. */
export const isPseudoProduct = (product: unknown): product is string => typeof product === 'string';

/** Also true if the stock level is unknown. */
export const isProductAvailable = (
  { availability }: Pick<StoreProduct, 'availability'>,
  { enableOutOfStockUIBehaviour }: Pick<ClientConfig, 'enableOutOfStockUIBehaviour'>,
) => !(enableOutOfStockUIBehaviour && availability?.stock_level === StockLevel.OUT_OF_STOCK);

/** True for a prescription, as a product or as a cart item. */
export const isRxProduct = (item: { item_type?: string }) => item.item_type === ItemType.RxProduct;

/** Returns the accessible name as plain text. Includes the size, because several products may have the same name. */
export const getProductLabel = (product?: Pick<StoreProduct, 'name' | 'size_string'>) =>
  plainText(`${product?.name ?? ''} ${product?.size_string ?? ''}`).trim();

/** Returns the parameters of the state `main.product`. */
export const getProductPageParams = (
  { id, name }: Pick<StoreProduct, 'id' | 'name'>,
  placement?: ProductPlacement,
) => ({
  id: String(id),
  name: slugify(plainText(name)),
  placement,
  // Parameters are inherited: without this, the tab of the previous product would stay open.
  tab: null,
});
