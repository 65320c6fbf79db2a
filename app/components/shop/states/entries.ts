/*
 * Builds the named menu entries that the shop states share as parents, children and current pages.
 * The state builders receive the result through their context, so an entry changed in place would
 * change on every page that uses it.
 */
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

export type ShopEntries = ReturnType<typeof shopEntries>;

/** Returns the menu entries of the start page and of parent pages. */
export function shopEntries({ configConstants }: Services) {
  const { url, weeklyAdPath } = configConstants.dotComModule;
  const entry = (name: string, state: string, more: Partial<ShopNavItem> = {}): ShopNavItem => ({
    name,
    state,
    ...more,
  });
  // The null params on the start page clear its filters explicitly, because the router would
  // otherwise carry over inherited values. Without a path for the weekly ad, its `link` is falsy.
  return {
    waysToShop: entry(texts.waysToShop, 'main.shop', { params: { tags: null, brand_name: null } }),
    departments: entry(texts.departments, 'main.shop.categories'),
    previousPurchases: entry(texts.previousPurchases, 'main.shop.purchases'),
    collections: entry(texts.collections, 'main.shop.collections'),
    coupons: entry(texts.coupons, 'main.shop.coupons'),
    offers: entry(texts.offers, 'main.shop.offers'),
    weeklyAd: entry(texts.weeklyAd, 'main.shop.flyer', { link: weeklyAdPath && `${url}${weeklyAdPath}` }),
    offersAndCoupons: entry(texts.offersAndCoupons, 'main.shop.offersAndCoupons'),
    recipesHome: entry(texts.recipes, 'main.shop.recipes'),
    savedRecipes: entry(texts.savedRecipes.savedRecipes, 'main.shop.recipes.saved'),
  };
}
