/*
 * Decides which store's catalog and which shopping mode apply to a request. A store named in the
 * request wins over the shopper's own, and `HOME_STORE` is the last resort.
 */
import type { CartType } from '../../app/shared/records/cart';
import type { StoreProduct } from '../../app/shared/records/product';
import type { ShoppingMode } from '../../app/shared/records/user';
import { HOME_STORE } from '../data/stores';
import type { Shopper, World } from '../world';
import { findCatalogProduct } from './assortment';
import { getCatalog, type StoreCatalog } from './storeCatalog';

/**
 * `shopUrl` becomes the origin of the image URLs.
 */
export const getStoreCatalog = (storeId: number, world: World): StoreCatalog => getCatalog(storeId, world.shopUrl);

export const getShopperCatalog = ({ user }: Shopper, world: World) =>
  getStoreCatalog(user.store?.id ?? HOME_STORE, world);

/** The parts of a Hono context that determine shopper, store and shopping mode. */
export interface RequestContext {
  var: { shopper: Shopper };
  req: { query: (name: string) => string | undefined; header: (name: string) => string | undefined };
}

/** Reads the store from the query or the `User-Context` header. */
function getRequestedStoreId(context: RequestContext): number | undefined {
  // A missing, zero or non-numeric `store_id` is falsy and falls through to the header.
  const storeId = Number(context.req.query('store_id'));
  if (storeId) return storeId;
  try {
    // The header is Base64 of JSON such as `{"StoreId": 205}`. A missing or malformed one throws,
    // and counts as no store.
    return Number(JSON.parse(atob(context.req.header('User-Context') ?? '')).StoreId) || undefined;
  } catch {
    return undefined;
  }
}

export const getRequestedCatalog = (context: RequestContext, world: World) => {
  const storeId = getRequestedStoreId(context);
  return storeId ? getStoreCatalog(storeId, world) : getShopperCatalog(context.var.shopper, world);
};

/** Alcohol and catering are not delivered. */
export function isAvailableFor(mode: ShoppingMode, { id }: StoreProduct) {
  // An unknown product has no kind, which rules it out for catering only.
  const kind = findCatalogProduct(id)?.department.kind;
  if (mode === 'catering') return kind === 'catering';
  // Pickup accepts everything, including catering products.
  return mode !== 'delivery' || (kind !== 'alcohol' && kind !== 'catering');
}

export function getShoppingMode(context: RequestContext): ShoppingMode {
  // The header wins over the intent saved with the user.
  if (context.req.header('X-Kovra-Mode') === 'catering') return 'catering';
  return context.var.shopper.user.context?.intent ?? 'pickup';
}

export const getCartType = (context: RequestContext): CartType =>
  getShoppingMode(context) === 'catering' ? 'catering' : 'grocery';
