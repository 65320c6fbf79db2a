import type { CartType } from '../../app/shared/records/cart';
import type { StoreProduct } from '../../app/shared/records/product';
import type { ShoppingMode } from '../../app/shared/records/user';
import { HOME_STORE } from '../data/stores';
import type { Shopper, World } from '../world';
import { findCatalogProduct } from './assortment';
import { getCatalog, type StoreCatalog } from './storeCatalog';

export const getStoreCatalog = (storeId: number, world: World): StoreCatalog => getCatalog(storeId, world.shopUrl);

/** The goods of the shopper's own store. */
export const getShopperCatalog = ({ user }: Shopper, world: World) =>
  getStoreCatalog(user.store?.id ?? HOME_STORE, world);

/** What of a request says who asks, where and how. */
export interface RequestContext {
  var: { shopper: Shopper };
  req: { query: (name: string) => string | undefined; header: (name: string) => string | undefined };
}

/** Every request says for which store it is meant; without that it is the shopper's. */
function getRequestedStoreId(context: RequestContext): number | undefined {
  const storeId = Number(context.req.query('store_id'));
  if (storeId) return storeId;
  try {
    return Number(JSON.parse(atob(context.req.header('User-Context') ?? '')).StoreId) || undefined;
  } catch {
    return undefined;
  }
}

export const getRequestedCatalog = (context: RequestContext, world: World) => {
  const storeId = getRequestedStoreId(context);
  return storeId ? getStoreCatalog(storeId, world) : getShopperCatalog(context.var.shopper, world);
};

/** Alcohol must be handed over in person, and what is catered is collected at the counter. */
export function isAvailableFor(mode: ShoppingMode, { id }: StoreProduct) {
  const kind = findCatalogProduct(id)?.department.kind;
  if (mode === 'catering') return kind === 'catering';
  return mode !== 'delivery' || (kind !== 'alcohol' && kind !== 'catering');
}

export function getShoppingMode(context: RequestContext): ShoppingMode {
  if (context.req.header('X-Kovra-Mode') === 'catering') return 'catering';
  return context.var.shopper.user.context?.intent ?? 'pickup';
}

/** The kind of cart that is meant. */
export const getCartType = (context: RequestContext): CartType =>
  getShoppingMode(context) === 'catering' ? 'catering' : 'grocery';
