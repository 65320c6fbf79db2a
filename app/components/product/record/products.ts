import { slugify } from '../../../shared/filters/text';
import { plainText } from '../../../shared/markup/plainText';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import type { ClientConfig } from '../../../shell/config/config';

/** What lists, carts and orders hold. */
export const ItemType = {
  Product: 'product',
  StoreProduct: 'store_product',
  PseudoProduct: 'pseudo_product',
  RxProduct: 'rx_product',
} as const;

const StockLevel = { IN_STOCK: 0, LOW_STOCK: 1, SEVERELY_LOW_STOCK: 2, OUT_OF_STOCK: 3 } as const;

const ProductType = { Subscription: 'subscription' } as const;

/** It counts, and is listed, apart from the groceries. */
export const isSubscription = (product?: Pick<StoreProduct, 'product_type'> | null) =>
  product?.product_type === ProductType.Subscription;

/** The free text of a shopping list stands where other items have their product. */
export const isPseudoProduct = (product: unknown): product is string => typeof product === 'string';

/** Stock that isn't known counts as there. */
export const isProductAvailable = (
  { availability }: Pick<StoreProduct, 'availability'>,
  { enableOutOfStockUIBehaviour }: Pick<ClientConfig, 'enableOutOfStockUIBehaviour'>,
) => !(enableOutOfStockUIBehaviour && availability?.stock_level === StockLevel.OUT_OF_STOCK);

/** A prescription, as a product or as an item of a cart. */
export const isRxProduct = (item: { item_type?: string }) => item.item_type === ItemType.RxProduct;

/** What controls call it, as plain text: goods of one name differ in their size. */
export const getProductLabel = (product?: Pick<StoreProduct, 'name' | 'size_string'>) =>
  plainText(`${product?.name ?? ''} ${product?.size_string ?? ''}`).trim();

/** What the page of a product is opened with. */
export const getProductPageParams = ({ id, name }: Pick<StoreProduct, 'id' | 'name'>, placement?: ProductPlacement) => ({
  id: String(id),
  name: slugify(plainText(name)),
  placement,
  // That of the product before.
  tab: null,
});
