import type { Id } from './common';

export interface Recipe {
  id: Id;
  href?: string;
  name: string;
  /** Tells a recipe from the products of a mixed list. */
  preparation_information: unknown;
}
