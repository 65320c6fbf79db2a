import type { Category } from '../../../shared/records/product';

declare module '../../../shell/services' {
  interface Services {
    catalogCategoriesService: CatalogCategoriesService;
  }
}

/** The departments and categories of the shopper's store. */
export class CatalogCategoriesService {
  async fetch(_force?: boolean): Promise<Category[]> {
    return [];
  }
  async fetchCategories(_force?: boolean): Promise<Category[]> {
    return [];
  }
  async fetchFeaturedDepartments(): Promise<void> {}
}
