/*
 * Bundles the routes of the cart and the in-store list.
 */
import type { RouteModule } from '../world';
import { cart } from './cart';
import { inStoreList } from './inStoreList';

export const cartRouteModules: RouteModule[] = [cart, inStoreList];
