import type { RouteModule } from '../world';
import { goods } from './products';
import { pictures } from './pictures';
import { ratings, reviewsFor } from './reviews';

export const goodsRouteModules: RouteModule[] = [ratings, reviewsFor('store_products'), goods, pictures];
