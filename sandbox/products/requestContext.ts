import type { CartType } from '../../app/shared/records/cart';
import type { StoreProduct } from '../../app/shared/records/product';
import type { ShoppingMode } from '../../app/shared/records/user';
import { HOME_STORE } from '../data/stores';
import type { Shopper, World } from '../world';
import { goodById } from './assortment';
import { type StoreGoods, storeGoods } from './storeCatalog';

export const goodsIn = (storeId: number, world: World): StoreGoods => storeGoods(storeId, world.shopUrl);

/** The goods of the shopper's own store. */
export const goodsFor = ({ user }: Shopper, world: World) => goodsIn(user.store?.id ?? HOME_STORE, world);

/** What of a request says who asks, where and how. */
export interface Asked {
  var: { shopper: Shopper };
  req: { query: (name: string) => string | undefined; header: (name: string) => string | undefined };
}

/** Every request says for which store it is meant; without that it is the shopper's. */
function namedStore(context: Asked): number | undefined {
  const named = Number(context.req.query('store_id'));
  if (named) return named;
  try {
    return Number(JSON.parse(atob(context.req.header('User-Context') ?? '')).StoreId) || undefined;
  } catch {
    return undefined;
  }
}

export const requestedGoods = (context: Asked, world: World) => {
  const storeId = namedStore(context);
  return storeId ? goodsIn(storeId, world) : goodsFor(context.var.shopper, world);
};

/** Alcohol must be handed over in person, and what is catered is collected at the counter. */
export function isSoldFor(mode: ShoppingMode, { id }: StoreProduct) {
  const kind = goodById(id)?.department.kind;
  if (mode === 'catering') return kind === 'catering';
  return mode !== 'delivery' || (kind !== 'alcohol' && kind !== 'catering');
}

export function modeOf(context: Asked): ShoppingMode {
  if (context.req.header('X-Kovra-Mode') === 'catering') return 'catering';
  return context.var.shopper.user.context?.intent ?? 'pickup';
}

/** The kind of cart that is meant. */
export const typeOf = (context: Asked): CartType => (modeOf(context) === 'catering' ? 'catering' : 'grocery');
