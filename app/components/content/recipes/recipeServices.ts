/*
 * Provides recipe services with fixed, empty answers: they send no requests and hold no recipes.
 * Lists come back empty and lookups find nothing, so callers need to handle both.
 */
import type { RawParams } from '@uirouter/react';
import type { Id } from '../../../shared/records/common';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import type { PlacedTag } from '../../../shell/config/builtin/catalogue';

export class RecipeCategoriesService {
  categories: ShopNavItem[] = [];
  tags: PlacedTag[] = [];

  /**
   * Resolves to the service itself, so that callers can chain a getter after awaiting it.
   */
  async fetch(_force?: boolean) {
    return this;
  }
  get rootCategories(): ShopNavItem[] {
    return [];
  }
  /** What stands above all categories when there is none of that id. */
  getCategoryFromId(_id?: Id): ShopNavItem | undefined {
    return undefined;
  }
  getParents(_category?: ShopNavItem): ShopNavItem[] {
    return [];
  }
  getChildren(_category?: ShopNavItem): ShopNavItem[] {
    return [];
  }
  getSiblings(_category?: ShopNavItem): ShopNavItem[] {
    return [];
  }
  /** The categories in which a search finds recipes. */
  async searchCategories(_search: RawParams): Promise<{ id: Id; item_count?: number }[]> {
    return [];
  }
}

export class SavedRecipesService {
  /**
   * `null` means that no list is available, as opposed to an empty list.
   */
  async getSavedRecipes(): Promise<unknown[] | null> {
    return null;
  }
}
