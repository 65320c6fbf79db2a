import type { Id } from '../../../shared/records/common';
import type { Category } from '../../../shared/records/product';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { PlacedTag } from '../../../shell/config/builtin/catalogue';
import { RESET_FILTERS } from '../../nav/frame/pages';

/** A category of the catalogue with its place among the others. It is an entry of the shop's navigation as well. */
export interface CatalogCategory extends Omit<Category, 'tags'>, ShopNavItem {
  id: string;
  level: number;
  images: Category['images'];
  /** From the department down. */
  parents: CatalogCategory[];
  children: CatalogCategory[];
  /** None on a department itself. */
  department?: CatalogCategory;
}

const unfiltered = Object.keys(RESET_FILTERS)
  .map((name) => `${name}: null`)
  .join(', ');

export const categorySref = (state: string, id: Id) => `${state}({category_id: ${id}, ${unfiltered}})`;

/** What a category knows of the others. */
export interface TreeNode<One> {
  id: Id;
  parent_id?: Id | null;
  /** From the top down. */
  parents: One[];
  children: One[];
  department?: One;
}

/** Tells every category its parents and children. */
export function linkCategories<One extends TreeNode<One>>(categories: readonly One[]) {
  const byId = new Map(categories.map((category) => [category.id, category]));
  const getParent = ({ parent_id }: One) => (parent_id ? byId.get(parent_id) : undefined);
  for (const category of categories) {
    getParent(category)?.children.push(category);
    // Categories that name each other as parents would never end.
    for (let parent = getParent(category); parent && !category.parents.includes(parent); parent = getParent(parent))
      category.parents.unshift(parent);
    category.department = category.parents[0];
  }
}

/** Gives every category its parents and children, and the pictures that it lacks from the nearest parent. */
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
