import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** Opens the filter dialog for lists with facets on phones. The dialog reloads the list itself. */
export function openFacetedFilterDialog({ modals }: Services, filterModalOptions: FilterModalOptions) {
  modals.open(
    () => import('./FacetedFilterDialog').then((code) => code.FacetedFilterDialog),
    { filterModalOptions },
    { windowClass: 'faceted-filter-modal', size: 'full', label: texts.filters },
  );
}
