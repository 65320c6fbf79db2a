/*
 * Gathers the areas about goods, with reviews bound to store products.
 */
import type { Area } from '../world';
import { goods } from './goods';
import { pictures } from './pictures';
import { ratings, reviewsFor } from './reviews';

export const goodsAreas: Area[] = [ratings, reviewsFor('store_products'), goods, pictures];
