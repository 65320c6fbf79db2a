import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import type { ClientConfig } from '../../../shell/config/config';
import { applyStep } from '../../cart/core/cartItems';
import { isConfigEqual } from '../../product/options/configuration';
import { isProductAvailable } from '../../product/record/products';

/** A product, or a line of a cart, list or order with a product. */
export type SavableItem = StoreProduct | (Pick<CartItem, 'product_config' | 'store_product'> & { quantity?: number });

export const getProduct = (savable: SavableItem) =>
  'store_product' in savable ? savable.store_product : (savable as StoreProduct);

/** Returns the list item, or an empty array for a line without a product. */
export function formatListItem(savable: SavableItem, options?: ProductConfiguration): ListItem[] {
  const product = getProduct(savable);
  if (!product) return [];
  const line = 'store_product' in savable ? savable : undefined;
  return [
    {
      id: product.id,
      item_type: 'store_product',
      store_product: product,
      order_by_weight: product.order_by_weight,
      quantity: line?.quantity || product.ordering_parameters.min,
      product_config: line?.product_config ?? (options ? { ...product.product_config, options } : null),
    },
  ];
}

/** Index of the product with the same options; -1 if it isn't in the list. */
export function findInList(savable: SavableItem, { items }: SavedList, options?: ProductConfiguration) {
  // An item of the list itself: the list may have several lines of the product.
  const index = items.indexOf(savable as ListItem);
  if (index >= 0) return index;
  const own = savable.product_config?.options;
  const isSame = ({ product_config, quantity, store_product }: ListItem) =>
    quantity > 0 &&
    sameId(store_product.id, getProduct(savable)?.id) &&
    (!own?.length || (Boolean(product_config?.options) && isConfigEqual(product_config?.options, options ?? own)));
  return items.findIndex(isSame);
}

/** An item that was removed and added again occurs twice; the last one is valid. */
const findLine = (items: readonly ListItem[], line: ListItem) =>
  items.findLast(
    (item) =>
      sameId(item.store_product.id, line.store_product.id) &&
      isConfigEqual(item.product_config?.options ?? [], line.product_config?.options ?? []),
  );

export const toFixedQuantity = ({ isStep: _, ...item }: ListItem): ListItem => item;

/** Applies the changes between `before` and `own` to the newest server state. */
export function mergeChanges(newest: SavedList, own: SavedList, before?: SavedList): SavedList {
  const quantityBefore = (item: ListItem) => findLine(before?.items ?? [], item)?.quantity ?? 0;
  const changed = own.items.filter(
    (item) => findLine(own.items, item) === item && quantityBefore(item) !== item.quantity,
  );
  const added = changed.filter((item) => !findLine(newest.items, item));
  const merge = (item: ListItem) => {
    const change = findLine(changed, item);
    if (!change) return item;
    const shown = quantityBefore(change);
    // Both devices have added the product.
    if (!shown) return { ...change, quantity: Math.max(change.quantity, item.quantity) };
    if (!change.isStep || !change.quantity) return change;
    return { ...change, quantity: applyStep(change.quantity - shown, item.quantity, change.store_product) };
  };
  const items = [...newest.items.map(merge), ...added].map(toFixedQuantity);
  return { ...newest, name: own.name === before?.name ? newest.name : own.name, items };
}

/** True if the store sells the product and has it in stock. */
export const isAvailable = ({ store_product: product }: ListItem, config: ClientConfig) =>
  product.status !== false && isProductAvailable(product, config);
