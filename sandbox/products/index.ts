import type { RouteModule } from '../world';
import { productRoutes } from './products';
import { pictures } from './pictures';
import { ratings, createReviewRoutes } from './reviews';

export const productRouteModules: RouteModule[] = [ratings, createReviewRoutes('store_products'), productRoutes, pictures];
