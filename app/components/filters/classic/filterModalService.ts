import type { Services } from '../../../shell/services';
import type { FilterModalOptions } from '../filterOptions';
import { texts } from './texts';

/** The filters selected in the dialog. */
export interface ChosenFilters {
  content: FilterModalOptions['content'];
  sort?: string | null;
  tags: string[];
  brand_name?: string | null;
  search_term?: string;
}

/** Opens the dialog with tags, brands and sorting on phones. */
export class FilterModalService {
  constructor(private readonly services: Services) {}

  /** Rejects if the dialog is dismissed. */
  open(filterModalOptions: FilterModalOptions): Promise<ChosenFilters> {
    const { modals } = this.services;
    return modals.open(
      () => import('./FilterDialog').then((code) => code.FilterDialog),
      { filterModalOptions },
      { windowClass: 'filter-modal', size: 'full', label: texts.filters },
    ).result;
  }
}
