import type { Id } from './common';
import type { Category, ProductRating, StoreProduct } from './product';

/** A recipe; lists carry the same record. */
export interface Recipe {
  id: Id;
  ext_id?: Id;
  href?: string;
  name: string;
  description?: string;
  /** The first one heads the page. */
  media?: { image: { header?: string | null } }[];
  /** From the outermost in. */
  categories?: { id: Id; name: string }[];
  /** A line each. */
  ingredients?: string[];
  /** A step each. */
  directions?: string[];
  nutrients?: Nutrient[];
  /** Its presence tells a recipe from the products of a mixed list. Times are seconds. */
  preparation_information: {
    preparation_time?: number;
    cook_time?: number;
    total_time?: number;
    serving_size?: number;
  };
  recipe_rating?: ProductRating;
  /** How many shoppers have saved it. */
  saved_count?: number;
  tags?: RecipeTags;
  products?: Partial<Record<'mealkit' | 'mealkitOptions' | 'fresh' | 'pantry' | 'other', StoreProduct[]>>;
}

export interface Nutrient {
  /** "Calories" */
  name: string;
  quantity: number;
  uom: string;
  children?: Nutrient[];
}

/** Those of a recipe, or all that recipes have. */
export interface RecipeTags {
  tags: { tag_name: string; tag_display_name?: string }[];
}

export interface RecipeCategory {
  id: Id;
  name: string;
  parent_id?: Id | null;
  /** 0 for the outermost. */
  level: number;
  /** An empty one is inherited. */
  images: Category['images'];
  tags?: string[];
}
