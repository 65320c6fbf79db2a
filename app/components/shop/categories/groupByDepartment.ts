import type { StoreProduct } from '../../../shared/records/product';
import { type CatalogCategory, isRoot } from './categoryTree';
import { texts } from './texts';

interface ItemWithProduct {
  store_product?: StoreProduct | null;
}

/** Groups items by their product's department. Items in stock come first. */
export function groupByDepartment<Item extends ItemWithProduct>(
  items: readonly Item[],
  categories: readonly CatalogCategory[],
) {
  const { uncategorizedCategory } = texts;
  const stock = (item: Item) => item.store_product?.availability?.stock_level ?? 4;
  const groups = new Map<string, Item[]>();
  for (const item of [...items].sort((one, other) => stock(one) - stock(other))) {
    const name = item.store_product?.categories?.[0]?.name ?? uncategorizedCategory;
    groups.set(name, [...(groups.get(name) ?? []), item]);
  }
  // Includes groups that match no department, so that no item is lost.
  const names = [uncategorizedCategory, ...categories.filter(isRoot).map(({ name }) => name), ...groups.keys()];
  return {
    orderedCategories: [...new Set(names)].filter((name) => groups.has(name)),
    categorizedProducts: Object.fromEntries(groups) as Record<string, Item[]>,
  };
}
