import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** What the shopper chose in the window. */
export interface ChosenFilters {
  content: FilterModalOptions['content'];
  sort?: string | null;
  tags: string[];
  brand_name?: string | null;
  search_term?: string;
}

/** The phone's window with tags, brands and sorting. */
export class FilterModalService {
  constructor(private readonly services: Services) {}

  /** Rejects when the shopper closes the window. */
  open(filterModalOptions: FilterModalOptions): Promise<ChosenFilters> {
    const { modals } = this.services;
    return modals.open(
      () => import('./FilterDialog').then((code) => code.FilterDialog),
      { filterModalOptions },
      { windowClass: 'filter-modal', size: 'full', label: texts.filters },
    ).result;
  }
}
