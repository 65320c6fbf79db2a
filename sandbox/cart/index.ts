import type { Area } from '../world';
import { cart } from './cart';
import { inStoreList } from './inStoreList';

export const cartAreas: Area[] = [cart, inStoreList];
