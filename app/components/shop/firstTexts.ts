/**
 * Labels for shop names, kept as a plain object without imports.
 */
export const firstShopTexts = {
  for: 'for',
  previousPurchases: 'Previous Purchases',
  recipes: 'Recipes',
  uncategorizedCategory: 'Uncategorized',
};
