import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** Opens the filter dialog for lists with facets on phones. The dialog reloads the list itself. */
export class FacetedFilterModalService {
  constructor(private readonly services: Services) {}

  open(filterModalOptions: FilterModalOptions): Promise<void> {
    const { modals } = this.services;
    return modals.open(
      () => import('./FacetedFilterDialog').then((code) => code.FacetedFilterDialog),
      { filterModalOptions },
      { windowClass: 'faceted-filter-modal', size: 'full', label: texts.filters },
    ).result;
  }
}
