import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** The phone's window with tags, facets and sorting. It goes to the filtered list by itself. */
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
