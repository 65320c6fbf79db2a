import type { Id } from '../../../shared/records/common';
import type { Category } from '../../../shared/records/product';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { PlacedTag } from '../../../shell/config/builtin/catalog';
import { RESET_FILTERS } from '../../nav/frame/pages';

/** A category with its position in the tree. Also used as a navigation entry. */
export interface CatalogCategory extends Omit<Category, 'tags'>, ShopNavItem {
  id: string;
  level: number;
  images: Category['images'];
  /** Starts with the department. */
  parents: CatalogCategory[];
  children: CatalogCategory[];
  /** `undefined` for departments. */
  department?: CatalogCategory;
}

const unfiltered = Object.keys(RESET_FILTERS)
  .map((name) => `${name}: null`)
  .join(', ');

export const categorySref = (state: string, id: Id) => `${state}({category_id: ${id}, ${unfiltered}})`;

/** Links of a category to other categories. */
export interface TreeNode<Item> {
  id: Id;
  parent_id?: Id | null;
  /** Starts with the root. */
  parents: Item[];
  children: Item[];
  department?: Item;
}

/** Sets `parents`, `children` and `department` of all categories. */
export function linkCategories<Item extends TreeNode<Item>>(categories: readonly Item[]) {
  const byId = new Map(categories.map((category) => [category.id, category]));
  const getParent = ({ parent_id }: Item) => (parent_id ? byId.get(parent_id) : undefined);
  for (const category of categories) {
    getParent(category)?.children.push(category);
    // Stops at circular references.
    for (let parent = getParent(category); parent && !category.parents.includes(parent); parent = getParent(parent))
      category.parents.unshift(parent);
    category.department = category.parents[0];
  }
}

/** Converts category records to a linked tree. Missing images are taken from the nearest parent. */
export function buildCategoryTree(records: readonly Category[], tags: PlacedTag[] = []): CatalogCategory[] {
  const categories = records.map(
    (record): CatalogCategory => ({
      ...record,
      state: 'main.shop.category',
      params: { category_id: record.id },
      sref: categorySref('main.shop.category', record.id),
      href: `/shop${record.href}`,
      sort: true,
      tags,
      parents: [],
      children: [],
    }),
  );
  linkCategories(categories);
  return categories.map((category) => Object.assign(category, { images: getImages(category) }));
}

function getImages({ images = {}, parents }: CatalogCategory) {
  const kinds = Object.keys(images) as (keyof typeof images)[];
  return Object.fromEntries(
    kinds.map((kind) => [
      kind,
      images[kind] || parents.findLast((parent) => parent.images?.[kind])?.images[kind] || '',
    ]),
  );
}

export const isRoot = ({ parent_id }: { parent_id?: unknown }) => !parent_id;
