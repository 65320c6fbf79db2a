import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';

declare module '../../../shell/services' {
  interface Services {
    facetedFilterModalService: FacetedFilterModalService;
  }
}

/** The phone's window with tags, facets and sorting. It goes to the filtered list by itself. */
export class FacetedFilterModalService {
  constructor(private readonly services: Services) {}

  open(filterModalOptions: FilterModalOptions): Promise<void> {
    const { lang, modals } = this.services;
    return modals.open(
      () => import('./FacetedFilterWindow').then((code) => code.FacetedFilterWindow),
      { filterModalOptions },
      { windowClass: 'faceted-filter-modal', size: 'full', label: lang.values.filters },
    ).result;
  }
}
