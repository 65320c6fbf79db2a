import type { Id } from './common';
import type { Category, ProductRating, StoreProduct } from './product';

/** Recipe; lists contain the same record. */
export interface Recipe {
  id: Id;
  ext_id?: Id;
  href?: string;
  name: string;
  description?: string;
  /** The first image is the header. */
  media?: { image: { header?: string | null } }[];
  /** From the top level down. */
  categories?: { id: Id; name: string }[];
  /** One entry per ingredient. */
  ingredients?: string[];
  /** One entry per step. */
  directions?: string[];
  nutrients?: Nutrient[];
  /** Distinguishes recipes from products in mixed lists. Times in seconds. */
  preparation_information: {
    preparation_time?: number;
    cook_time?: number;
    total_time?: number;
    serving_size?: number;
  };
  recipe_rating?: ProductRating;
  /** Number of shoppers who saved the recipe. */
  saved_count?: number;
  tags?: RecipeTags;
  products?: Partial<Record<'mealkit' | 'mealkitOptions' | 'fresh' | 'pantry' | 'other', StoreProduct[]>>;
}

interface Nutrient {
  /** "Calories" */
  name: string;
  quantity: number;
  uom: string;
  children?: Nutrient[];
}

/** Categories of one recipe or of all recipes. */
export interface RecipeTags {
  tags: { tag_name: string; tag_display_name?: string }[];
}

export interface RecipeCategory {
  id: Id;
  name: string;
  parent_id?: Id | null;
  /** 0: top level. */
  level: number;
  /** Inherited if empty. */
  images: Category['images'];
  tags?: string[];
}
