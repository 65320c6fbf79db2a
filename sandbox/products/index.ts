/*
 * Gathers the product route modules, including the review routes for `store_products`, in one
 * list.
 */
import type { RouteModule } from '../world';
import { pictures } from './pictures';
import { productRoutes } from './products';
import { createReviewRoutes, ratings } from './reviews';

export const productRouteModules: RouteModule[] = [
  ratings,
  createReviewRoutes('store_products'),
  productRoutes,
  pictures,
];
