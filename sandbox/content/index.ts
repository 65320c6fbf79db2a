/*
 * Gathers the content route modules into one array, so that a caller can register them from a
 * single list.
 */
import type { RouteModule } from '../world';
import { banners } from './banners';
import { collections } from './collections';
import { flyer } from './flyer';
import { offers } from './offers';
import { placements } from './placements';
import { recipes } from './recipes';

export const contentRouteModules: RouteModule[] = [banners, offers, collections, flyer, placements, recipes];
