import type { CartItem } from '../../../shared/records/cart';
import { sameId } from '../../../shared/records/common';
import type { ProductConfiguration, StoreProduct } from '../../../shared/records/product';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import type { ClientConfig } from '../../../shell/config/config';
import { isConfigEqual } from '../../product/options/configuration';
import { isProductAvailable } from '../../product/record/products';

/** What can be saved to a list: a product, or a line of a cart, a list or an order that holds one. */
export type SavableItem = StoreProduct | (Pick<CartItem, 'product_config' | 'store_product'> & { quantity?: number });

export const getProduct = (savable: SavableItem) =>
  'store_product' in savable ? savable.store_product : (savable as StoreProduct);

/** Lines that hold no product of the shop can't be saved. */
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

/** The place in the list of that product, with those options where it has any; -1 when it isn't there. */
export function findInList(savable: SavableItem, { items }: SavedList, options?: ProductConfiguration) {
  // Of two lines of a product a line of the list means itself.
  const place = items.indexOf(savable as ListItem);
  if (place >= 0) return place;
  const own = savable.product_config?.options;
  const isSame = ({ product_config, quantity, store_product }: ListItem) =>
    quantity > 0 &&
    sameId(store_product.id, getProduct(savable)?.id) &&
    (!own?.length || (Boolean(product_config?.options) && isConfigEqual(product_config?.options, options ?? own)));
  return items.findIndex(isSame);
}

/** What was taken out and put back again stands there twice: the last one holds. */
const findLine = (items: readonly ListItem[], line: ListItem) =>
  items.findLast(
    (item) =>
      sameId(item.store_product.id, line.store_product.id) &&
      isConfigEqual(item.product_config?.options ?? [], line.product_config?.options ?? []),
  );

/** Lays what has changed from `before` to `own` over what others have made of the list meanwhile. */
export function mergeChanges(newest: SavedList, own: SavedList, before?: SavedList): SavedList {
  const changed = own.items.filter(
    (item) => findLine(own.items, item) === item && findLine(before?.items ?? [], item)?.quantity !== item.quantity,
  );
  const added = changed.filter((item) => !findLine(newest.items, item));
  const items = [...newest.items.map((item) => findLine(changed, item) ?? item), ...added];
  return { ...newest, name: own.name === before?.name ? newest.name : own.name, items };
}

/** The store sells it, and has it. */
export const isAvailable = ({ store_product: product }: ListItem, config: ClientConfig) =>
  product.status !== false && isProductAvailable(product, config);
