import type { RouteModule } from '../world';
import { cart } from './cart';
import { inStoreList } from './inStoreList';

export const cartAreas: RouteModule[] = [cart, inStoreList];
