import type { Recipe } from '../../../shared/records/recipe';
import type { Breadcrumb } from '../../nav/pageHeader/PageHeader';

/** A recipe in a list. */
export function RecipeCell(_: { recipe: Recipe; openDetailsInModal?: boolean; breadcrumbs?: Breadcrumb[] }) {
  return null;
}
