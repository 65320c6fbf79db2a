import { makeAutoObservable, observable } from 'mobx';
import { ContextCache } from '../../../platform/session/contextCache';
import { type Id, sameId } from '../../../shared/records/common';
import type { RecipeCategory } from '../../../shared/records/recipe';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { PlacedTag } from '../../../shell/config/builtin/catalog';
import type { Services } from '../../../shell/services';
import { isRoot, linkCategories, type TreeNode } from '../../shop/categories/categoryTree';
import * as api from './recipesApi';

/** A recipe category with its relatives. Also an entry of the shop navigation. */
export interface RecipeCategoryEntry
  extends Omit<RecipeCategory, 'tags'>,
    Omit<ShopNavItem, 'id' | 'images' | 'children' | 'level'>,
    TreeNode<RecipeCategoryEntry> {}

/** Virtual parent of the root categories. */
interface RootNode {
  id?: undefined;
  level: null;
  children: RecipeCategoryEntry[];
}

interface RecipeTaxonomy {
  categories: RecipeCategoryEntry[];
  tags: PlacedTag[];
}

/** Categories and tags of recipes. */
export class RecipeCategoriesService {
  private readonly cache: ContextCache<RecipeTaxonomy>;

  constructor(private readonly services: Services) {
    this.cache = new ContextCache(services, () =>
      observable<RecipeTaxonomy>({ categories: [], tags: [] }, {}, { deep: false }),
    );
    makeAutoObservable(this, {}, { deep: false });
  }

  get categories() {
    return this.cache.current.categories;
  }

  get tags() {
    return this.cache.current.tags;
  }

  async fetch(force = false) {
    const { current } = this.cache;
    if (!force && this.categories.length && this.tags.length) return this;
    const [{ items }, { tags }] = await Promise.all([
      api.fetchCategories(this.services, this.services.auth.getStore()),
      api.fetchTags(this.services),
    ]);
    current.tags = tags.flatMap(({ tag_name, tag_display_name }) => this.findConfiguredTag(tag_name, tag_display_name));
    current.categories = buildTree(items, (ids) =>
      ids.flatMap((id) => current.tags.find((tag) => tag.id === id) ?? []),
    );
    return this;
  }

  /** Returns the configured tag, with the server's name as a fallback. Empty for an unknown tag. */
  private findConfiguredTag(id: string, name = ''): PlacedTag[] {
    const tag = this.services.tagsService.byVal(id);
    return tag ? [{ ...tag, name: tag.name || name }] : [];
  }

  /** Returns the categories that contain search results. */
  async searchCategories(search: api.RecipeSearch) {
    return (await api.searchCategories(this.services, search)).items;
  }

  get rootCategories() {
    return this.categories.filter(isRoot);
  }

  /** Returns the virtual root if there is no category with this id. */
  getCategoryFromId(id?: Id | null): RecipeCategoryEntry | RootNode {
    const category = this.categories.find((one) => sameId(one.id, id));
    return category ?? { level: null, children: this.rootCategories };
  }

  /** Starts with the root category. */
  getParents(category?: Partial<RecipeCategoryEntry>) {
    return category?.parents ?? [];
  }

  /** Includes the category itself. */
  getSiblings(category?: Partial<RecipeCategoryEntry>) {
    if (!category) return [];
    return this.categories.filter(({ parent_id }) => (parent_id ?? null) === (category.parent_id ?? null));
  }

  getChildren(category?: Partial<RecipeCategoryEntry>) {
    return category?.children ?? [];
  }
}

function buildTree(records: RecipeCategory[], getTags: (ids: string[]) => PlacedTag[]) {
  const categories = records.map(
    ({ tags = [], ...record }): RecipeCategoryEntry => ({
      ...record,
      tags: getTags(tags),
      state: 'main.shop.recipes.category',
      params: { recipe_category_id: String(record.id) },
      parents: [],
      children: [],
    }),
  );
  linkCategories(categories);
  for (const category of categories) category.images = getImages(category);
  return categories;
}

/** Replaces missing images by those of the topmost parent that has one. */
function getImages({ images = {}, parents }: RecipeCategoryEntry): RecipeCategory['images'] {
  const kinds = Object.keys(images) as (keyof typeof images)[];
  return Object.fromEntries(
    kinds.map((kind) => [kind, images[kind] || parents.find((parent) => parent.images?.[kind])?.images[kind] || '']),
  );
}
